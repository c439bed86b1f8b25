/*
 * Puts the page below its place and makes it transparent at each enabling, then lets one sequence
 * bring it back.
 */
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Screens.Settings;

/// <summary>Lets a page rise and fade in whenever it is shown.</summary>
public sealed class SettingsTabOpenAnimation : CanvasComponent
{
    private Sequence? _sequence;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored] private float flyUpDuration = 0.5f;
    [Authored] private float fadeInDuration = 0.3f;
    [Authored] private float flyUpDistance = 120;

    protected override void Enabling()
    {
        // An unfinished run would go on writing the same position and alpha.
        _sequence?.Kill();
        Lower(flyUpDistance);
        canvasGroup.Alpha = 0;
        // With the default values the fade ends after 0.3 seconds and the rise after 0.5.
        _sequence = new Sequence()
            .Append(Tweens.Run(flyUpDistance, 0, flyUpDuration, Lower).Ease(Ease.OutCubic))
            .Join(canvasGroup.FadeTo(1, fadeInDuration))
            .For(this).Unscaled();
    }

    /// <summary>
    /// Counts downwards: 120 gives y = -120.
    /// </summary>
    private void Lower(float distance) => RectTransform.AnchoredPosition = new Vector2(0, -distance);
}
