using System;
using System.Collections.Generic;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Pawns;
using Tarnwick.Players;

namespace Tarnwick.World;

/// <summary>Knows how far the objects of the level are from the player, and culls the panels that are too far.</summary>
// TODO: Only panels are tracked yet, so every search finds nothing.
public sealed class WorldObjectTracker(ITicker ticker, LevelManager levelManager, PlayerSpawner playerSpawner) : IInitialize, IDisposable
{
    private const float MAX_VISIBLE_WORLD_UI_ELEVATION = 1;
    private const float DefaultCullDistance = 20;

    public LevelObjectsTracker<ILevelObject> Stations { get; } = new();
    public LevelObjectsTracker<ILevelObject> ResourceNodes { get; } = new();
    public LevelObjectsTracker<ILevelObject> PickupNodes { get; } = new();
    public LevelObjectsTracker<WorldUI> WorldUIs { get; } = new();

    public void Initialize()
    {
        levelManager.OnLoaded += OnLevelLoaded;
        ticker.OnPointTick += CullPanels;
    }

    public void Dispose()
    {
        levelManager.OnLoaded -= OnLevelLoaded;
        ticker.OnPointTick -= CullPanels;
    }

    private void OnLevelLoaded(Level level)
    {
        WorldUIs.Objects.RemoveAll(panel => !panel.IsAlive());
        WorldUIs.Objects.AddRange(level.Objects.WorldUIs);
    }

    private void CullPanels()
    {
        if (!levelManager.Loaded || !playerSpawner.Spawned) return;
        WorldUIs.ApplyQueues();
        var player = playerSpawner.Player.Pawn.Transform.Position;
        foreach (var panel in WorldUIs.Objects)
        {
            if (!panel.IsAlive()) continue;
            var away = player - panel.Transform.Position;
            panel.Culled = away.Y > MAX_VISIBLE_WORLD_UI_ELEVATION
                || away.LengthSquared() > (panel.CullDistance > 0 ? panel.CullDistance : DefaultCullDistance);
        }
    }
}

public sealed class LevelObjectsTracker<T> where T : class
{
    public List<T> Objects { get; } = [];
    public Queue<T> Appendable { get; } = new();
    public Queue<T> Removable { get; } = new();

    public T? FindClosestObtainable(LevelObjectSearchRequest request) => null;

    internal void ApplyQueues()
    {
        while (Appendable.TryDequeue(out var added)) Objects.Add(added);
        while (Removable.TryDequeue(out var removed)) Objects.Remove(removed);
    }
}

public readonly record struct LevelObjectSearchRequest(Pawn Requester, ItemId ItemId);
