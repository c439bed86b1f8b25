/*
 * Finds the closest source of an item through the tracker and hands it to the shared Showcase as a
 * request, which then does the camera work and the flashing. Construct must run before Activate,
 * since the fields it fills are null until then.
 */
using System;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups.Businesses;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds;

namespace Tarnwick.Utility.Showcases;

/// <summary>Shows the player the closest place where he can get an item.</summary>
public sealed class ItemShowcase : Component
{
    private Showcase _showcase = null!;
    private WorldObjectTracker _tracker = null!;
    private ScreenManager _screenManager = null!;

    [Authored] private float duration = 2;

    /// <summary>Raised by every search, with null when the level has no such place.</summary>
    public event Action<ILevelObject?>? OnTargetFound;

    public void Construct(Showcase showcase, WorldObjectTracker tracker, ScreenManager screenManager) =>
        (_showcase, _tracker, _screenManager) = (showcase, tracker, screenManager);

    public void Activate(ItemId itemId)
    {
        var target = _tracker.FindClosestSource(itemId);
        // Listeners are told before the null check, so they also learn of a search that found
        // nothing.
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

    /// <summary>
    /// Ends whichever showcase is running, even one that another caller started.
    /// </summary>
    public void Deactivate() => _showcase.Deactivate();
}
