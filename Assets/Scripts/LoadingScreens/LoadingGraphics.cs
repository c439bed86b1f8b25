using System.Numerics;
using Engine;

namespace Tarnwick.LoadingScreens;

/// <summary>Picture, logo and status line of the loading screen.</summary>
public sealed class LoadingGraphics : CanvasComponent
{
    private const float Near = 1.5f;

    [Authored(Required = true)] private Image backgroundImage = null!;
    [Authored(Required = true)] private Image logo = null!;
    [Authored(Required = true)] private Label titleLabel = null!;
    [Authored(Required = true)] private RisingPanel title = null!;

    public Sprite Background
    {
        set => backgroundImage.Sprite = value;
    }

    public string Title
    {
        set => titleLabel.Text = value;
    }

    public Tween ZoomOut(float seconds) =>
        backgroundImage.Transform.ScaleTo(1, seconds).From(new Vector3(Near)).Ease(Ease.InOutSine).Unscaled();

    public void Show(float seconds)
    {
        logo.FadeTo(1, seconds).From(0).Ease(Ease.InOutSine).Unscaled();
        logo.Transform.ScaleTo(1, seconds).From(new Vector3(0.5f)).Ease(Ease.InOutSine).Unscaled();
        title.Show(seconds);
    }

    public void HideInstant()
    {
        Tweens.Kill(logo);
        Tweens.Kill(logo.Transform);
        logo.Color = logo.Color with { A = 0 };
        title.Set(false);
    }
}
