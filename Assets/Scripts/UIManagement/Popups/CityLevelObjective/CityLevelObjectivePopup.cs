/*
 * Binds one city run to the bar and the header while the popup is open. Open fills in the start
 * look, then registers each handler with its undo in WhileOpen, so that the run and the bar hold
 * no handler of a closed popup. From then on the bar drives the colour through Tint, and the run's
 * events change the header or stop the bar.
 */
using System;
using Engine;
using Tarnwick.Levels;
using Tarnwick.UIManagement.CelebrationHeaders;

namespace Tarnwick.UIManagement.Popups.CityLevelObjective;

public readonly record struct CityLevelObjectivePopupContext(ICityLevelEntity LevelEntity) : IPopupContext;

/// <summary>One look of the time bar.</summary>
public sealed class CityLevelObjectiveState : Asset
{
    [Authored] public Color ProgressBarFill { get; private set; } = Color.White;
}

/// <summary>The objectives and the time bar, which stay at the top of the window for the whole of a run.</summary>
public sealed class CityLevelObjectivePopup : UIPopup
{
    private const float AlarmTransitionSeconds = 2;

    private ICityLevelEntity _run = null!;

    [Authored(Required = true)] private CityLevelObjectiveProgressBar progressBar = null!;
    [Authored(Required = true)] private CelebrationHeader celebrationHeader = null!;
    [Authored(Required = true)] private CityLevelObjectiveState defaultState = null!;
    [Authored(Required = true)] private CityLevelObjectiveState alarmedState = null!;
    [Authored(Required = true)] private CityLevelObjectiveState bustedState = null!;

    public void Construct(CityLevelObjectivePopupContext context) => _run = context.LevelEntity;

    protected override void Open()
    {
        base.Open();
        celebrationHeader.Title = _run.Title;
        celebrationHeader.SetObjectives(_run.ObjectiveEntities);
        progressBar.FillImage.Color = defaultState.ProgressBarFill;
        progressBar.Title.Text = _run.Title;
        // Tint is hooked up before the timer is set, because setting the timer on an active bar
        // refreshes it at once and the first refresh should already be tinted.
        WhileOpen.Add(() => progressBar.OnRefresh += Tint, () => progressBar.OnRefresh -= Tint);
        WhileOpen.Add(() => progressBar.Timer = _run.Timer, () => progressBar.Timer = null);
        WhileOpen.Add(() => _run.OnObjectivesCompleted += Celebrate, () => _run.OnObjectivesCompleted -= Celebrate);
        WhileOpen.Add(() => _run.OnFinished += OnFinished, () => _run.OnFinished -= OnFinished);
        WhileOpen.Add(() => _run.OnBusted += OnBusted, () => _run.OnBusted -= OnBusted);
    }

    /// <summary>
    /// The share of the target colour grows from 0 to 1 as secondsLeft falls from seconds to 0. A
    /// span of 0 would divide by zero, so it goes straight to the target colour.
    /// </summary>
    private static Color Blend(CityLevelObjectiveState from, CityLevelObjectiveState to, float secondsLeft, float seconds) =>
        Color.Lerp(from.ProgressBarFill, to.ProgressBarFill, seconds > 0 ? Math.Clamp(1 - secondsLeft / seconds, 0, 1) : 1);

    /// <summary>
    /// With an AlarmDuration of 10, the bar has its default colour down to 12 seconds, is halfway
    /// to alarmed at 11 and fully alarmed at 10. From there it moves towards the busted colour,
    /// halfway at 5 and fully at 0.
    /// </summary>
    private void Tint(float secondsLeft) => progressBar.FillImage.Color = secondsLeft > _run.AlarmDuration
        ? Blend(defaultState, alarmedState, secondsLeft - _run.AlarmDuration, AlarmTransitionSeconds)
        : Blend(alarmedState, bustedState, secondsLeft, _run.AlarmDuration);

    private void Celebrate()
    {
        celebrationHeader.Title = "Now get away!";
        celebrationHeader.Celebrate();
    }

    private void OnFinished(CityLevelFinishReason reason) => progressBar.Timer = null;

    private void OnBusted(CityLevelBustReason reason)
    {
        // The timer is cleared before the title is set, as a later refresh would write the time
        // over the word.
        progressBar.Timer = null;
        progressBar.Title.Text = "Busted";
    }
}
