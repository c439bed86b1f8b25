using System.Collections.Generic;
using Tarnwick.Server.Backend;

namespace Tarnwick.Server.Shop;

// TODO: This makes no calls to the server yet.
/// <summary>The shop as the server knows it.</summary>
public sealed class ShopSystem : IBackendSystem
{
    public string Name => "ShopSystem";

    /// <summary>Everything the player has bought, by purchase id.</summary>
    public IReadOnlyDictionary<string, ShopPurchaseResponse> Purchases { get; internal set; } = new Dictionary<string, ShopPurchaseResponse>();
}
