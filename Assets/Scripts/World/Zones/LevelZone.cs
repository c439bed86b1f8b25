using Engine;

namespace Tarnwick.World.Zones;

/// <summary>An area of a level.</summary>
// TODO: The zone has no id, no saved state and cannot be unlocked yet.
public sealed class LevelZone : Component
{
    [Authored] public ObjectToggler[] ObjectTogglers { get; private set; } = [];
}
