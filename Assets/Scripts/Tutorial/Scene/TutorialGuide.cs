using System.Collections;
using System.Linq;
using System.Threading;
using Corvane.Utility;
using Engine;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Tutorial;

/// <summary>The base of pointers: a guide shows while its step is live, and a press on its button completes that step.</summary>
public abstract class TutorialGuide : Component
{
    private const string UI_GUIDE_ANIMATION_NAME = "TutorialIntro";
    private const string HideTrigger = "Hide";

    private TutorialService _service = null!;
    private TutorialPointers _pointers = null!;
    private CancellationToken _sessionCanceller;
    private TutorialSequenceEntity[] _sequences = [];
    private Routine? _transition;

    [Authored] private TutorialStepRecord? stepRecord;
    [Authored(Required = true)] private Animator animator = null!;

    /// <summary>This child is switched on and off.</summary>
    [Authored(Required = true)] private SceneObject holder = null!;

    /// <summary>The button only opens the place where another pointer of the step waits, so a press on it completes nothing.</summary>
    [Authored] private bool leadsThere;

    [Authored] public Button? StepButton { get; private set; }

    public bool Live => _sequences.Any(sequence => sequence.IsLive(stepRecord!));

    protected Subscriptions WhileEnabled => field ??= new Subscriptions(this);

    /// <summary>The name of the guide's kind in error messages.</summary>
    protected abstract string Kind { get; }

    public void Construct(TutorialService service, TutorialPointers pointers, CancellationToken sessionCanceller)
    {
        (_service, _pointers, _sessionCanceller) = (service, pointers, sessionCanceller);
        if (stepRecord is null) Log.Error($"{Kind} [{Name}] is missing step record.", Object);
        else _sequences = service.GetSequencesWithStepRecord(stepRecord);
    }

    /// <summary>Points the guide at a button that was created at run time.</summary>
    public void SetButton(Button? button)
    {
        StepButton?.OnClick.Remove(CompleteStep);
        StepButton?.PointedAt = false;
        StepButton = button;
        button?.PointedAt = holder.ActiveSelf;
        if (ActiveAndEnabled) button?.OnClick.Add(CompleteStep);
    }

    [Callable]
    public void CompleteStep()
    {
        if (Live && !leadsThere) _service.CompleteStep(stepRecord!, _sessionCanceller);
    }

    [Callable]
    public void HideInstant()
    {
        this.StopRoutine(ref _transition);
        Disappearing();
        holder.SetActive(false);
    }

    protected override void Enabling()
    {
        holder.SetActive(false);
        _pointers.Add(this);
        StepButton?.OnClick.Add(CompleteStep);
        foreach (var sequence in _sequences.Where(sequence => !sequence.Completed))
        {
            WhileEnabled.Add(() => sequence.OnBegin += OnStepChanged, () => sequence.OnBegin -= OnStepChanged);
            WhileEnabled.Add(() => sequence.OnStepChanged += OnStepChanged, () => sequence.OnStepChanged -= OnStepChanged);
            WhileEnabled.Add(() => sequence.OnStepComplete += OnStepComplete, () => sequence.OnStepComplete -= OnStepComplete);
            WhileEnabled.Add(() => sequence.OnComplete += OnSequenceComplete, () => sequence.OnComplete -= OnSequenceComplete);
        }
        StartStep();
    }

    protected override void Disabling()
    {
        _pointers.Remove(this);
        StepButton?.OnClick.Remove(CompleteStep);
        WhileEnabled.Clear();
        this.StopRoutine(ref _transition);
        Disappearing();
    }

    /// <summary>Shows the guide if its step is live.</summary>
    protected void StartStep()
    {
        if (!Live) return;
        this.StopRoutine(ref _transition);
        _transition = StartRoutine(Show());
    }

    protected virtual IEnumerator Show()
    {
        Appear();
        yield break;
    }

    protected void Appear()
    {
        holder.SetActive(true);
        StepButton?.PointedAt = true;
        animator.ResetTrigger(HideTrigger);
        animator.Play(UI_GUIDE_ANIMATION_NAME);
    }

    protected virtual void Disappearing() => StepButton?.PointedAt = false;

    private void OnStepChanged(TutorialStepRecord? step)
    {
        if (step?.Id == stepRecord!.Id) StartStep();
        else if (!Live) Hide();
    }

    private void OnStepComplete(TutorialStepRecord? step)
    {
        if (step?.Id == stepRecord!.Id) Hide();
    }

    private void OnSequenceComplete(TutorialSequenceEntity sequence) => Hide();

    /// <summary>It also stops a show that is still waiting for its delay.</summary>
    private void Hide()
    {
        this.StopRoutine(ref _transition);
        Disappearing();
        if (holder.ActiveSelf) _transition = StartRoutine(PlayOutro());
    }

    private IEnumerator PlayOutro()
    {
        animator.SetTrigger(HideTrigger);
        // The animator takes the trigger later in this frame.
        yield return null;
        yield return new WaitRealSeconds(animator.GetState().Length);
        holder.SetActive(false);
    }
}
