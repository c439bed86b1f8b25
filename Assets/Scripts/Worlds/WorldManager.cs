namespace Tarnwick.Worlds;

/// <summary>Changes between a level and the map. The game has no map yet, so it stays closed.</summary>
public sealed class WorldManager
{
    public World World { get; } = new();
}
