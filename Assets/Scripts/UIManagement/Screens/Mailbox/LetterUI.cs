/*
 * Draws one letter as a mailbox row and reports presses on it. Build binds the row to a letter and
 * must come before any other call, since the rest reads LetterEntity. Rebuild draws the letter's
 * current status, and both end in SetVisualState, which sets the texts, highlight, avatar and
 * chest.
 */
using System;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Server.Mail;
using Tarnwick.Utility.Extensions;
using Status = Tarnwick.Server.Mail.LetterEntity.Status;

namespace Tarnwick.UIManagement.Screens.Mailbox;

/// <summary>One row of the mailbox.</summary>
public sealed class LetterUI : CanvasComponent
{
    /// <summary>
    /// Put before a text, it dims all that follows. Hex AA is about two thirds, close to the alpha
    /// of a read avatar.
    /// </summary>
    private const string Faded = "<alpha=#AA>";
    private const float ReadAvatarAlpha = 0.66f;

    [Authored(Required = true)] private Image avatarBackground = null!;
    [Authored(Required = true)] private Sprite activeAvatarBackground = null!;
    [Authored(Required = true)] private Sprite inactiveAvatarBackground = null!;
    [Authored(Required = true)] private Image avatarIcon = null!;
    [Authored(Required = true)] private Label titleField = null!;
    [Authored(Required = true)] private Label descriptionField = null!;
    [Authored(Required = true)] private LetterExpiryLabel expirationDateField = null!;

    /// <summary>The highlight of an unread letter.</summary>
    [Authored(Required = true)] private SceneObject background = null!;

    [Authored(Required = true)] private SceneObject chestUI = null!;
    [Authored(Required = true)] private BreadcrumbActivator breadcrumb = null!;

    public event Action<LetterUI>? OnClick;

    public LetterEntity LetterEntity { get; private set; } = null!;

    /// <summary>
    /// The letter's id makes the path unique, so each letter has its own badge.
    /// </summary>
    public static string BadgePath(LetterEntity letter) => $"{BreadcrumbService.SETTINGS_MAIL}.{letter.Id}";

    [Callable]
    public void Click() => OnClick.TryInvoke(this);

    public void Build(LetterEntity letter)
    {
        LetterEntity = letter;
        breadcrumb.NodeName = BadgePath(letter);
        avatarIcon.Sprite = letter.TypeRecord.LetterIcon;
        Rebuild();
    }

    public void Rebuild() => SetVisualState(LetterEntity.CurrentStatus);

    /// <summary>
    /// Draws the given status without storing it in the letter, so a later Rebuild returns to the
    /// letter's own. Only Unread is drawn bright, and every other status is faded.
    /// </summary>
    public void SetVisualState(Status status)
    {
        var unread = status == Status.Unread;
        var prefix = unread ? "" : Faded;
        titleField.Text = prefix + LetterEntity.Subject;
        // Line breaks become spaces, so that the message runs on as one paragraph in the row.
        descriptionField.Text = prefix + LetterEntity.Message.ReplaceLineEndings(" ");
        expirationDateField.Show(LetterEntity, prefix);
        background.SetActive(unread);
        avatarBackground.Sprite = unread ? activeAvatarBackground : inactiveAvatarBackground;
        avatarBackground.Color = Color.White with { A = unread ? 1 : ReadAvatarAlpha };
        // The chest stays on a letter that was read but not claimed.
        chestUI.SetActive(LetterEntity.HasRewards && status != Status.Claimed);
    }
}
