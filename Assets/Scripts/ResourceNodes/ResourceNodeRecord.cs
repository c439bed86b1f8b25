using Corvane.Traits;
using Engine;
using Tarnwick.Core;

namespace Tarnwick.ResourceNodes;

/// <summary>A kind of node. Its name is "ResourceNode_" and the id under which the server defines its health, stages and yield.</summary>
public sealed class ResourceNodeRecord : Asset, IIdentifiable
{
    public string Id => Name;

    [Authored(Required = true)] public TraitRecord Traits { get; private set; } = null!;
}
