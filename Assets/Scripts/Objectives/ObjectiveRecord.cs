using Engine;
using Tarnwick.Core;

namespace Tarnwick.Objectives;

/// <summary>The client's side of an objective. Its name is the id of the server's definition.</summary>
public sealed class ObjectiveRecord : Asset, IIdentifiable
{
    public string Id => Name;

    [Authored(Required = true)] public AssetReference Icon { get; private set; }

    /// <summary>The district of the map where it happens, for an objective whose requirements don't name one.</summary>
    [Authored] public string District { get; private set; } = "";
}
