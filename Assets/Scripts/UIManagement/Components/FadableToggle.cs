/*
 * Pairs a toggle with a canvas group, whose alpha fades what is under it together.
 */
using Engine;

namespace Tarnwick.UIManagement.Components;

public sealed class FadableToggle : CanvasComponent
{
    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;

    [Authored(Required = true)] public Toggle Toggle { get; private set; } = null!;

    public void Fade(float value) => canvasGroup.Alpha = value;
}
