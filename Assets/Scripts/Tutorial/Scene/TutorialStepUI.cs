/*
 * Adds a delay, a check for feature introductions and a cutout to the base guide. The base runs
 * Show as a routine while the step is live and calls Disappearing when it hides or is disabled, so
 * what Show lifts and uncovers is undone there.
 */
using System.Collections;
using Engine;
using Tarnwick.Features;

namespace Tarnwick.Tutorial;

/// <summary>A pointer on a screen or popup. With a cutout mask it also lifts its button above the dimmed overlay.</summary>
public sealed class TutorialStepUI : TutorialGuide
{
    private FeatureIntroductionService _introductions = null!;
    private TutorialFocusHandler? _focus;

    /// <summary>The delay is in real seconds.</summary>
    [Authored] private float showDelay;

    [Authored] private TutorialCutoutMask? cutoutMask;

    protected override string Kind => "StepUI";

    public void Construct(FeatureIntroductionService introductions) => _introductions = introductions;

    [Callable]
    public void ShowCutoutInstant()
    {
        if (LiftButton()) cutoutMask!.ShowInstant();
    }

    protected override void Enabling()
    {
        base.Enabling();
        WhileEnabled.Add(() => _introductions.OnIntroductionCompleted += OnIntroduced, () => _introductions.OnIntroductionCompleted -= OnIntroduced);
    }

    protected override IEnumerator Show()
    {
        if (showDelay > 0) yield return new WaitRealSeconds(showDelay);
        // Checked after the delay, since an introduction may begin meanwhile. Giving up loses
        // nothing, because OnIntroduced starts the step again if it is still live.
        if (_introductions.IntroductionActive) yield break;
        if (LiftButton()) cutoutMask!.Show();
        Appear();
    }

    protected override void Disappearing()
    {
        base.Disappearing();
        if (cutoutMask.IsAlive()) cutoutMask.Hide();
        // Disabling the handler gives the button's canvas back the sorting it had before the lift.
        if (_focus.IsAlive()) _focus.Enabled = false;
    }

    private void OnIntroduced(string id) => StartStep();

    private bool LiftButton()
    {
        if (cutoutMask is null || StepButton is null) return false;
        _focus = StepButton.Get<TutorialFocusHandler>() ?? StepButton.Object.Add<TutorialFocusHandler>();
        return _focus.Enabled = true;
    }
}
