using System.Numerics;

namespace Engine;

/// <summary>Lights up what a click of the mouse would press, and shows the hand there.</summary>
internal static class HoverLight
{
    /// <summary>Views also change under a mouse that rests.</summary>
    private const double SecondsBetweenLooks = 0.1;

    private static RectTransform? _lit;
    private static double _nextLook;

    public static void Begin() => (_lit, _nextLook) = (null, 0);

    public static void Run()
    {
        if (!Input.TouchMoved(0) && Time.RealNow < _nextLook) return;
        _nextLook = Time.RealNow + SecondsBetweenLooks;
        var target = ClickTargets.At(Input.MousePosition);
        Window.ShowHand(target is not null);
        // What closes wherever one clicks would light the whole window.
        Light(target is not null && target.GetScreenRect().Size is var size && Vector2.Min(size, Window.Size * 0.9f) == size ? target : null);
    }

    private static void Light(RectTransform? target)
    {
        if (_lit == target) return;
        Set(_lit, false);
        Set(_lit = target, true);
    }

    private static void Set(RectTransform? target, bool lit)
    {
        if (!target.IsAlive()) return;
        target.Lit = lit;
        target.Redraw();
    }
}
