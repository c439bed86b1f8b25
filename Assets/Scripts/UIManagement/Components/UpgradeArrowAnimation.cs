/*
 * Repeats a hop of the arrow and a pause until it is stopped or disabled. Enabling calls
 * RestartLoop, which first kills the old loop and puts the arrow back at zero, so two loops never
 * move it together.
 */
using System.Numerics;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Components;

/// <summary>Makes an arrow bob, to mark an available upgrade.</summary>
public sealed class UpgradeArrowAnimation : CanvasComponent
{
    private Sequence? _loop;

    [Authored(Required = true)] private Image arrowIcon = null!;
    [Authored] private float intervalBetweenAnimations = 0.5f;

    /// <summary>The curve gives the arrow's height over seconds.</summary>
    [Authored(Required = true)] private Curve animationCurve = null!;

    public void RestartLoop()
    {
        StopAnimation();
        // The height replaces the whole anchored position: a curve value of 10 puts the arrow at
        // (0, 10).
        var hop = animationCurve.DOCurve(height => arrowIcon.RectTransform.AnchoredPosition = Vector2.UnitY * height)!;
        _loop = new Sequence().Append(hop).Wait(intervalBetweenAnimations).Loop().For(this).Unscaled();
    }

    public void StopAnimation()
    {
        _loop?.Kill();
        arrowIcon.RectTransform.AnchoredPosition = Vector2.Zero;
    }

    protected override void Enabling() => RestartLoop();

    protected override void Disabling() => _loop?.Kill();
}
