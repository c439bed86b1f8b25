using System;
using System.Globalization;
using Engine;
using Tarnwick.Core.Login;
using Tarnwick.Core.Server;
using Tarnwick.UIManagement;
using Tarnwick.Utility.Extensions;
using Tarnwick.Utility.GameInfo;

namespace Tarnwick.LoadingScreens;

/// <summary>
/// Covers the window while the game connects, signs in and loads. It is there for the whole run; the player signs in on it.
/// </summary>
public sealed class LoadingScreen : CanvasComponent
{
    private const string CONNECTING_TEXT = "Connecting...";
    private const string LOADING_TEXT = "Loading...";
    private const string AUTHENTICATING_TEXT = "Authenticating...";
    private GroupFade? _fade;
    private Tween? _zoom;
    private Tween? _fill;
    private LoginService _loginService = null!;
    private LoadingNotices _notices = null!;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored(Required = true)] private LoadingGraphics loadingGraphics = null!;
    [Authored(Required = true)] private LoadingOverlay loadingOverlay = null!;
    [Authored(Required = true)] private LoginPanel loginPanel = null!;
    [Authored(Required = true)] private ServerBrowser serverBrowser = null!;
    [Authored(Required = true)] private ChapterPanel chapterPanel = null!;
    [Authored(Required = true)] private RisingPanel progressBarPanel = null!;
    [Authored(Required = true)] private SlicedFilledImage progressFill = null!;
    [Authored(Required = true)] private Label progressLabel = null!;
    [Authored(Required = true)] private Label versionLabel = null!;
    [Authored] private float fadeInDuration = 0.4f;
    [Authored] private float fadeOutDuration = 0.4f;
    [Authored] private float zoomOutDuration = 2;
    [Authored] private float fillDuration = 0.5f;

    /// <summary>Everything is covered.</summary>
    public event Action? OnShown;

    /// <summary>Starts to go.</summary>
    public event Action? OnHide;

    /// <summary>From the start of its coming to the start of its going.</summary>
    public bool Visible { get; private set; } = true;

    public bool Toggling => Fade.Running || _zoom.Running();

    public bool Opened => Visible && !Toggling;

    public string Title
    {
        set => loadingGraphics.Title = value;
    }

    private GroupFade Fade => _fade ??= new GroupFade(canvasGroup);

    public void Construct(LoginService loginService, LoadingNotices notices)
    {
        _loginService = loginService;
        _notices = notices;
    }

    public void Show()
    {
        Visible = true;
        canvasGroup.Alpha = 0;
        Fade.Show(fadeInDuration, Ease.OutQuart, () => OnShown.TryInvoke());
    }

    public void ShowInstant()
    {
        Visible = true;
        Fade.Set(true);
        OnShown.TryInvoke();
    }

    /// <summary>The picture comes first, from close by; the words rise into it.</summary>
    public void ShowZoomOut()
    {
        Visible = true;
        loadingGraphics.HideInstant();
        chapterPanel.Rising.Set(false);
        progressBarPanel.Set(false);
        canvasGroup.Alpha = 0;
        Fade.Show(fadeInDuration, Ease.OutQuart);
        _zoom?.Kill();
        _zoom = loadingGraphics.ZoomOut(zoomOutDuration).OnComplete(() => OnShown.TryInvoke());
        Tweens.Later(zoomOutDuration / 3, () => Reveal(zoomOutDuration * 2 / 3)).Unscaled().For(this);
    }

    public void Hide()
    {
        Visible = false;
        canvasGroup.Alpha = 1;
        Fade.Hide(fadeOutDuration, Ease.OutQuart);
        OnHide.TryInvoke();
    }

    /// <summary>From 0 to 1. The callback runs when the bar has got there.</summary>
    public void SetProgress(float value, Action? onUpdated = null)
    {
        ShowPercentage(value);
        _fill?.Kill();
        _fill = progressFill.FillTo(value, fillDuration).Ease(Ease.OutCubic).Unscaled().OnComplete(() => onUpdated.TryInvoke());
    }

    public void SetProgressInstant(float value)
    {
        _fill?.Kill();
        progressFill.FillAmount = value;
        ShowPercentage(value);
    }

    public void ClearProgress() => SetProgressInstant(0);

    public void SetBackground(Sprite sprite) => loadingGraphics.Background = sprite;

    public void SetChapterLabels(int index, string title)
    {
        chapterPanel.Object.SetActive(true);
        chapterPanel.Set(index, title);
    }

    public void DisableChapterLabels() => chapterPanel.Object.SetActive(false);

    [Callable]
    public void OnClickServer()
    {
        if (!Toggling && _loginService.State is LoginState.Ready) serverBrowser.Show();
    }

    protected override void Starting()
    {
        Title = CONNECTING_TEXT;
        versionLabel.Text = $"V: {VersionInfo.Full}";
        progressBarPanel.Object.SetActive(false);
        chapterPanel.Object.SetActive(false);
        loginPanel.HideInstant();
        _loginService.OnReady += OnReady;
        _loginService.OnLoginAsGuestRequest += OnLoginAsGuestRequest;
        _loginService.OnLoginWithProviderRequest += OnLoginWithProviderRequest;
        _loginService.OnLoginAsGuestResponse += OnLoginAsGuestResponse;
        _loginService.OnLoginWithProviderResponse += OnLoginWithProviderResponse;
        _loginService.OnSessionLoad += OnSessionLoad;
        _loginService.OnSessionUnload += OnSessionUnload;
        _loginService.OnSessionUnloaded += OnSessionUnloaded;
        _notices.Start();
        if (_loginService.State is LoginState.Ready) OnReady();
    }

    protected override void Destroying()
    {
        _loginService.OnReady -= OnReady;
        _loginService.OnLoginAsGuestRequest -= OnLoginAsGuestRequest;
        _loginService.OnLoginWithProviderRequest -= OnLoginWithProviderRequest;
        _loginService.OnLoginAsGuestResponse -= OnLoginAsGuestResponse;
        _loginService.OnLoginWithProviderResponse -= OnLoginWithProviderResponse;
        _loginService.OnSessionLoad -= OnSessionLoad;
        _loginService.OnSessionUnload -= OnSessionUnload;
        _loginService.OnSessionUnloaded -= OnSessionUnloaded;
        _notices.Stop();
        Tweens.Kill(this);
        _zoom?.Kill();
        _fill?.Kill();
    }

    private void Reveal(float seconds)
    {
        progressBarPanel.Show(seconds);
        chapterPanel.Rising.Show(seconds);
        loadingGraphics.Show(seconds);
    }

    private void ShowPercentage(float value) =>
        progressLabel.Text = string.Create(CultureInfo.InvariantCulture, $"{(int)Math.Round(value * 100f)}%");

    private void OnReady()
    {
        if (_loginService.State is LoginState.Ready) ShowLogin();
    }

    private void ShowLogin() => loginPanel.Show(() => Title = "");

    private void OnLoginAsGuestRequest()
    {
        Title = LOADING_TEXT;
        loginPanel.Hide();
    }

    private void OnLoginWithProviderRequest() => loadingOverlay.Show(AUTHENTICATING_TEXT);

    private void OnLoginAsGuestResponse(bool succeeded)
    {
        if (!succeeded) ShowLogin();
    }

    private void OnLoginWithProviderResponse(bool succeeded)
    {
        loadingOverlay.Hide();
        if (!succeeded) loginPanel.Show();
    }

    private void OnSessionLoad()
    {
        Title = LOADING_TEXT;
        ClearProgress();
        progressBarPanel.Object.SetActive(true);
    }

    private void OnSessionUnload()
    {
        Title = CONNECTING_TEXT;
        progressBarPanel.Object.SetActive(false);
        chapterPanel.Object.SetActive(false);
        ShowInstant();
    }

    private void OnSessionUnloaded()
    {
        if (!_loginService.Reloading && _loginService.State is LoginState.Ready) ShowLogin();
    }
}
