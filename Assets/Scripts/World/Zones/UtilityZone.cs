using Engine;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Interactions;

namespace Tarnwick.World.Zones;

// TODO: The zone doesn't detect pawns or watch its nodes yet.
public sealed class UtilityZone : Component, IInteractable
{
    public ToolItemEntity ToolEntity { get; set; } = null!;

    [Authored] public int Priority { get; private set; }
}
