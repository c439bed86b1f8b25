/*
 * Shows the state of the active server and starts a sign-in from either of two buttons. Construct
 * has to come before Waking, which subscribes to the server status; from then until Destroying
 * each fetch or change of server redraws the panel through ShowServer, even while it is hidden. A
 * press goes through SignIn, which checks the login state and the server, fades the panel out and
 * only then lets TrySignIn run the chosen method.
 */
using System;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Nimbrel.Authentication.Providers;
using Corvane.Utility;
using Engine;
using Tarnwick.Audio;
using Tarnwick.Audio.Definitions;
using Tarnwick.Core.Login;
using Tarnwick.Core.Server;
using Tarnwick.Core.Server.Responses;
using Tarnwick.Server.Transport;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.InfoPopups;

namespace Tarnwick.LoadingScreens;

/// <summary>Where the player signs in: as a guest of this device, or by the platform's game account where there is one.</summary>
public sealed class LoginPanel : CanvasComponent
{
    private GroupFade? _fade;
    private IAuthProvider _authProvider = null!;
    private LoginService _loginService = null!;
    private ServerStatusService _serverStatusService = null!;
    private UISoundController _sounds = null!;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored(Required = true)] private InfoPopup infoPopup = null!;
    [Authored(Required = true)] private Image statusCircle = null!;
    [Authored(Required = true)] private Image playButtonImage = null!;
    [Authored(Required = true)] private Label serverLabel = null!;
    [Authored(Required = true)] private Button playButton = null!;
    [Authored(Required = true)] private Button googleButton = null!;
    [Authored(Required = true)] private Sprite buttonAvailableSprite = null!;
    [Authored(Required = true)] private Sprite buttonUnavailableSprite = null!;
    [Authored(Required = true)] private Tooltip tooltip = null!;
    [Authored] private Color onlineColor = Color.White;
    [Authored] private Color offlineColor = Color.White;
    [Authored] private Color maintenanceColor = Color.White;
    [Authored] private float showDuration = 0.2f;
    [Authored] private float hideDuration = 0.15f;

    public bool Toggling => Fade.Running;

    private GroupFade Fade => _fade ??= new GroupFade(canvasGroup);

    public void Construct(LoginService loginService, ServerStatusService serverStatusService, UISoundController sounds, IAuthProvider authProvider)
    {
        _authProvider = authProvider;
        _loginService = loginService;
        _serverStatusService = serverStatusService;
        _sounds = sounds;
    }

    public void Show(Action? onShown = null)
    {
        Fade.ShowAnew(showDuration, Ease.OutBack, onShown);
        // The status service is asked to refresh only while the panel is wanted; both ways of
        // hiding switch that off again.
        _serverStatusService.Refresh = true;
    }

    public void Hide(Action? onHidden = null)
    {
        Fade.HideAnew(hideDuration, Ease.OutCubic, onHidden);
        _serverStatusService.Refresh = false;
    }

    public void HideInstant()
    {
        Fade.Set(false);
        _serverStatusService.Refresh = false;
    }

    protected override void Waking()
    {
        playButton.OnClick.Add(() => SignIn(_loginService.LogInAsGuestAsync));
        // Both buttons share SignIn and differ only in the login method that they pass, so the
        // checks and the error notice are the same for both.
        googleButton.OnClick.Add(() => SignIn(_loginService.LoginWithProviderAsync));
        _serverStatusService.OnFetched += OnFetched;
        _serverStatusService.OnActiveServerChange += ShowServer;
    }

    /// <summary>
    /// Draws what was fetched before Waking subscribed, since no event will come for that.
    /// </summary>
    protected override void Starting() => OnFetched();

    protected override void Destroying()
    {
        _serverStatusService.OnFetched -= OnFetched;
        _serverStatusService.OnActiveServerChange -= ShowServer;
    }

    private void OnFetched() => ShowServer(_serverStatusService.ActiveServer);

    private void ShowServer(ServerResponse server)
    {
        // Without a server yet, the panel keeps the look it has.
        if (server.Default()) return;
        serverLabel.Text = server.Name ?? "";
        playButtonImage.Sprite = server.Online ? buttonAvailableSprite : buttonUnavailableSprite;
        playButton.PulseEnabled = server is { Online: true, Maintenance: false };
        // Maintenance goes before the online state. A server that is online and under maintenance
        // gets the available sprite, no pulse, the maintenance colour and a tooltip with its
        // message; one that is merely offline gets the unavailable sprite, the offline colour and
        // no tooltip.
        statusCircle.Color = server.Maintenance ? maintenanceColor : server.Online ? onlineColor : offlineColor;
        googleButton.Object.SetActive(server.Online && _authProvider.Supported);
        if (server.Maintenance) tooltip.Show(TooltipType.Persistent, server.MaintenanceMessage ?? "");
        else tooltip.Hide();
    }

    private void SignIn(Func<CancellationToken, Task> signIn)
    {
        // A press is dropped without a word unless the login service is ready, for example while
        // it is busy with something else.
        if (_loginService.State is not LoginState.Ready) return;
        // The sign-in is passed as the callback of the fade, so it starts once the panel has gone.
        // With the server offline the panel stays and only the notice appears.
        if (_serverStatusService.ActiveServer.Online) Hide(() => TrySignIn(signIn).Forget());
        else Notify("Server Offline");
    }

    private async Task TrySignIn(Func<CancellationToken, Task> signIn)
    {
        try
        {
            // Bound to the exit of the app and not to this panel, which is already hidden by now.
            await signIn(App.Exit);
        }
        catch (Exception failure) when (!App.IsQuitting && failure is not ApiResponseException { IsStorageFailure: true })
        {
            Notify("Authentication Failed");
            // Thrown on after the notice, so that the failure still reaches Forget instead of
            // ending here.
            throw;
        }
    }

    private void Notify(string text)
    {
        infoPopup.SetTitle(text);
        // Comes after the title, because the size depends on the new text.
        infoPopup.UpdateSize();
        infoPopup.Show();
        _sounds.Input(Sounds.InputFeedback.Unavailable);
    }
}
