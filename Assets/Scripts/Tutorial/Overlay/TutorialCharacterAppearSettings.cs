/*
 * Holds the authored delays, durations and easings by which the dialogue box, its text and the
 * speaker come and go.
 */
using Engine;

namespace Tarnwick.Tutorial;

/// <summary>The timings of the dialogue, in real seconds.</summary>
public sealed class TutorialCharacterAppearSettings : Asset
{
    /// <summary>The box swings in from this many degrees.</summary>
    [Authored] public float TextBoxStartRotation { get; private set; } = 15;

    /// <summary>
    /// Holds back the box and the typing alike, so both start together.
    /// </summary>
    [Authored] public float TextAppearDelay { get; private set; } = 0.125f;
    [Authored] public float TextBoxAppearDuration { get; private set; } = 0.125f;
    /// <summary>
    /// Per letter: the panel multiplies it by the text's length, so 50 letters at 0.04 take 2
    /// seconds.
    /// </summary>
    [Authored] public float TextLetterAppearDuration { get; private set; } = 0.04f;
    [Authored] public float CharacterAppearDelay { get; private set; } = 0.1f;
    [Authored] public float CharacterAppearDuration { get; private set; } = 0.125f;
    /// <summary>
    /// The dialogue box takes this time to shrink away too.
    /// </summary>
    [Authored] public float CharacterDisappearDuration { get; private set; } = 0.125f;
    [Authored] public Ease AppearEase { get; private set; } = Ease.OutBack;
    [Authored] public Ease DisappearEase { get; private set; } = Ease.InBack;
}
