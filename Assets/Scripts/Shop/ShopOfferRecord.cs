using Engine;
using Tarnwick.Core;

namespace Tarnwick.Shop;

/// <summary>Admits the server's store item of the same id to the shop, and lets other content refer to it.</summary>
public sealed class ShopOfferRecord : Asset, IIdentifiable
{
    [Authored(Required = true)] public string Id { get; private set; } = "";
}
