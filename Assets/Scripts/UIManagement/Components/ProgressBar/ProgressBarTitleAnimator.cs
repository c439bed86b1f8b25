/*
 * Moves a holder down and up in an endless sequence, with the upper title parked one holder height
 * above the main one. Enable starts the loop, and Disable stops it and restores the resting
 * position.
 */
using System.Numerics;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Components.ProgressBar;

/// <summary>Lets two titles take turns on one bar: the upper one slides in over the main one, and out again.</summary>
public sealed class ProgressBarTitleAnimator : Component
{
    private Sequence? _sequence;

    [Authored] private bool enabledOnStart;
    [Authored] private float moveDuration = 0.35f;
    [Authored] private float mainLabelIdleTime = 3;
    [Authored] private float upperLabelIdleTime = 1.5f;
    [Authored] private Curve? moveCurve;
    [Authored(Required = true)] private RectTransform titleHolder = null!;

    [Authored(Required = true)] public Label UpperTitle { get; set; } = null!;

    public void Enable()
    {
        if (_sequence.Running()) return;
        PlaceUpperTitle();
        UpperTitle.Object.SetActive(true);
        // With the default times one round takes 3 + 0.35 + 1.5 + 0.35 = 5.2 seconds.
        _sequence = new Sequence()
            .Wait(mainLabelIdleTime).Append(titleHolder.MoveLocalYTo(-titleHolder.Size.Y, moveDuration).From(0).Ease(moveCurve))
            .Wait(upperLabelIdleTime).Append(titleHolder.MoveLocalYTo(0, moveDuration).Ease(moveCurve))
            .Loop().Unscaled();
    }

    public void Disable()
    {
        _sequence?.Kill();
        UpperTitle.Object.SetActive(false);
        // The loop may be stopped halfway, so the holder is put back by hand.
        titleHolder.LocalPosition = Vector3.Zero;
    }

    protected override void Waking() => PlaceUpperTitle();

    protected override void Starting()
    {
        if (enabledOnStart) Enable();
    }

    protected override void Destroying() => _sequence?.Kill();

    /// <summary>
    /// In a holder 30 high the title sits at 30, and the holder's move to -30 brings it to 0.
    /// Enable repeats this, since the height or the title may have changed since waking.
    /// </summary>
    private void PlaceUpperTitle() =>
        UpperTitle.RectTransform.AnchoredPosition = UpperTitle.RectTransform.AnchoredPosition with { Y = titleHolder.Size.Y };
}
