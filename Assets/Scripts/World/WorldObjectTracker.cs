using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Pawns;

namespace Tarnwick.World;

/// <summary>Knows how far the objects of the level are from the player.</summary>
// TODO: Nothing is tracked yet, so every search finds nothing.
public sealed class WorldObjectTracker
{
    public LevelObjectsTracker<ILevelObject> Stations { get; } = new();
    public LevelObjectsTracker<ILevelObject> ResourceNodes { get; } = new();
    public LevelObjectsTracker<ILevelObject> PickupNodes { get; } = new();
}

public sealed class LevelObjectsTracker<T> where T : class
{
    public T? FindClosestObtainable(LevelObjectSearchRequest request) => null;
}

public readonly record struct LevelObjectSearchRequest(Pawn Requester, ItemId ItemId);
