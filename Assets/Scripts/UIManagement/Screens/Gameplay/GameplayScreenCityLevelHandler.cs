/*
 * Ties the leave button, trunk bar and alarm to the city level that is loaded. Waking listens for
 * levels to load and unload; OnLevelLoaded then subscribes to the run's events through _duringRun,
 * and OnLevelUnload clears them. _run is set just for the time between the two, and the handlers
 * of the run rely on it.
 */
using System;
using Corvane.Utility;
using Engine;
using Tarnwick.Levels;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.UIManagement.Screens;

/// <summary>In a run, the counters give way to a button that shows how full the trunk is and asks to leave. It also shows the alarm.</summary>
public sealed class GameplayScreenCityLevelHandler : CanvasComponent
{
    private const string RED_COLOR = "#FFB4B8";
    /// <summary>
    /// Show and Hide of the resource panel must be given the same key.
    /// </summary>
    private const string HideRequest = nameof(GameplayScreenCityLevelHandler);

    private LevelManager _levelManager = null!;
    private UIManager _uiManager = null!;
    private Subscriptions _duringRun = null!;
    private ICityLevelEntity? _run;

    [Authored(Required = true)] private DynamicButton leaveButton = null!;
    [Authored(Required = true)] private LoadableImage leaveButtonIcon = null!;
    [Authored(Required = true)] private Label leaveButtonTitle = null!;
    [Authored(Required = true)] private ProgressBar trunkBar = null!;
    [Authored(Required = true)] private SceneObject alarmOverlay = null!;

    /// <summary>The loot of a run flies here.</summary>
    public RectTransform LeaveButtonRectTransform => leaveButton.RectTransform;

    public void Construct(LevelManager levelManager, UIManager uiManager) =>
        (_levelManager, _uiManager, _duringRun) = (levelManager, uiManager, new Subscriptions(this));

    [Callable]
    public void OnClickLeaveButton()
    {
        if (_run is null) throw new InvalidOperationException("Leave button should not be visible");
        // A run that has ended or was already asked to leave ignores the click, so leaving is
        // requested once until it is cancelled.
        if (_run is { Ended: false, LeaveRequested: false }) _run.RequestLeave();
    }

    // The screen is closed while levels load, so these handlers stay for the whole life of the component.
    protected override void Waking()
    {
        var subscriptions = new Subscriptions(this);
        subscriptions.Add(() => _levelManager.OnLoaded += OnLevelLoaded, () => _levelManager.OnLoaded -= OnLevelLoaded);
        subscriptions.Add(() => _levelManager.OnUnload += OnLevelUnload, () => _levelManager.OnUnload -= OnLevelUnload);
        // A level that was loaded before this component woke raised its event too early to be
        // heard, so it is handled here.
        if (_levelManager is { Loaded: true, Active: { } level }) OnLevelLoaded(level);
    }

    private void OnLevelLoaded(Level level)
    {
        if (level.Entity is not ICityLevelEntity run)
        {
            // Unloading a run doesn't bring the counters back; that happens here, when a level
            // that isn't a city run loads.
            _uiManager.UIResourcePanel.Show(HideRequest);
            return;
        }
        _run = run;
        _uiManager.UIResourcePanel.Hide(HideRequest);
        // A run without a vehicle leaves the previous icon in place.
        if (run.VehicleEntity is { } vehicle) leaveButtonIcon.SetSprite(vehicle.Sprite);
        if (!run.Ended) leaveButton.ShowInstant();
        _duringRun.Add(() => run.OnConfirmCollectedItem += OnLootLanded, () => run.OnConfirmCollectedItem -= OnLootLanded);
        _duringRun.Add(() => run.OnRequestedLeave += leaveButton.Hide, () => run.OnRequestedLeave -= leaveButton.Hide);
        _duringRun.Add(() => run.OnCanceledLeave += OnCanceledLeave, () => run.OnCanceledLeave -= OnCanceledLeave);
        _duringRun.Add(() => run.OnAlarmTriggered += ShowAlarm, () => run.OnAlarmTriggered -= ShowAlarm);
        _duringRun.Add(() => run.OnFinished += OnFinished, () => run.OnFinished -= OnFinished);
        _duringRun.Add(() => run.OnBusted += OnBusted, () => run.OnBusted -= OnBusted);
        UpdateCapacityText(run);
    }

    private void OnLevelUnload(Level level)
    {
        // The handlers go before _run is cleared, since OnLootLanded needs it to be set.
        _duringRun.Clear();
        _run = null;
        leaveButton.HideInstant();
        alarmOverlay.SetActive(false);
    }

    private void UpdateCapacityText(ICityLevelEntity run)
    {
        // A weight below zero is shown as 0. Whether the trunk counts as full is decided by
        // MaxWeightReached, not by comparing this number with the capacity.
        var load = Math.Max(0, run.ConfirmedItemWeight);
        leaveButtonTitle.Text = run.MaxWeightReached
            ? $"<color={RED_COLOR}>Trunk<br><size=125%>FULL"
            : $"<size=120%><sprite=\"Icon\" name=\"Icon_46\"><size=130%>{load.ToSuffixed()}<br><size=100%><alpha=#99>/{run.Capacity}";
        leaveButton.SetType(run.MaxWeightReached ? ButtonType.Destructive : ButtonType.Neutral);
        // The cast keeps the fraction, so a load of 30 in a trunk of 120 fills the bar to 0.25.
        trunkBar.SetProgress((float)load / run.Capacity);
    }

    private void OnLootLanded()
    {
        UpdateCapacityText(_run!);
        // Loot can still land after a leave request has hidden the button. The text is updated
        // anyway, so it is right if the leave is cancelled, but a hidden button isn't animated.
        if (leaveButton.ActiveAndVisible) leaveButton.Pop();
    }

    private void OnCanceledLeave()
    {
        // A cancellation that arrives after the run has ended must not bring the button back.
        if (_run is { Ended: false }) leaveButton.Show();
    }

    private void ShowAlarm() => alarmOverlay.SetActive(true);

    private void OnFinished(CityLevelFinishReason reason) => OnEnded();

    private void OnBusted(CityLevelBustReason reason) => OnEnded();

    private void OnEnded()
    {
        alarmOverlay.SetActive(false);
        leaveButton.Hide();
    }
}
