/*
 * Completes its step when a sequence changes to it while this component is enabled. Construct
 * looks up the sequences that hold the step, Enabling subscribes to them, and Disabling clears the
 * subscriptions again.
 */
using System.Threading;
using Engine;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Tutorial;

/// <summary>Lies on the screen to which a step leads. A player who is there already has done that step.</summary>
public sealed class TutorialDestination : Component
{
    private TutorialService _service = null!;
    private CancellationToken _sessionCanceller;
    private TutorialSequenceEntity[] _sequences = [];
    private Subscriptions? _whileEnabled;

    [Authored(Required = true)] private TutorialStepRecord stepRecord = null!;

    public void Construct(TutorialService service, CancellationToken sessionCanceller)
    {
        (_service, _sessionCanceller) = (service, sessionCanceller);
        // Needed before the first Enabling, which subscribes only to the sequences found here and
        // would find none in the empty default.
        _sequences = service.GetSequencesWithStepRecord(stepRecord);
    }

    protected override void Enabling()
    {
        _whileEnabled ??= new Subscriptions(this);
        foreach (var sequence in _sequences) _whileEnabled.Add(() => sequence.OnStepChanged += OnStepChanged, () => sequence.OnStepChanged -= OnStepChanged);
    }

    protected override void Disabling() => _whileEnabled?.Clear();

    private void OnStepChanged(TutorialStepRecord? step)
    {
        // Other steps of the same sequences, and null, raise this event too and pass without
        // effect.
        if (step?.Id == stepRecord.Id) _service.CompleteStep(stepRecord, _sessionCanceller);
    }
}
