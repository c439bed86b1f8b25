/*
 * Turns the events of a run into popups on the gameplay screen. The objectives open first, and the
 * finish button follows when they are completed or the trunk is opened. When the run ends, the
 * result opens at once, or, if a leave is requested, only after that is cancelled. The popups
 * share one tag, by which Dispose removes them together.
 */
using System;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.CityLevelEnded;
using Tarnwick.UIManagement.Popups.CityLevelFinish;
using Tarnwick.UIManagement.Popups.CityLevelInventory;
using Tarnwick.UIManagement.Popups.CityLevelObjective;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Levels;

/// <summary>Opens and closes the popups of a run: its objectives, the trunk, the finish button and the result.</summary>
public sealed class CityLevelUI(ICityLevelEntity run, CityLevelService service, AssetManager assetManager, ScreenManager screenManager)
    : IInitialize, IDisposable
{
    public const string CITY_LEVEL_POPUP_TAG = "CityLevelPopup";

    private const float LeaveDelay = 1.5f;

    private static readonly string[] Preloaded = ["CityLevelObjective", "CityLevelInventory", "CityLevelFinish", "CityLevelEnded"];

    /// <summary>
    /// Pairs each subscription with the step that undoes it, so that Dispose needs only one call
    /// for all of them.
    /// </summary>
    private readonly Subscriptions _subscriptions = new();
    /// <summary>
    /// Kept in a field because the result may open later from OnCanceledLeave, which isn't told the
    /// reason of the bust.
    /// </summary>
    private bool _tooLate;

    /// <summary>
    /// Looked up during construction, so the gameplay screen has to be loaded before this object is
    /// created.
    /// </summary>
    private readonly PopupsManager _popups =
        screenManager.TryGet<GameplayScreen>(out var screen) ? screen.Popups : throw new InvalidOperationException("Gameplay Screen not loaded");

    public void Initialize()
    {
        // A run without a vehicle, or whose vehicle has no trunk template set, requests nothing
        // and so has nothing to release.
        if (run.VehicleEntity?.TrunkTemplate is { IsSet: true } trunk)
            _subscriptions.Add(() => assetManager.Request<SceneObject>(trunk), () => Release(trunk));
        assetManager.PreloadAssets<UIPopup>(Array.ConvertAll(Preloaded, id => ViewKeys.GetPopup(assetManager, id)));
        // The run may end before this popup is ready, so CloseIfEnded checks again once it opens.
        _popups.Open<CityLevelObjectivePopup>(Request(new CityLevelObjectivePopupContext(run)) with { OnOpen = CloseIfEnded });
        _subscriptions.Add(() => run.OnRequestedLeave += OnRequestedLeave, () => run.OnRequestedLeave -= OnRequestedLeave);
        _subscriptions.Add(() => run.OnCanceledLeave += OnCanceledLeave, () => run.OnCanceledLeave -= OnCanceledLeave);
        _subscriptions.Add(() => run.OnObjectivesCompleted += OfferFinish, () => run.OnObjectivesCompleted -= OfferFinish);
        _subscriptions.Add(() => run.OnBusted += OnBusted, () => run.OnBusted -= OnBusted);
        _subscriptions.Add(() => run.OnFinished += OnFinished, () => run.OnFinished -= OnFinished);
    }

    public void Dispose()
    {
        _subscriptions.Clear();
        // Waiting popups go before the open ones are closed, because a screen left without popups
        // opens the next in its queue.
        _popups.Dequeue(CITY_LEVEL_POPUP_TAG);
        _popups.Unschedule(CITY_LEVEL_POPUP_TAG);
        _popups.Close(CITY_LEVEL_POPUP_TAG, animate: false);
    }

    /// <summary>
    /// The popups of the run all get their request here. One opened without the tag would outlive
    /// Dispose.
    /// </summary>
    private static OpenRequest Request(IPopupContext context) => new() { Tag = CITY_LEVEL_POPUP_TAG, Context = context, SkipQueue = true };

    private void Release(AssetReference asset)
    {
        if (assetManager.IsAlive()) assetManager.Release(asset);
    }

    /// <summary>A run can end while the template of one of its popups is still loading.</summary>
    private void CloseIfEnded(UIPopup popup)
    {
        if (run.Ended) _popups.Close(popup, animate: false);
    }

    /// <summary>
    /// The button waits for OnOpen because the trunk may still be loading, and a button opened
    /// sooner would end up beneath it.
    /// </summary>
    private void OnRequestedLeave() =>
        _popups.Open<CityLevelInventoryPopup>(Request(new CityLevelInventoryPopupContext(run)) with { OnOpen = _ => OfferFinish() });

    private void OnCanceledLeave()
    {
        // If the run ended while the trunk was open, OnEnded left the result to this moment.
        // Otherwise the button goes with the trunk, unless completed objectives keep it on offer.
        if (run.Ended) ShowResult(afterTrunk: true);
        else if (!run.ObjectivesCompleted) _popups.Close<CityLevelFinishPopup>(animate: false);
    }

    /// <summary>A button that is open already is replaced, so that it lies over the trunk and says what a press will do.</summary>
    private void OfferFinish()
    {
        _popups.Close<CityLevelFinishPopup>(animate: false);
        if (!run.Ended) _popups.Open<CityLevelFinishPopup>(Request(new CityLevelFinishPopupContext(run, service)) with { OnOpen = CloseIfEnded });
    }

    private void OnBusted(CityLevelBustReason reason)
    {
        _tooLate = reason is CityLevelBustReason.Timer;
        OnEnded();
    }

    private void OnFinished(CityLevelFinishReason reason) => OnEnded();

    private void OnEnded()
    {
        // The button goes even when the result still has to wait for the trunk, since an ended run
        // can't be finished again.
        _popups.Close<CityLevelFinishPopup>(animate: false);
        // An open trunk shuts first, and then cancels the leave.
        if (!run.LeaveRequested) ShowResult(afterTrunk: false);
    }

    /// <summary>
    /// Reads the run as it is now, so it must be called after the end. Without the Saving feature
    /// the popup gets no service to report the result with. A riot has no bonus, just as its report
    /// in CityLevelService takes none.
    /// </summary>
    private void ShowResult(bool afterTrunk)
    {
        var context = new CityLevelEndedPopupContext(run.LocationId, run.CollectedItems, run.Title, LeaveDelay)
        {
            ObjectiveEntities = run.ObjectiveEntities,
            Busted = run.Busted,
            TooLate = _tooLate,
            SuggestedCombatPower = run.SuggestedCombatPower,
            ObjectivesCompleted = run.ObjectivesCompleted,
            BonusAvailable = run is not RiotLevelEntity,
            PlaySlideDownAnimation = afterTrunk,
            AnimateResourcePanel = true,
            LevelService = run.Features.HasFlag(LevelFeatures.Saving) ? service : null,
            OnClickExit = service.Exit,
        };
        // The objectives close last, because a screen without popups would open the next queued one.
        _popups.Open<CityLevelEndedPopup>(Request(context) with { Instant = afterTrunk, OnOpen = _ => _popups.Close<CityLevelObjectivePopup>(animate: false) });
    }
}
