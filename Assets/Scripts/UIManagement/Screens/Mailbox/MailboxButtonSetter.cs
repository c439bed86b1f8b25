/*
 * Keeps a row in the mail list for each letter of the repository while the component is enabled,
 * and runs the calls that read, claim and delete letters. Enabling subscribes to the repository
 * and builds the rows, and Disabling undoes both, so Construct must have run before. An action
 * paints or hides its rows first and then awaits the server through TryAsync, which at the end
 * rebuilds the rows from their letters, whether the call worked or not. WaitAsync wraps the two
 * bulk actions in the loading state of their button.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Server.Mail;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.ClaimReward;
using Tarnwick.UIManagement.Popups.Mail;
using Utility.Exceptions;
using Utility.Extensions;
using Status = Tarnwick.Server.Mail.LetterEntity.Status;

namespace Tarnwick.UIManagement.Screens.Mailbox;

/// <summary>The mail page of the settings. Rows change at once when the player acts, and go back to their letter's status if the call fails.</summary>
public sealed class MailboxButtonSetter : CanvasComponent
{
    private readonly List<LetterUI> _spawnedLetters = [];
    private UIFactory _factory = null!;
    private MailService _mail = null!;
    private MailRepository _repository = null!;
    private ConfirmationPopup _confirmation = null!;
    private PopupsManager _popups = null!;
    private ScreenManager _screens = null!;
    private BreadcrumbService _breadcrumbs = null!;
    private InfoPopupFactory _infoPopups = null!;
    private CancellationToken _session;

    [Authored(Required = true)] private LetterUI letterTemplate = null!;
    [Authored(Required = true)] private Transform lettersParent = null!;
    [Authored(Required = true)] private DynamicButton deleteAllReadAndClaimedButton = null!;
    [Authored(Required = true)] private DynamicButton readAndClaimAllButton = null!;
    [Authored(Required = true)] private SceneObject expireIn = null!;

    /// <summary>The same heading for the second column, which a single letter doesn't have.</summary>
    [Authored(Required = true)] private SceneObject expireInOfSecond = null!;
    [Authored(Required = true)] private SceneObject youHaveNoMail = null!;
    [Authored(Required = true)] private Sprite chestIcon = null!;

    /// <summary>
    /// Asked anew at each use, so filters and counts work on what the repository holds at that
    /// moment.
    /// </summary>
    private IReadOnlyList<LetterEntity> Letters => _repository.Get();

    public void Construct(
        UIFactory factory, MailService mail, MailRepository repository, ConfirmationPopup confirmation, PopupsManager popups,
        BreadcrumbService breadcrumbs, InfoPopupFactory infoPopups, ScreenManager screens, CancellationToken session)
    {
        (_factory, _mail, _repository, _confirmation) = (factory, mail, repository, confirmation);
        (_popups, _breadcrumbs, _infoPopups, _screens, _session) = (popups, breadcrumbs, infoPopups, screens, session);
    }

    [Callable]
    public void OnClickReadAndClaim() => WaitAsync(readAndClaimAllButton, "Reading and claiming...", ReadAndClaimAsync).Forget();

    /// <summary>
    /// The filter sits inside the inner callback, so the letters are picked when the deletion
    /// starts and not when the question opens.
    /// </summary>
    [Callable]
    public void OnClickDeleteAllReadAndClaimed() => _confirmation.Open(MailPopup.DeleteQuestion("Delete all Read & Claimed mail?", () =>
        WaitAsync(deleteAllReadAndClaimedButton, "Deleting...", () => DeleteAsync([.. Letters.Where(letter => !letter.Pending)])).Forget()));

    protected override void Enabling()
    {
        _repository.OnLetterReceived += OnLetterReceived;
        _repository.OnLetterRemoved += OnLetterRemoved;
        _repository.OnStatusesChanged += Rebuild;
        foreach (var letter in Letters) AddRow(letter);
        UpdateMailVisuals();
    }

    protected override void Disabling()
    {
        _repository.OnLetterReceived -= OnLetterReceived;
        _repository.OnLetterRemoved -= OnLetterRemoved;
        _repository.OnStatusesChanged -= Rebuild;
        // RemoveRow takes rows out of the list, so the loop must run over a copy.
        foreach (var row in _spawnedLetters.ToArray()) RemoveRow(row);
        if (!_session.IsCancellationRequested) DismissSeen();
    }

    /// <summary>
    /// A button that is loading is left alone here. WaitAsync calls UpdateMailVisuals again once
    /// the loading state is off, and the button then gets its look.
    /// </summary>
    private static void Offer(DynamicButton button, bool available, ButtonType type)
    {
        if (button.LoadingState!.InLoadingState) return;
        button.SetType(available ? type : ButtonType.Disabled);
        button.Interactable = available;
    }

    private void AddRow(LetterEntity letter)
    {
        var row = _factory.Spawn(letterTemplate, lettersParent);
        row.Build(letter);
        row.OnClick += OnLetterClick;
        _spawnedLetters.Add(row);
    }

    private void RemoveRow(LetterUI row)
    {
        // Undoes the subscription of AddRow before the row goes back. A row that came into use
        // again with the old handler would answer one click twice.
        row.OnClick -= OnLetterClick;
        _spawnedLetters.Remove(row);
        _factory.Return(letterTemplate, row);
    }

    private List<LetterUI> Rows(params LetterEntity[] letters) => _spawnedLetters.FindAll(row => letters.Contains(row.LetterEntity));

    private void OnLetterReceived(LetterEntity letter)
    {
        AddRow(letter);
        // AddRow has just put the new row at the end of the list, so the last entry is the one to
        // move to the top of the screen. The list's own order therefore isn't the order on screen.
        _spawnedLetters[^1].Transform.SiblingIndex = 0;
        UpdateMailVisuals();
    }

    private void OnLetterRemoved(LetterEntity letter)
    {
        // Rows builds a new list through FindAll, so RemoveRow may change _spawnedLetters during
        // this loop.
        Rows(letter).ForEach(RemoveRow);
        UpdateMailVisuals();
    }

    private void OnLetterClick(LetterUI row)
    {
        var letter = row.LetterEntity;
        // A click on a row does nothing while the popups manager isn't empty.
        if (!_popups.Empty) return;
        _popups.Open<MailPopup>(new OpenRequest { Context = new MailPopupContext(letter, () => DeleteAsync([letter]).Forget(), Rebuild) });
        if (letter.CurrentStatus == Status.Unread) ReadOpenedAsync(letter).Forget();
    }

    private async Task ReadOpenedAsync(LetterEntity letter)
    {
        Rows(letter).ForEach(row => row.SetVisualState(Status.Read));
        // The popup opened before the server had answered, so a failed call closes it again.
        if (!await TryAsync(() => _mail.ReadAsync([letter], _session))) _popups.Close<MailPopup>(animate: true);
    }

    private async Task ReadAndClaimAsync()
    {
        // Both arrays are fixed before the first call, so the rows painted below and the letters
        // sent are the same. With A, B and C pending and only C claimable, toClaim holds C and
        // toRead holds A and B.
        LetterEntity[] toClaim = [.. Letters.Where(letter => letter.Claimable)];
        LetterEntity[] toRead = [.. Letters.Where(letter => letter.Pending).Except(toClaim)];
        Rows(toRead).ForEach(row => row.SetVisualState(Status.Read));
        Rows(toClaim).ForEach(row => row.SetVisualState(Status.Claimed));
        // Both calls run side by side, each in its own TryAsync, so a failed read doesn't keep the
        // rewards of a successful claim from showing.
        await Task.WhenAll(TryAsync(() => _mail.ReadAsync(toRead, _session)), TryAsync(ClaimAsync));

        async Task ClaimAsync() => ClaimRewardPopup.Present(_screens, await _mail.ClaimAsync(toClaim, _session), chestIcon);
    }

    private async Task DeleteAsync(LetterEntity[] letters)
    {
        Rows(letters).ForEach(row => row.Object.SetActive(false));
        await TryAsync(() => _mail.DeleteAsync(letters, _session));
        // The rows are looked up again, because those of removed letters have left the list by
        // now. What is still listed wasn't deleted and shows again.
        Rows(letters).ForEach(row => row.Object.SetActive(true));
    }

    private async Task WaitAsync(DynamicButton button, string text, Func<Task> flow)
    {
        button.LoadingState!.Activate(text);
        await flow();
        // The loading state must end before UpdateMailVisuals, or Offer would skip this button.
        button.LoadingState.Deactivate();
        UpdateMailVisuals();
    }

    /// <summary>
    /// Gives true on success and false on an RpcException, while other exceptions pass on to the
    /// caller.
    /// </summary>
    private async Task<bool> TryAsync(Func<Task> call)
    {
        try
        {
            await call();
            return true;
        }
        catch (RpcException)
        {
            if (ActiveAndEnabled) _infoPopups.CreateAbove(readAndClaimAllButton.RectTransform, "Connection Failed");
            return false;
        }
        finally
        {
            // The component may have been destroyed during the await, and then there are no rows
            // to rebuild.
            if (this.IsAlive()) Rebuild();
        }
    }

    /// <summary>The player has seen in the list what they say. A gift still waits for him.</summary>
    private void DismissSeen()
    {
        // The path comes from LetterUI.BadgePath, as in SettingsMailBreadcrumbCalculations, so
        // both speak of the same badge.
        foreach (var letter in Letters.Where(letter => letter is { Pending: true, Claimable: false })) _breadcrumbs.Dismiss(LetterUI.BadgePath(letter));
    }

    private void Rebuild()
    {
        _spawnedLetters.ForEach(row => row.Rebuild());
        UpdateMailVisuals();
    }

    private void UpdateMailVisuals()
    {
        // No letters show only the notice, one letter shows the first heading, and two or more
        // show both.
        expireIn.SetActive(Letters.Count > 0);
        expireInOfSecond.SetActive(Letters.Count > 1);
        youHaveNoMail.SetActive(Letters.Count == 0);
        Offer(deleteAllReadAndClaimedButton, Letters.Any(letter => !letter.Pending), ButtonType.Brown);
        Offer(readAndClaimAllButton, Letters.Any(letter => letter.Pending), ButtonType.Positive);
    }
}
