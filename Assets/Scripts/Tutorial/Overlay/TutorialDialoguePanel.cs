/*
 * Shows one line of dialogue in a box that grows and turns upright while its letters are revealed.
 * Show starts everything afresh, and FinishTyping completes the text, either when the reveal ends
 * or earlier on demand. All tweens are tied to the panel, so a single kill stops them together
 * before it is shown anew or hidden.
 */
using System.Numerics;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Tutorial;

/// <summary>A dialogue box that swings in and types its text.</summary>
public sealed class TutorialDialoguePanel : CanvasComponent
{
    /// <summary>
    /// Kept after it has ended, so Typing asks whether it runs and not whether it exists.
    /// </summary>
    private Tween? _typing;

    [Authored(Required = true)] private Label title = null!;

    [Authored] public PositionOnScreen PositionOnScreen { get; private set; }

    /// <summary>Letters that aren't typed yet already take their space, so the box doesn't grow.</summary>
    [Authored(Required = true)] public Label DialogueText { get; private set; } = null!;

    /// <summary>It shows when the text is complete.</summary>
    [Authored(Required = true)] public SceneObject TapLabel { get; private set; } = null!;

    public bool Typing => _typing.Running();

    public void Show(TutorialCharacterConfig line, TutorialCharacterAppearSettings settings)
    {
        // Stops the tweens of the previous line, which would otherwise go on changing the scale,
        // tilt and letter count set below.
        HideInstant();
        Object.SetActive(true);
        (title.Text, DialogueText.Text, DialogueText.MaxVisibleCharacters) = (line.Title, line.Text, 0);
        TapLabel.SetActive(false);
        (Transform.LocalScale, Transform.LocalEuler) = (Vector3.Zero, Tilt(settings));
        Transform.ScaleTo(1, settings.TextBoxAppearDuration).Delay(settings.TextAppearDelay).Unscaled().For(this);
        Transform.RotateTo(Vector3.Zero, settings.TextBoxAppearDuration).Ease(settings.AppearEase).Delay(settings.TextAppearDelay).Unscaled().For(this);
        // The duration grows with the text, so each line is typed at the same pace: 25 letters at
        // 0.04 take 1 second.
        _typing = DialogueText.RevealTo(line.Text.Length, settings.TextLetterAppearDuration * line.Text.Length)
            .Ease(Ease.Linear).Delay(settings.TextAppearDelay).Unscaled().For(this).OnComplete(FinishTyping);
    }

    public void FinishTyping()
    {
        // A reveal that still ran would set the letter count back below the full length.
        _typing?.Kill();
        DialogueText.MaxVisibleCharacters = DialogueText.Text.Length;
        TapLabel.SetActive(true);
    }

    public void Hide(TutorialCharacterAppearSettings settings)
    {
        // Ends the typing too, so a half-typed text stays as it is while the box shrinks. The
        // object remains active at scale zero until HideInstant or Show.
        Tweens.Kill(this);
        Transform.ScaleTo(0, settings.CharacterDisappearDuration).Unscaled().For(this);
        Transform.RotateTo(Tilt(settings), settings.CharacterDisappearDuration).Unscaled().For(this);
    }

    public void HideInstant()
    {
        Tweens.Kill(this);
        Object.SetActive(false);
    }

    /// <summary>
    /// With 15 degrees, the left bottom panel tilts by 15 and any other by -15, so the two sides
    /// mirror each other.
    /// </summary>
    private Vector3 Tilt(TutorialCharacterAppearSettings settings) =>
        Vector3.UnitZ * settings.TextBoxStartRotation * (PositionOnScreen is PositionOnScreen.LeftBottom ? 1 : -1);
}
