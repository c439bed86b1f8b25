using System;
using System.Numerics;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens;

/// <summary>Moves the body of a module or a card. The body rests at the origin of its parent, which a layout places.</summary>
public sealed class ShopAnimations : CanvasComponent
{
    private Sequence? _running;
    private Sequence? _arrival;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored] private float jumpHeight = 70;
    [Authored] private float jumpDuration = 0.35f;
    [Authored] private float initialSize = 0.92f;
    [Authored] private float hideTime = 0.25f;
    [Authored] private float slideDuration = 0.25f;
    [Authored] private float slideDistance = 700;

    /// <summary>The seconds that a card stays for its celebration before it leaves.</summary>
    [Authored] private float leaveDelay = 0.3f;

    /// <summary>The seconds that a player needs to see what has slid in.</summary>
    [Authored] private float lookDuration = 0.5f;

    /// <summary>A card has slid in with another offer, and the next click may still mean the one before.</summary>
    public bool Arriving => _arrival.Running();

    public void JumpIn(float delay) => Start().Wait(delay)
        .Append(RectTransform.MoveAnchoredYTo(0, jumpDuration).From(jumpHeight).Ease(Ease.OutBack))
        .Join(Transform.ScaleTo(1, jumpDuration).From(new Vector3(initialSize)).Ease(Ease.OutBack))
        .Join(canvasGroup.FadeTo(1, jumpDuration / 2).From(0));

    public void Pop() => Start().Append(Transform.ScaleTo(1, jumpDuration).From(new Vector3(initialSize)).Ease(Ease.OutBack));

    public void Hide(Action onComplete) => Start().Wait(leaveDelay).Append(Transform.ScaleTo(0, hideTime).Ease(Ease.InBack)).Call(onComplete);

    public void SlideOut(Action onComplete) => Start().Wait(leaveDelay)
        .Append(RectTransform.MoveAnchoredXTo(-slideDistance, slideDuration).Ease(Ease.InBack))
        .Join(canvasGroup.FadeTo(0, slideDuration).Ease(Ease.InCubic))
        .Call(onComplete);

    public void SlideIn() => _arrival = Start()
        .Append(RectTransform.MoveAnchoredXTo(0, slideDuration).From(slideDistance).Ease(Ease.OutBack))
        .Join(canvasGroup.FadeTo(1, slideDuration).From(0))
        .Wait(lookDuration);

    protected override void Disabling() => Rest();

    private Sequence Start()
    {
        Rest();
        _running = new Sequence();
        _running.Unscaled();
        return _running;
    }

    private void Rest()
    {
        _running?.Kill();
        (RectTransform.AnchoredPosition, Transform.LocalScale, canvasGroup.Alpha) = (Vector2.Zero, Vector3.One, 1);
    }
}
