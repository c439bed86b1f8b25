using Engine;
using Tarnwick.Core;

namespace Tarnwick.Businesses;

/// <summary>One kind of business. Its name is the id of the server's definition.</summary>
public sealed class BusinessRecord : Asset, IIdentifiable
{
    public string Id => Name;

    [Authored] public AssetReference Sprite { get; private set; }
}
