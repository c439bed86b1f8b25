/*
 * Shows a letter with its rewards and lets the player claim them or delete the letter. Open fills
 * the fields once, while ShowStatus redraws whatever depends on Letter.Claimable: on opening,
 * after a claim and when the screen reports OnOpenPersistent. Claiming goes through the mail
 * service and ends in the reward popup or in closing this one. Deleting asks for confirmation
 * first and leaves the work to the Delete callback of the context.
 */
using System;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Server.Mail;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Items.Modules;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups.ClaimReward;
using Tarnwick.UIManagement.Screens.Mailbox;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.Mail;

/// <param name="Delete">Deletes the letter. The popup only asks the player.</param>
public sealed record MailPopupContext(LetterEntity Letter, Action Delete, Action SuccessfulClaim) : IPopupContext;

/// <summary>Shows one letter, and claims its rewards.</summary>
public sealed class MailPopup : UIPopup
{
    private const float ClaimedOpacity = 0.5f;

    private MailPopupContext _context = null!;
    private MailService _mail = null!;
    private ConfirmationPopup _confirmation = null!;
    private InfoPopupFactory _infoPopups = null!;
    private ScreenManager _screens = null!;

    [Authored(Required = true)] private Image banner = null!;
    [Authored(Required = true)] private Image avatar = null!;
    [Authored(Required = true)] private Label senderField = null!;
    [Authored(Required = true)] private Sprite chestIcon = null!;
    [Authored(Required = true)] private Label titleField = null!;
    [Authored(Required = true)] private Label descriptionField = null!;
    [Authored(Required = true)] private LetterExpiryLabel expirationDateField = null!;
    [Authored(Required = true)] private OptionalPart rewardsPanel = null!;
    [Authored(Required = true)] private Label rewardsLabel = null!;
    [Authored(Required = true)] private LootGrid rewards = null!;
    [Authored(Required = true)] private ServerButton claimButton = null!;
    [Authored(Required = true)] private SceneObject claimed = null!;
    [Authored(Required = true)] private DynamicButton deleteMailButton = null!;

    private LetterEntity Letter => _context.Letter;

    /// <summary>
    /// Static and public, so that other callers can ask with the same warning. The text of the
    /// question is coloured, the second line is not.
    /// </summary>
    public static ConfirmationPopupOpenRequest DeleteQuestion(string question, Action onConfirm) => new(
        "confirmation", question.Color(ConfirmationPopupOpenRequest.WARNING_COLOR_CODE) + "<br>This action cannot be undone.",
        ConfirmButtonAction: onConfirm, ShowCancelButton: true, ShowConfirmButton: true, ConfirmsLoss: true);

    public void Construct(MailPopupContext context, MailService mail, ConfirmationPopup confirmation, InfoPopupFactory infoPopups, ScreenManager screens) =>
        (_context, _mail, _confirmation, _infoPopups, _screens) = (context, mail, confirmation, infoPopups, screens);

    [Callable]
    public void OnClickClaim() => claimButton.Run(ClaimAsync, onDone: ShowStatus);

    [Callable]
    public void OnClickDeleteMail()
    {
        // Uncollected rewards block the deletion: the player gets a message above the button, and
        // the confirmation doesn't open.
        if (Letter.Claimable) _infoPopups.CreateAbove(deleteMailButton.RectTransform, "You didn't collect rewards");
        else _confirmation.Open(DeleteQuestion("Delete this mail?", OnConfirmDeleteMail));
    }

    protected override void Open()
    {
        base.Open();
        (banner.Sprite, avatar.Sprite, senderField.Text) = (Letter.TypeRecord.PopupBanner, Letter.TypeRecord.LetterIcon, Letter.TypeRecord.Title);
        (titleField.Text, descriptionField.Text) = (Letter.Subject, Letter.Message);
        expirationDateField.Show(Letter, "Expires in: ");
        rewardsPanel.Show(Letter.HasRewards);
        // Lines without an item id are left out. The highest rarity priority comes first, and
        // items without a rarity come last because null sorts below every number.
        rewards.Show(Letter.Reward.Items.Where(line => line.ItemId is not null).OrderByDescending(line => line.Item?.Rarity?.Priority), animate: false);
        // Has to follow rewards.Show, since it sets the opacity of the cells in that grid.
        ShowStatus();
        // A look into the shop brings the cells back to full strength.
        WhileOpen.Add(() => Screen.OnOpenPersistent += ShowStatus, () => Screen.OnOpenPersistent -= ShowStatus);
    }

    private async Task ClaimAsync(CancellationToken session)
    {
        var items = await _mail.ClaimAsync([Letter], session);
        // Runs before the result is examined, so the caller hears of a claim that returned no
        // items too. If the request throws, neither this nor the steps below run.
        _context.SuccessfulClaim.TryInvoke();
        if (items.Length == 0) OnClickClose();
        else ClaimRewardPopup.Present(_screens, items, chestIcon);
    }

    private void OnConfirmDeleteMail()
    {
        _context.Delete.TryInvoke();
        OnClickClose();
    }

    /// <summary>
    /// Three cases: a claimable letter shows the claim button, one whose rewards are gone shows the
    /// claimed mark and faded cells, and one that never had rewards shows neither.
    /// </summary>
    private void ShowStatus()
    {
        var claimable = Letter.Claimable;
        rewardsLabel.Text = claimable ? "Rewards" : "Claimed Rewards";
        claimButton.Object.SetActive(claimable);
        claimed.SetActive(Letter.HasRewards && !claimable);
        // Only the look changes here. The click still arrives, and OnClickDeleteMail explains the
        // refusal.
        deleteMailButton.SetType(claimable ? ButtonType.Disabled : ButtonType.Brown);
        foreach (var cell in rewards.Cells) cell.Get<OpacityModule>().SetOpacity(claimable ? 1 : ClaimedOpacity);
    }
}
