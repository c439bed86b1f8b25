using System;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Interactions.PickupNodes;
using Tarnwick.Interactions.Stations;
using Tarnwick.Levels;
using Tarnwick.Players;
using Tarnwick.ResourceNodes;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Worlds;

/// <summary>Holds the objects of the active level for searches, and culls the panels that are too far from the player.</summary>
public sealed class WorldObjectTracker(ITicker ticker, LevelManager levelManager, PlayerSpawner playerSpawner) : IInitialize, IDisposable
{
    /// <summary>This is a squared distance, like <see cref="WorldUI.CullDistance"/>.</summary>
    public const float MAX_VISIBLE_WORLD_UI_DISTANCE = 20;

    public const float MAX_VISIBLE_WORLD_UI_ELEVATION = 1;

    /// <summary>Raised ten times a second while the player is in a level, after the panels were culled.</summary>
    public event Action? OnDistancesUpdated;

    public LevelObjectsTracker<Station> Stations { get; } = new();
    public LevelObjectsTracker<ResourceNode> ResourceNodes { get; } = new();
    public LevelObjectsTracker<PickupNode> PickupNodes { get; } = new();
    public LevelObjectsTracker<WorldUI> WorldUIs { get; } = new();

    /// <summary>Returns the closest pickup that gives the player an item, or else a node, or else a station. It is null when the level has none.</summary>
    public ILevelObject? FindClosestSource(ItemId item)
    {
        var search = new LevelObjectSearchRequest(playerSpawner.Player!.Pawn, item);
        return (ILevelObject?)PickupNodes.FindClosestObtainable(search)
            ?? (ILevelObject?)ResourceNodes.FindClosestObtainable(search)
            ?? Stations.FindClosestObtainable(search);
    }

    public void Initialize() => ticker.OnPointTick += CullPanels;

    public void Dispose() => ticker.OnPointTick -= CullPanels;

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
                || away.LengthSquared() > (panel.CullDistance > 0 ? panel.CullDistance : MAX_VISIBLE_WORLD_UI_DISTANCE);
        }
        OnDistancesUpdated.TryInvoke();
    }
}
