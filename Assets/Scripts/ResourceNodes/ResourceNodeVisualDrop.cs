using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Pawns;
using Tarnwick.UIManagement.Fly;

namespace Tarnwick.ResourceNodes;

/// <summary>Starts the flight of a node's goods. In town they wait for the server's reply; in a run they fly at once.</summary>
public sealed class ResourceNodeVisualDrop(UIFly uiFly, LevelManager levelManager)
{
    public UIFlyerGroup[] Drop(ResourceNode node, ITarget? receiver, ItemContainer[] items)
    {
        if (receiver is null || items.Length == 0) return [];
        var inRun = levelManager.Active?.Entity is ICityLevelEntity;
        return uiFly.Run(new ItemsDropRequest(node, receiver, items, node.Collider.Bounds.Size.Y + 0.1f, inRun));
    }
}
