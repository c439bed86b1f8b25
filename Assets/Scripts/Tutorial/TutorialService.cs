using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Utility;

namespace Tarnwick.Tutorial;

/// <summary>
/// Begins, advances and skips tutorials. Callers don't wait for the server; they follow the entity's events. The server hears only of
/// the beginning and the end, so an interrupted tutorial starts over.
/// </summary>
public sealed class TutorialService(TutorialRepository repository, ISatellite satellite)
{
    private readonly HashSet<TutorialSequenceEntity> _accepting = [];

    /// <summary>Null if the server or the content lacks the tutorial.</summary>
    public TutorialSequenceEntity? GetSequence(string id) => repository.GetSequenceEntity(id);

    public TutorialSequenceEntity[] GetSequences() => repository.GetSequenceEntities();

    public TutorialSequenceEntity[] GetSequencesWithStepRecord(TutorialStepRecord step) => repository.GetSequenceEntitiesWithStepRecord(step);

    /// <summary>True while the server hasn't answered <see cref="BeginTutorial"/>.</summary>
    public bool Accepting(TutorialSequenceEntity entity) => _accepting.Contains(entity);

    public void BeginTutorial(TutorialSequenceEntity entity, CancellationToken canceller)
    {
        if (entity.Repeatable) entity.Begin();
        else BeginAsync(entity, canceller).Forget();
    }

    /// <summary>A repeatable sequence moves to the step now. Any other resumes there at the next start of the game.</summary>
    public void UpdateStep(TutorialSequenceEntity entity, int step, CancellationToken canceller)
    {
        if (entity.Repeatable) entity.SetCurrentStep(step);
        else repository.UpdateStep(entity, step, canceller).Forget();
    }

    public void CompleteStep(TutorialSequenceEntity entity, CancellationToken canceller)
    {
        entity.CompleteStep();
        if (entity.CurrentStepIndex >= entity.MaxStep) Retry.UntilDone(token => CompleteAsync(entity, token), canceller).Forget();
    }

    /// <summary>Completes the step in every sequence that waits at it.</summary>
    public void CompleteStep(TutorialStepRecord step, CancellationToken canceller)
    {
        foreach (var entity in GetSequencesWithStepRecord(step))
            if (entity.IsLive(step)) CompleteStep(entity, canceller);
    }

    public void SkipTutorial(TutorialSequenceEntity entity, CancellationToken canceller)
    {
        if (entity.Repeatable) entity.Complete(satellite.Time);
        else CompleteAsync(entity, canceller).Forget();
    }

    public void SkipTutorial(string id, CancellationToken canceller)
    {
        if (GetSequence(id) is { } entity) SkipTutorial(entity, canceller);
    }

    private async Task BeginAsync(TutorialSequenceEntity entity, CancellationToken canceller)
    {
        _accepting.Add(entity);
        try
        {
            await repository.BeginTutorial(entity, canceller);
            if (!entity.Completed) entity.Begin();
        }
        finally
        {
            _accepting.Remove(entity);
        }
    }

    private async Task CompleteAsync(TutorialSequenceEntity entity, CancellationToken canceller)
    {
        await repository.CompleteTutorial(entity, canceller);
        // A skip and the last step can both be on their way.
        if (!entity.Completed) entity.Complete(satellite.Time);
    }
}
