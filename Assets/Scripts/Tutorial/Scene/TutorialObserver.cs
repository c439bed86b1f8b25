using Engine;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Tutorial;

/// <summary>Raises events of the scene when one step starts and completes. After the completion it stays silent.</summary>
public sealed class TutorialObserver : Component
{
    private TutorialSequenceEntity[] _sequences = [];
    private Subscriptions _subscriptions = null!;

    [Authored(Required = true)] private TutorialStepRecord stepRecord = null!;

    /// <summary>It isn't raised for the first step of a sequence.</summary>
    [Authored] private AuthoredEvent onStepStarted = new();

    [Authored] private AuthoredEvent onStepCompleted = new();

    public void Construct(TutorialService service) => _sequences = service.GetSequencesWithStepRecord(stepRecord);

    protected override void Starting()
    {
        _subscriptions = new Subscriptions(this);
        foreach (var sequence in _sequences)
        {
            _subscriptions.Add(() => sequence.OnStepChanged += OnStepChanged, () => sequence.OnStepChanged -= OnStepChanged);
            _subscriptions.Add(() => sequence.OnStepComplete += OnStepComplete, () => sequence.OnStepComplete -= OnStepComplete);
        }
    }

    private void OnStepChanged(TutorialStepRecord? step)
    {
        if (step?.Id == stepRecord.Id) onStepStarted.Invoke();
    }

    private void OnStepComplete(TutorialStepRecord? step)
    {
        if (step?.Id != stepRecord.Id) return;
        onStepCompleted.Invoke();
        _subscriptions.Clear();
    }
}
