using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.UIManagement.DebounceService;

public sealed class ClickDebounceService : IClickDebounceService
{
    /// <summary>Few people take longer for a double click. Whoever buys one thing after the other hardly notices that a press in between is lost.</summary>
    public const double DoubleClickSeconds = 0.4;

    /// <summary>
    /// So long a press may still be meant for the button that was there before, until the player has seen the new one. It counts where a wrong
    /// press would cost something.
    /// </summary>
    public const double SurpriseSeconds = 0.8;

    private double _lastClickTime = double.NegativeInfinity;
    private Vector2 _lastPixel;
    private Button? _lastButton;

    public bool Clickable => Time.RealNow - _lastClickTime >= DebounceDuration;

    public float DebounceDuration => 0.111f;

    public bool IsSecondPress(Button button)
    {
        // The ways back of two pages often lie at the same place, and whoever presses Escape twice means both.
        var meant = button == _lastButton || (button.Key is ButtonKey.Back && _lastButton?.Key is ButtonKey.Back);
        var wait = (meant, button.IgnoresDoubleClicks) switch
        {
            (true, false) => 0,
            (false, true) => SurpriseSeconds,
            _ => DoubleClickSeconds,
        };
        return Time.RealNow - _lastClickTime < wait && button.RectTransform.GetScreenRect().Contains(_lastPixel);
    }

    public void Register(Button button, Vector2 pixel) => (_lastClickTime, _lastButton, _lastPixel) = (Time.RealNow, button, pixel);
}
