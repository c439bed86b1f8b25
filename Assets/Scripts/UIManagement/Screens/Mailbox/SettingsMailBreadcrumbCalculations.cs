using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Server.Mail;

namespace Tarnwick.UIManagement.Screens.Mailbox;

/// <summary>Lights a badge for each letter that is new or whose gift is still to be taken. It must sit on an object that is always active.</summary>
public sealed class SettingsMailBreadcrumbCalculations : Component
{
    private MailRepository _repository = null!;
    private BreadcrumbService _breadcrumbs = null!;

    public void Construct(MailRepository repository, BreadcrumbService breadcrumbs) => (_repository, _breadcrumbs) = (repository, breadcrumbs);

    protected override void Starting()
    {
        _repository.OnLetterReceived += Follow;
        _repository.OnLetterRemoved += PutOut;
        _repository.OnStatusesChanged += FollowAll;
        FollowAll();
    }

    protected override void Destroying()
    {
        _repository.OnLetterReceived -= Follow;
        _repository.OnLetterRemoved -= PutOut;
        _repository.OnStatusesChanged -= FollowAll;
    }

    private void FollowAll()
    {
        foreach (var letter in _repository.Get()) Follow(letter);
    }

    private void Follow(LetterEntity letter) => _breadcrumbs.Follow(LetterUI.BadgePath(letter), letter.Pending);

    private void PutOut(LetterEntity letter) => _breadcrumbs.PutOut(LetterUI.BadgePath(letter));
}
