using Engine;

namespace Tarnwick.UIManagement.DebounceService;

public sealed class ClickDebounceService : IClickDebounceService
{
    private double _lastClickTime = double.NegativeInfinity;

    public bool Clickable => Time.RealNow - _lastClickTime >= DebounceDuration;

    public float DebounceDuration => 0.111f;

    public void Register() => _lastClickTime = Time.RealNow;
}
