using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Server.Mail;

namespace Tarnwick.UIManagement.Screens.Mailbox;

/// <summary>Lights a badge for each letter that the player hasn't seen. It must sit on an object that is always active.</summary>
public sealed class SettingsMailBreadcrumbCalculations : Component
{
    private MailRepository _repository = null!;
    private BreadcrumbService _breadcrumbs = null!;

    public void Construct(MailRepository repository, BreadcrumbService breadcrumbs) => (_repository, _breadcrumbs) = (repository, breadcrumbs);

    protected override void Starting()
    {
        _repository.OnLetterReceived += Light;
        _repository.OnLetterRemoved += PutOut;
        foreach (var letter in _repository.Get()) Light(letter);
    }

    protected override void Destroying()
    {
        _repository.OnLetterReceived -= Light;
        _repository.OnLetterRemoved -= PutOut;
    }

    private void Light(LetterEntity letter) => _breadcrumbs.Light(LetterUI.BadgePath(letter));

    private void PutOut(LetterEntity letter) => _breadcrumbs.PutOut(LetterUI.BadgePath(letter));
}
