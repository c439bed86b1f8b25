using System;
using System.Globalization;
using Engine;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.LoadingScreens;

/// <summary>
/// Covers the window while the game connects, signs in and loads. It is there for the whole run; what the player does
/// on it is the affair of <see cref="SignInView"/>.
/// </summary>
public sealed class LoadingScreen : CanvasComponent
{
    public const string CONNECTING_TEXT = "Connecting...";
    public const string LOADING_TEXT = "Loading...";
    private GroupFade? _fade;
    private Tween? _zoom;
    private Tween? _fill;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored(Required = true)] private LoadingGraphics loadingGraphics = null!;
    [Authored(Required = true)] private ChapterPanel chapterPanel = null!;
    [Authored(Required = true)] private ProgressBarPanel progressBarPanel = null!;
    [Authored(Required = true)] private ProgressBar progressBar = null!;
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

    public string Version
    {
        set => versionLabel.Text = value;
    }

    private GroupFade Fade => _fade ??= new GroupFade(canvasGroup);

    public void Show()
    {
        Visible = true;
        Fade.ShowAnew(fadeInDuration, Ease.OutQuart, () => OnShown.TryInvoke());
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
        loadingGraphics.HideLogoInstant();
        loadingGraphics.HideTitleLabelInstant();
        chapterPanel.HideInstant();
        progressBarPanel.HideInstant();
        Fade.ShowAnew(fadeInDuration, Ease.OutQuart);
        _zoom?.Kill();
        _zoom = loadingGraphics.ZoomOut(zoomOutDuration).OnComplete(() => OnShown.TryInvoke());
        Tweens.Kill(this);
        Tweens.Later(zoomOutDuration * 0.333f, () => Reveal(zoomOutDuration * 0.666f)).Unscaled().For(this);
    }

    public void Hide()
    {
        Visible = false;
        Fade.HideAnew(fadeOutDuration, Ease.OutQuart);
        OnHide.TryInvoke();
    }

    /// <summary>From 0 to 1. The callback runs when the bar has got there.</summary>
    public void SetProgress(float value, Action? onUpdated = null)
    {
        _fill?.Kill();
        _fill = Tweens.Run(progressBar.FillImage.FillAmount, value, fillDuration, Fill).Ease(Ease.OutCubic).Unscaled().OnComplete(() => onUpdated.TryInvoke());
    }

    public void SetProgressInstant(float value)
    {
        _fill?.Kill();
        Fill(value);
    }

    public void ClearProgress() => SetProgressInstant(0);

    public void SetBackground(Sprite sprite) => loadingGraphics.Background = sprite;

    public void SetChapterLabels(int index, string title)
    {
        chapterPanel.Object.SetActive(true);
        chapterPanel.Set(index, title);
        // Nothing else reveals the first chapter of a session.
        if (!_zoom.Running()) chapterPanel.ShowInstant();
    }

    public void DisableChapterLabels() => chapterPanel.Object.SetActive(false);

    /// <summary>As before any session: its own picture, no bar, no chapter, and nobody waits for the bar.</summary>
    internal void ShowConnecting()
    {
        Title = CONNECTING_TEXT;
        Tweens.Kill(this);
        ClearProgress();
        progressBar.HideInstant();
        chapterPanel.HideInstant();
        loadingGraphics.Background = null;
        loadingGraphics.ShowLogoInstant();
        loadingGraphics.ShowTitleLabelInstant();
        progressBarPanel.ShowInstant();
    }

    internal void ShowLoading()
    {
        Title = LOADING_TEXT;
        ClearProgress();
        progressBar.Show();
    }

    private void Reveal(float seconds)
    {
        progressBar.ShowInstant();
        chapterPanel.Show(seconds);
        loadingGraphics.ShowLogo(seconds);
        loadingGraphics.ShowTitleLabel(seconds);
        progressBarPanel.Show(seconds);
    }

    /// <summary>The number follows the bar, or it would stand over an empty one while a frame takes long.</summary>
    private void Fill(float value)
    {
        progressBar.FillImage.FillAmount = value;
        progressBar.Title!.Text = string.Create(CultureInfo.InvariantCulture, $"{(int)Math.Round(value * 100f)}%");
    }
}
