using System;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups.Businesses;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds;

namespace Tarnwick.Utility.Showcases;

/// <summary>Shows the player the closest place where he can get an item.</summary>
public sealed class ItemShowcase : Component
{
    private Showcase _showcase = null!;
    private PlayerSpawner _playerSpawner = null!;
    private WorldObjectTracker _tracker = null!;
    private ScreenManager _screenManager = null!;

    [Authored] private float duration = 2;

    /// <summary>Raised by every search, with null when the level has no such place.</summary>
    public event Action<ILevelObject?>? OnTargetFound;

    public void Construct(Showcase showcase, PlayerSpawner playerSpawner, WorldObjectTracker tracker, ScreenManager screenManager) =>
        (_showcase, _playerSpawner, _tracker, _screenManager) = (showcase, playerSpawner, tracker, screenManager);

    public void Activate(ItemId itemId)
    {
        var search = new LevelObjectSearchRequest(_playerSpawner.Player!.Pawn, itemId);
        var target = (ILevelObject?)_tracker.PickupNodes.FindClosestObtainable(search)
            ?? (ILevelObject?)_tracker.ResourceNodes.FindClosestObtainable(search)
            ?? _tracker.Stations.FindClosestObtainable(search);
        OnTargetFound.TryInvoke(target);
        if (target is null) return;

        _screenManager.Active?.Popups.Close<BusinessPopup>(animate: true);
        _showcase.Activate(new ShowcaseRequest
        {
            Key = nameof(ItemShowcase),
            Transform = target.Transform,
            MeshRenderers = target.Stages,
            ObjectTogglers = target.Zone?.ObjectTogglers,
            Duration = duration,
        });
    }

    public void Deactivate() => _showcase.Deactivate();
}
