using Engine;
using Tarnwick.Core;

namespace Tarnwick.AssetManagement.Keys;

/// <summary>
/// Names something that is loaded when it is first needed. Its own name says all: "AssetKey_UIScreen_Shop".
/// What it selects stands in the <see cref="AssetContentRecord"/>.
/// </summary>
public sealed class AssetKey : Asset, IIdentifiable
{
    public string Id => Name;
}
