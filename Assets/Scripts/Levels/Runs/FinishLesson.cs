using System.Threading;
using Engine;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Levels;

/// <summary>Points at the button that ends a run, the first time that its objectives are done. Until then nobody has needed it.</summary>
public sealed class FinishLesson : Component
{
    private ICityLevelEntity _run = null!;
    private TutorialService _tutorials = null!;
    private CancellationToken _sessionCanceller;

    [Authored(Required = true)] private TutorialSequenceRecord record = null!;

    public void Construct(ICityLevelEntity run, TutorialService tutorials, CancellationToken sessionCanceller) =>
        (_run, _tutorials, _sessionCanceller) = (run, tutorials, sessionCanceller);

    protected override void Starting()
    {
        var subscriptions = new Subscriptions(this);
        subscriptions.Add(() => _run.OnObjectivesCompleted += Begin, () => _run.OnObjectivesCompleted -= Begin);
        subscriptions.Add(() => _run.OnFinished += End, () => _run.OnFinished -= End);
    }

    private void Begin()
    {
        if (_tutorials.GetSequence(record.Id) is { Completed: false, Accepted: false } lesson) _tutorials.BeginTutorial(lesson, _sessionCanceller);
    }

    /// <summary>The press on the button closes its popup before the pointer hears of it.</summary>
    private void End(CityLevelFinishReason reason)
    {
        if (reason is CityLevelFinishReason.Completed && _tutorials.GetSequence(record.Id) is { Completed: false } lesson)
            _tutorials.SkipTutorial(lesson, _sessionCanceller);
    }
}
