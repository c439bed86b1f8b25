using System.Linq;
using System.Threading;
using Engine;
using Tarnwick.Server.Mail;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Tutorial;

/// <summary>Leaves out the steps about the mail when no letter holds anything that the player could claim.</summary>
public sealed class MailLesson : Component
{
    private TutorialService _tutorials = null!;
    private MailRepository _mail = null!;
    private CancellationToken _sessionCanceller;

    [Authored(Required = true)] private TutorialStepRecord[] steps = [];

    public void Construct(TutorialService tutorials, MailRepository mail, CancellationToken sessionCanceller) =>
        (_tutorials, _mail, _sessionCanceller) = (tutorials, mail, sessionCanceller);

    protected override void Starting()
    {
        var subscriptions = new Subscriptions(this);
        foreach (var lesson in steps.SelectMany(_tutorials.GetSequencesWithStepRecord).Distinct())
            subscriptions.Add(() => lesson.OnStepChanged += OnStepChanged, () => lesson.OnStepChanged -= OnStepChanged);
        subscriptions.Add(() => _mail.OnStatusesChanged += LeaveOutIfEmpty, () => _mail.OnStatusesChanged -= LeaveOutIfEmpty);
    }

    private void OnStepChanged(TutorialStepRecord? step) => LeaveOutIfEmpty();

    /// <summary>The player may also claim the letters one by one, while a step is on.</summary>
    private void LeaveOutIfEmpty()
    {
        if (_mail.Get().Any(letter => letter.Claimable)) return;
        foreach (var step in steps) _tutorials.CompleteStep(step, _sessionCanceller);
    }
}
