using Engine;

namespace Tarnwick.Server.Mail;

/// <summary>The look of the letters whose type is <paramref name="ServerCode"/>.</summary>
[Authored]
public record struct MailType(string Title, int ServerCode, Sprite LetterIcon, Sprite PopupBanner);

public sealed class MailTypesRecord : Asset
{
    /// <summary>The first entry is the system type, which letters of an unknown type get.</summary>
    [Authored(Required = true)] public MailType[] MailTypes { get; private set; } = [];
}
