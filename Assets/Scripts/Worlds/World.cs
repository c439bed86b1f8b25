namespace Tarnwick.Worlds;

public enum WorldState
{
    Opening = 0,
    Opened = 1,
    Closing = 2,
    Closed = 3,
}

// TODO: The map's scene, districts and markers are missing.
/// <summary>The map of the city.</summary>
public sealed class World
{
    public WorldState State { get; private set; } = WorldState.Closed;
}
