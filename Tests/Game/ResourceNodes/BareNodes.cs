using Corvane.Traits;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.ResourceNodes;

namespace Tarnwick.Tests;

/// <summary>Makes resource nodes without a model or a server, for tests that only need a target. They must not lose a stage.</summary>
public static class BareNodes
{
    public static ResourceNode AddBareNode(this SceneObject holder, int level = 1, int stages = 1, params ItemContainer[] resources)
    {
        var traits = Content.Get<TraitRecord>("Records/Gathering/NodeTraits");
        var node = holder.Add<ResourceNode>();
        node.Construct(new ResourceNodeEntity(new ResourceNodeId("bare", "1"), traits, level, stages, 100_000, resources), null!, null!, null!);
        return node;
    }
}
