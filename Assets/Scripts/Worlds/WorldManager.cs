namespace Tarnwick.Worlds;

// TODO: Opening and closing the map is missing.
/// <summary>Changes between a level and the map. The game has no map yet, so it stays closed.</summary>
public sealed class WorldManager
{
    public World World { get; } = new();

    public bool Toggling => World.State is WorldState.Opening or WorldState.Closing;
}
