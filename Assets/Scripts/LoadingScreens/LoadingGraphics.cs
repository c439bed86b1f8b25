/*
 * Sets and animates the parts of the loading picture, while its caller decides when each appears.
 * Each change of the logo goes through SetLogo, which ends the running tweens and puts the logo in
 * a plain state; ShowLogo and HideLogo then animate from there.
 */
using System.Numerics;
using Engine;

namespace Tarnwick.LoadingScreens;

/// <summary>Picture, logo and status line of the loading screen.</summary>
public sealed class LoadingGraphics : CanvasComponent
{
    private const float Near = 1.5f;
    private Sprite? _ownBackground;

    [Authored(Required = true)] private Image backgroundImage = null!;
    [Authored(Required = true)] private Image logo = null!;
    [Authored(Required = true)] private Label titleLabel = null!;
    [Authored(Required = true)] private RisingPanel title = null!;
    [Authored] private float logoFadeDuration = 0.4f;

    /// <summary>None brings back the picture that it started with.</summary>
    public Sprite? Background
    {
        set => backgroundImage.Sprite = value ?? _ownBackground;
    }

    public string Title
    {
        set => titleLabel.Text = value;
    }

    public Tween ZoomOut(float seconds) =>
        backgroundImage.Transform.ScaleTo(1, seconds).From(new Vector3(Near)).Ease(Ease.InOutSine).Unscaled();

    public void ShowLogo(float duration)
    {
        SetLogo(true);
        logo.FadeTo(1, duration).From(0).Ease(Ease.InOutSine).Unscaled();
        // This tween works on the transform, so For ties it to the logo; otherwise the kill in
        // SetLogo would miss it.
        logo.Transform.ScaleTo(1, duration).From(new Vector3(0.5f)).Ease(Ease.InOutSine).Unscaled().For(logo);
    }

    public void ShowLogoInstant() => SetLogo(true);

    public void HideLogo()
    {
        // Starts the fade from a full logo, even if ShowLogo was only halfway.
        SetLogo(true);
        logo.FadeTo(0, logoFadeDuration).Ease(Ease.OutQuart).Unscaled().OnComplete(HideLogoInstant);
    }

    public void HideLogoInstant() => SetLogo(false);

    public void ShowTitleLabel(float duration) => title.Show(duration);

    public void ShowTitleLabelInstant() => title.ShowInstant();

    public void HideTitleLabelInstant() => title.HideInstant();

    /// <summary>
    /// Has to run before Background is first set, or null would bring back the wrong picture.
    /// </summary>
    protected override void Waking() => _ownBackground = backgroundImage.Sprite;

    private void SetLogo(bool shown)
    {
        Tweens.Kill(logo);
        logo.Enabled = shown;
        logo.Color = logo.Color with { A = shown ? 1 : 0 };
        logo.Transform.LocalScale = Vector3.One;
    }
}
