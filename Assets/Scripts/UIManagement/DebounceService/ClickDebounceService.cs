using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.DebounceService;

public sealed class ClickDebounceService : IClickDebounceService
{
    /// <summary>Few people take longer for a double click, and few press so quickly if they mean to buy one thing after the other.</summary>
    private const double DoubleClickSeconds = 0.3;

    private double _lastClickTime = double.NegativeInfinity;
    private Vector2 _lastPixel;

    public bool Clickable => Time.RealNow - _lastClickTime >= DebounceDuration;

    public float DebounceDuration => 0.111f;

    public bool IsSecondPress(Rect button) => Time.RealNow - _lastClickTime < DoubleClickSeconds && button.Contains(_lastPixel);

    public void Register(Vector2 pixel) => (_lastClickTime, _lastPixel) = (Time.RealNow, pixel);
}
