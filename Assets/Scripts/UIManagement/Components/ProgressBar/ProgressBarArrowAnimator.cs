using System;
using System.Numerics;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Components.ProgressBar;

/// <summary>A row of arrows that runs along a bar without end: work is under way.</summary>
public sealed class ProgressBarArrowAnimator : Component
{
    private const float SPACING = 27;

    private Tween? _tween;
    private int _copies;

    [Authored] private bool enabledOnStart;

    /// <summary>They run to the left, which is where an arrow that isn't turned points.</summary>
    [Authored] private bool reversed;

    [Authored] private float moveDuration = 1;
    [Authored(Required = true)] private RectTransform arrowHolder = null!;
    [Authored(Required = true)] private RectTransform arrowTransform = null!;

    public void Enable()
    {
        if (_tween.Running()) return;
        // Layout may have widened the bar since it woke.
        FillHolder();
        arrowHolder.Object.SetActive(true);
        _tween = arrowHolder.MoveLocalXTo(reversed ? -SPACING : SPACING, moveDuration).From(0).Ease(Ease.Linear).Loop().Unscaled();
    }

    public void Disable()
    {
        _tween?.Kill();
        arrowHolder.Object.SetActive(false);
    }

    protected override void Waking() => FillHolder();

    protected override void Starting()
    {
        if (enabledOnStart) Enable();
    }

    protected override void Destroying() => _tween?.Kill();

    private void FillHolder()
    {
        if (reversed) (arrowTransform.AnchoredPosition, arrowTransform.LocalRotation) = (new Vector2(-SPACING, 0), Quaternion.Identity);
        for (var needed = MathF.Ceiling(arrowHolder.Size.X / SPACING) + 1; _copies < needed; _copies++)
        {
            var arrow = Copies.Instantiate(arrowTransform, arrowHolder);
            arrow.AnchoredPosition = new Vector2((reversed ? _copies : _copies + 1) * SPACING, arrowHolder.AnchoredPosition.Y);
            arrow.LocalScale = Vector3.One;
        }
    }
}
