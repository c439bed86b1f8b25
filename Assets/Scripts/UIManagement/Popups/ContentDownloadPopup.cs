/*
 * Asks the player to download content or quit, and names the size of the download. Open words the
 * question by the kind of network, while the two failure methods write an error with a retry
 * answer. Accepting closes the popup and starts the download through the RemoteContentManager.
 * Construct must come before any text is written, because the size is read from that manager.
 */
using System.Globalization;
using Engine;
using Tarnwick.RemoteContent;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups;

/// <summary>Asks before the missing content is downloaded, and again when that has failed. The loading screen shows the progress.</summary>
public sealed class ContentDownloadPopup : CanvasComponent
{
    private RemoteContentManager _remoteContentManager = null!;
    private GroupFade? _fade;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored(Required = true)] private Button acceptButton = null!;
    [Authored(Required = true)] private Button exitButton = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private Label description = null!;
    [Authored(Required = true)] private Label acceptButtonLabel = null!;
    [Authored] private float fadeDuration = 0.4f;

    public UIPopupState State { get; private set; } = UIPopupState.Closed;

    /// <summary>
    /// Made at first use, because a field initializer cannot read canvasGroup, and then kept so
    /// that showing and hiding share one fade.
    /// </summary>
    private GroupFade Fade => _fade ??= new GroupFade(canvasGroup);

    public void Construct(RemoteContentManager remoteContentManager) => _remoteContentManager = remoteContentManager;

    public void Open()
    {
        // A carrier connection gets the question that warns about missing Wi-Fi; other connections
        // get the plain one.
        if (Device.Network is NetworkKind.Carrier) UpdateWithData();
        else if (Device.Network is not NetworkKind.None) UpdateGame();
        Show();
    }

    public void UpdateFailedByInternet() => AskAgain("Update failed. Check your network connection and try again.");

    public void UpdateFailedByStorage() => AskAgain("Not enough storage to download the update. Free up space and try again.");

    public void Close()
    {
        // A second call while the popup fades out stops here and does not start the fade anew.
        if (State is UIPopupState.Closed) return;
        State = UIPopupState.Closed;
        canvasGroup.Interactable = false;
        Fade.HideAnew(fadeDuration, Ease.OutQuart);
    }

    protected override void Waking()
    {
        acceptButton.OnClick.Add(OnClickAccept);
        exitButton.OnClick.Add(App.Quit);
    }

    private void UpdateGame() => Write("Update required", "New update available. Download now?", "Download");

    private void UpdateWithData() => Write("Update required", "New update available. Not connected to Wi-Fi network. Download anyway?", "Download");

    private void AskAgain(string problem)
    {
        Write("Update error", problem, "Retry");
        Show();
    }

    private void Write(string heading, string text, string answer)
    {
        title.Text = heading;
        // The size is read anew for each text. The invariant culture keeps the decimal point on
        // every device, so 12.5 reads 12.50MB.
        var size = string.Create(CultureInfo.InvariantCulture, $"{_remoteContentManager.DownloadSize:F2}MB");
        description.Text = $"{text}<br>Update size: {size.Color(ConfirmationPopupOpenRequest.WARNING_COLOR_CODE)}";
        acceptButtonLabel.Text = answer;
    }

    private void Show()
    {
        State = UIPopupState.Opened;
        // The buttons answer from the start of the fade, not only at its end.
        canvasGroup.Interactable = true;
        Fade.ShowAnew(fadeDuration, Ease.OutQuart);
    }

    /// <summary>A download that fails at once brings this back, so it goes first.</summary>
    private void OnClickAccept()
    {
        Close();
        _remoteContentManager.Download();
    }
}
