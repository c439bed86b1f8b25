/*
 * Shows the player's id and lets him link a platform account, sign out or reload the session.
 * Starting fills the page from the account's user and from whether the provider is supported. The
 * link button runs LinkAsync, where a conflict leads through the confirmation popup to Login and
 * so to SwitchAccountAsync, which builds on the same LogoutAsync as signing out. These ways out of
 * the session check SignedIn at the moment they act, not when their question is opened.
 */
using System;
using System.Net;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Nimbrel.Authentication.Providers;
using Engine;
using Tarnwick.Authentication;
using Tarnwick.Core;
using Tarnwick.Core.Login;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Transport;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens.Settings;

/// <summary>The account page: the player's id, the link to the platform's account, and the ways out of the session.</summary>
public sealed class AccountSettingsTab : CanvasComponent
{
    private const string Warning = ConfirmationPopupOpenRequest.WARNING_COLOR_CODE;

    private ILogger _logger = null!;
    private AccountLinkingService _linking = null!;
    private ConfirmationPopup _confirmation = null!;
    private LoginService _login = null!;
    private BackendCoreSystem _account = null!;
    private IAuthProvider _provider = null!;
    private InfoPopupFactory _infoPopups = null!;

    [Authored(Required = true)] private Label accountIdLabel = null!;
    [Authored(Required = true)] private InfoPopup successPopup = null!;
    [Authored(Required = true)] private SettingsAccountButton googlePlayButtonToggle = null!;
    [Authored(Required = true)] private ServerButton linkButton = null!;

    /// <summary>It is shown in place of the link button on devices without a platform account.</summary>
    [Authored(Required = true)] private SceneObject noPlatformNote = null!;

    [Authored(Required = true)] private Button signOutButton = null!;

    /// <summary>
    /// The state alone is not enough: during a reload this is false, so a sign-out, a switch or a
    /// second reload does nothing.
    /// </summary>
    private bool SignedIn => _login.State is LoginState.Successful && !_login.Reloading;

    public void Construct(
        ILogger logger, AccountLinkingService linking, ConfirmationPopup confirmation, LoginService login, BackendCoreSystem account,
        IAuthProvider provider, InfoPopupFactory infoPopups) =>
        (_logger, _linking, _confirmation, _login, _account, _provider, _infoPopups) = (logger, linking, confirmation, login, account, provider, infoPopups);

    [Callable]
    public void OnClickAccountId()
    {
        Window.Copy(accountIdLabel.Text);
        successPopup.Show();
    }

    [Callable]
    public void OnClickLink() => linkButton.Run(LinkAsync);

    [Callable]
    public void OnClickSignOut() => Ask("SIGN OUT",
        "Your town stays on this computer.".Color(Warning) + "<br>Press PLAY to come back to it.",
        "Sign Out", Logout);

    [Callable]
    public void OnClickReload()
    {
        if (SignedIn) _login.ReloadSessionAsync(App.Exit).Forget();
    }

    /// <summary>
    /// The note and the link button exclude each other. Show is called only with a supported
    /// provider, because for an unlinked account it also lights a badge, which nobody could see on
    /// a hidden button. A null or empty GoogleId counts as unlinked.
    /// </summary>
    protected override void Starting()
    {
        accountIdLabel.Text = _account.User.Id;
        noPlatformNote.SetActive(!_provider.Supported);
        googlePlayButtonToggle.Object.SetActive(_provider.Supported);
        if (_provider.Supported) googlePlayButtonToggle.Show(linked: !string.IsNullOrEmpty(_account.User.GoogleId), _account.User.DisplayName);
    }

    /// <summary>
    /// Shared by both questions. The action hangs on the confirm button alone, so "Return" changes
    /// nothing.
    /// </summary>
    private void Ask(string title, string description, string confirmLabel, Action onConfirm) => _confirmation.Open(new ConfirmationPopupOpenRequest(
        title, description, "Return", confirmLabel, CloseInstantly: true, ConfirmButtonAction: onConfirm,
        ShowCancelButton: true, ShowConfirmButton: true, ConfirmsLoss: true));

    /// <summary>
    /// A conflict (409) is not shown as a failure but asks whether to sign in to the existing
    /// account. Another status, such as 500, passes the first filter by and ends in the log and on
    /// the button. A cancellation matches neither filter and goes on to the caller.
    /// </summary>
    private async Task LinkAsync(CancellationToken session)
    {
        try
        {
            await _linking.LinkAsync(session);
            // Redraws the button at once, with the name as it reads after the linking.
            googlePlayButtonToggle.Show(linked: true, _account.User.DisplayName);
        }
        catch (ApiResponseException taken) when (taken.StatusCode is HttpStatusCode.Conflict)
        {
            Ask("Existing Account Detected",
                "Would you like to Sign in?" + "<br>Be aware: you may lose your current progress if it isn't linked to any provider.".Color(Warning),
                "Sign in", Login);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            _logger.Error($"[AccountSettingsTab] OnClickLinkAsync:\n{failure}");
            linkButton.Fail("Linking failed");
        }
    }

    /// <summary>
    /// The popup may have stood open for a while, so the session is checked again when the player
    /// confirms.
    /// </summary>
    private void Login()
    {
        if (SignedIn) SwitchAccountAsync().Forget();
    }

    private void Logout()
    {
        if (SignedIn) LogoutAsync().Forget();
    }

    /// <summary>
    /// The logout has to succeed first: its exception leaves this method before the login is tried.
    /// </summary>
    private async Task SwitchAccountAsync()
    {
        await LogoutAsync();
        await _login.LoginWithProviderAsync(App.Exit);
    }

    private async Task LogoutAsync()
    {
        signOutButton.Loading = true;
        try
        {
            // The filter asks whether this component still exists, because the handler touches its
            // button. The exception is thrown again after the message, which keeps
            // SwitchAccountAsync from going on to the login.
            await _login.LogOutAsync(App.Exit);
        }
        catch (Exception failure) when (failure is not OperationCanceledException && this.IsAlive())
        {
            signOutButton.Loading = false;
            _infoPopups.CreateAbove(signOutButton.RectTransform, "No Internet");
            throw;
        }
    }
}
