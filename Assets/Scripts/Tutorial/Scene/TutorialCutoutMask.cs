/*
 * Hides the mask on waking and shows it on call: Show lets ShowInstant set the mask up first, then
 * runs a tween in unscaled time from fromSize down to the remembered size.
 */
using System.Numerics;
using Engine;

namespace Tarnwick.Tutorial;

/// <summary>A spotlight that closes in from the whole window to its authored size.</summary>
public sealed class TutorialCutoutMask : Component
{
    private Vector2? _size;
    private Tween? _closing;

    [Authored(Required = true)] private RectTransform cutoutMask = null!;
    [Authored] private Vector2 fromSize = new(3500, 3500);
    [Authored] private float cutoutMaskAnimationDuration = 0.5f;
    [Authored] private Ease cutoutMaskAnimationEase = Ease.OutCubic;

    [Callable]
    public void Show()
    {
        ShowInstant();
        _closing = cutoutMask.ResizeTo(_size!.Value, cutoutMaskAnimationDuration).From(fromSize).Ease(cutoutMaskAnimationEase).Unscaled();
    }

    [Callable]
    public void ShowInstant()
    {
        _closing?.Kill();
        // The first show remembers the size set in the scene. Later shows restore it, because a
        // killed tween can leave the mask at some size in between.
        cutoutMask.SizeDelta = _size ??= cutoutMask.SizeDelta;
        cutoutMask.Object.SetActive(true);
    }

    [Callable]
    public void Hide() => cutoutMask.Object.SetActive(false);

    protected override void Waking() => Hide();
}
