/*
 * Turns the login service's events into what the loading screen, login panel and overlay show.
 * Starting puts the screen into its connecting state, subscribes, and catches up if the service is
 * already ready. ShowLogin then offers the panel, a guest request hides it, a provider request
 * puts up the overlay, and a failed response leads back to ShowLogin. Destroying takes back the
 * subscriptions to the root manager and the login service, so that they don't call a view that is
 * gone.
 */
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Login;
using Tarnwick.Social;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.Utility.GameInfo;

namespace Tarnwick.LoadingScreens;

/// <summary>Shows on the loading screen how the sign-in stands, and answers its support and server buttons.</summary>
public sealed class SignInView : Component
{
    private const string AUTHENTICATING_TEXT = "Authenticating...";
    private RootManager _rootManager = null!;
    private LoginService _loginService = null!;
    private SupportService _supportService = null!;
    private LoadingNotices _notices = null!;

    [Authored(Required = true)] private LoadingScreen loadingScreen = null!;
    [Authored(Required = true)] private LoadingOverlay loadingOverlay = null!;
    [Authored(Required = true)] private LoginPanel loginPanel = null!;
    [Authored(Required = true)] private ServerBrowser serverBrowser = null!;
    [Authored(Required = true)] private Button supportButton = null!;
    [Authored(Required = true)] private Button serverButton = null!;

    public void Construct(RootManager rootManager, LoginService loginService, SupportService supportService, LoadingNotices notices)
    {
        _rootManager = rootManager;
        _loginService = loginService;
        _supportService = supportService;
        _notices = notices;
    }

    protected override void Starting()
    {
        loadingScreen.ShowConnecting();
        supportButton.HideInstant();
        loginPanel.HideInstant();
        supportButton.OnClick.Add(OnClickSupport);
        serverButton.OnClick.Add(OnClickServer);
        // The initialization may already be over, so the event is awaited only when it isn't.
        if (Plexora.initialized) ShowVersion();
        else _rootManager.OnPlexoraInitialized += ShowVersion;
        _loginService.OnReady += OnReady;
        _loginService.OnLoginAsGuestRequest += OnLoginAsGuestRequest;
        _loginService.OnLoginWithProviderRequest += OnLoginWithProviderRequest;
        _loginService.OnLoginAsGuestResponse += OnLoginAsGuestResponse;
        _loginService.OnLoginWithProviderResponse += OnLoginWithProviderResponse;
        // This is the screen's own method. Destroying can still remove it, because delegates with
        // the same target and method are equal.
        _loginService.OnSessionLoad += loadingScreen.ShowLoading;
        _loginService.OnSessionUnload += OnSessionUnload;
        _loginService.OnSessionUnloaded += OnSessionUnloaded;
        _notices.Start();
        // OnReady may have been raised before the subscription above, so the state is checked once
        // by hand. This comes last, when the handlers are in place and the panel has been hidden.
        if (_loginService.State is LoginState.Ready) OnReady();
    }

    protected override void Destroying()
    {
        // Removing a handler that was never added does nothing, so this also works when the
        // version was shown at once.
        _rootManager.OnPlexoraInitialized -= ShowVersion;
        _loginService.OnReady -= OnReady;
        _loginService.OnLoginAsGuestRequest -= OnLoginAsGuestRequest;
        _loginService.OnLoginWithProviderRequest -= OnLoginWithProviderRequest;
        _loginService.OnLoginAsGuestResponse -= OnLoginAsGuestResponse;
        _loginService.OnLoginWithProviderResponse -= OnLoginWithProviderResponse;
        _loginService.OnSessionLoad -= loadingScreen.ShowLoading;
        _loginService.OnSessionUnload -= OnSessionUnload;
        _loginService.OnSessionUnloaded -= OnSessionUnloaded;
        _notices.Stop();
    }

    private void ShowVersion() => loadingScreen.Version = $"V: {VersionInfo.Full}";

    /// <summary>The panel takes the place of status line and bar, also of those that a failed sign-in left.</summary>
    private void ShowLogin()
    {
        loadingScreen.ShowConnecting();
        // Cleared after ShowConnecting, so that no title set there stays beside the panel.
        loadingScreen.Title = "";
        loginPanel.Show();
    }

    private void OnClickServer()
    {
        // A press is dropped, not kept for later, while the screen is toggling or the service
        // isn't ready for a login.
        if (!loadingScreen.Toggling && _loginService.State is LoginState.Ready) serverBrowser.Show();
    }

    private void OnClickSupport()
    {
        if (!loadingScreen.Toggling && !_supportService.Opening) _supportService.Open();
    }

    private void OnReady()
    {
        // Support is offered even if the state is no longer Ready; only the panel depends on it.
        supportButton.ShowInstant();
        if (_loginService.State is LoginState.Ready) ShowLogin();
    }

    private void OnLoginAsGuestRequest()
    {
        loadingScreen.Title = LoadingScreen.LOADING_TEXT;
        loginPanel.Hide();
    }

    private void OnLoginWithProviderRequest() => loadingOverlay.Show(AUTHENTICATING_TEXT);

    private void OnLoginAsGuestResponse(bool succeeded)
    {
        if (!succeeded) ShowLogin();
    }

    private void OnLoginWithProviderResponse(bool succeeded)
    {
        // The overlay goes on success and failure alike, and before ShowLogin, so that it doesn't
        // cover the panel.
        loadingOverlay.Hide();
        if (!succeeded) ShowLogin();
    }

    private void OnSessionUnload()
    {
        // The content is set first, so that the screen doesn't appear with what it showed last.
        loadingScreen.ShowConnecting();
        loadingScreen.ShowInstant();
    }

    private void OnSessionUnloaded()
    {
        if (!_loginService.Reloading && _loginService.State is LoginState.Ready) ShowLogin();
    }
}
