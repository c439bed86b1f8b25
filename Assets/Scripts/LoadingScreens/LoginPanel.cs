using System;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Utility;
using Engine;
using Tarnwick.Core.Login;
using Tarnwick.Core.Server;
using Tarnwick.Core.Server.Responses;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.LoadingScreens;

/// <summary>Where the player signs in: as a guest of this device, or by the platform's game account where there is one.</summary>
public sealed class LoginPanel : CanvasComponent
{
    private const float NoticeSeconds = 2.5f;
    private GroupFade? _fade;
    private LoginService _loginService = null!;
    private ServerStatusService _serverStatusService = null!;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored(Required = true)] private CanvasGroup infoPopup = null!;
    [Authored(Required = true)] private Label infoLabel = null!;
    [Authored(Required = true)] private Image statusCircle = null!;
    [Authored(Required = true)] private Image playButtonImage = null!;
    [Authored(Required = true)] private Label serverLabel = null!;
    [Authored(Required = true)] private Button playButton = null!;
    [Authored(Required = true)] private Sprite buttonAvailableSprite = null!;
    [Authored(Required = true)] private Sprite buttonUnavailableSprite = null!;
    [Authored(Required = true)] private SceneObject tooltip = null!;
    [Authored(Required = true)] private Label tooltipLabel = null!;
    [Authored] private Color onlineColor = Color.White;
    [Authored] private Color offlineColor = Color.White;
    [Authored] private Color maintenanceColor = Color.White;
    [Authored] private float showDuration = 0.2f;
    [Authored] private float hideDuration = 0.15f;

    private GroupFade Fade => _fade ??= new GroupFade(canvasGroup);

    public void Construct(LoginService loginService, ServerStatusService serverStatusService)
    {
        _loginService = loginService;
        _serverStatusService = serverStatusService;
    }

    public void Show(Action? onShown = null)
    {
        Fade.Show(showDuration, Ease.OutBack, onShown);
        _serverStatusService.Refresh = true;
    }

    public void Hide(Action? onHidden = null)
    {
        Fade.Hide(hideDuration, Ease.OutCubic, onHidden);
        _serverStatusService.Refresh = false;
    }

    public void HideInstant()
    {
        Fade.Set(false);
        _serverStatusService.Refresh = false;
    }

    [Callable]
    public void OnClickPlay() => SignIn(_loginService.LogInAsGuestAsync);

    [Callable]
    public void OnClickPlatform() => SignIn(_loginService.LoginWithProviderAsync);

    protected override void Waking()
    {
        ShowServer(_serverStatusService.ActiveServer);
        _serverStatusService.OnFetched += OnFetched;
        _serverStatusService.OnActiveServerChange += ShowServer;
    }

    protected override void Destroying()
    {
        _serverStatusService.OnFetched -= OnFetched;
        _serverStatusService.OnActiveServerChange -= ShowServer;
    }

    private void OnFetched() => ShowServer(_serverStatusService.ActiveServer);

    private void ShowServer(ServerResponse server)
    {
        if (server.Default()) return;
        serverLabel.Text = server.Name ?? "";
        playButtonImage.Sprite = server.Online ? buttonAvailableSprite : buttonUnavailableSprite;
        playButton.PulseEnabled = server is { Online: true, Maintenance: false };
        statusCircle.Color = server.Maintenance ? maintenanceColor : server.Online ? onlineColor : offlineColor;
        tooltip.SetActive(server.Maintenance);
        tooltipLabel.Text = server.MaintenanceMessage ?? "";
    }

    private void SignIn(Func<CancellationToken, Task> signIn)
    {
        if (_loginService.State is not LoginState.Ready) return;
        if (_serverStatusService.ActiveServer.Online) Hide(() => TrySignIn(signIn).Forget());
        else Notify("Server Offline");
    }

    private async Task TrySignIn(Func<CancellationToken, Task> signIn)
    {
        try
        {
            await signIn(App.Exit);
        }
        catch
        {
            Notify("Authentication Failed");
            throw;
        }
    }

    private void Notify(string text)
    {
        Tweens.Kill(infoPopup);
        infoLabel.Text = text;
        infoPopup.Alpha = 1;
        infoPopup.FadeTo(0, 0.4f).Delay(NoticeSeconds).Unscaled();
    }
}
