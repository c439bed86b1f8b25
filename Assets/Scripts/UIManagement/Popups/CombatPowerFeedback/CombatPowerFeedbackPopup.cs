/*
 * Plays one short flight and then closes itself. Open first takes over the change of any such
 * popup still active on the screen, then builds a sequence whose completion calls OnClickClose.
 * Fly adds the movement for a gain or a loss to that sequence. The look, the direction and the
 * arrow all follow the sign of the summed change.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.CombatPowerFeedback;

/// <param name="CombatPowerValue">The change of power, which is negative for a loss.</param>
public sealed record CombatPowerFeedbackPopupContext(int CombatPowerValue) : IPopupContext;

/// <summary>A banner that flies through the screen with a change of combat power: upwards for a gain, downwards for a loss.</summary>
public sealed class CombatPowerFeedbackPopup : UIPopup
{
    private int _change;
    private Sequence? _flight;

    [Authored(Required = true)] private RectTransform combatPowerPanel = null!;
    [Authored(Required = true)] private CanvasGroup combatPowerCanvasGroup = null!;
    [Authored(Required = true)] private Label cpValueLabel = null!;
    [Authored(Required = true)] private Image glowUI = null!;
    [Authored] private Image[] graffitiLines = [];
    [Authored] private Look positive;
    [Authored] private Look negative;

    [Authored] private float delay = 0.2f;
    [Authored] private float animationsDuration = 0.2f;
    [Authored] private float fadeDuration = 0.1f;
    [Authored] private float intervalDuration = 0.5f;
    [Authored] private float clampedPanelPosition = 250;
    [Authored] private Ease animationEase = Ease.OutBack;

    /// <summary>Shows a change over a screen. It is added to a change that is still showing there.</summary>
    public static void Show(UIScreen screen, int change) =>
        screen.Popups.Open<CombatPowerFeedbackPopup>(new OpenRequest { Context = new CombatPowerFeedbackPopupContext(change), SkipQueue = true });

    public void Construct(CombatPowerFeedbackPopupContext context) => _change = context.CombatPowerValue;

    protected override void Open()
    {
        base.Open();
        // An earlier +50 and a new -80 make one banner of -30. ToList takes a copy first, because
        // closing a popup can change the active list during the loop.
        foreach (var earlier in Screen.Popups.Active.OfType<CombatPowerFeedbackPopup>().Where(popup => popup != this).ToList())
        {
            _change += earlier._change;
            Screen.Popups.Close(earlier, animate: true);
        }
        // The panel stays invisible through the delay until Fly fades it in.
        combatPowerCanvasGroup.Alpha = 0;
        _flight = new Sequence().Wait(delay).Unscaled().For(this).OnComplete(OnClickClose);
        // If the changes cancel out to 0, nothing is shown, and the sequence only waits out the
        // delay before it closes the popup.
        if (_change != 0) Fly(_flight, _change > 0 ? positive : negative, Math.Sign(_change) * clampedPanelPosition);
    }

    protected override void Close()
    {
        base.Close();
        // A popup closed early must stop its sequence, or the completion would close it a second
        // time.
        _flight?.Kill();
    }

    /// <summary>
    /// The panel enters from -exit, rests at 0 and leaves at exit. With 250, a gain runs from -250
    /// up to 250, and a loss runs from 250 down to -250.
    /// </summary>
    private void Fly(Sequence flight, Look look, float exit)
    {
        foreach (var line in graffitiLines) line.Color = look.GraffitiColor;
        (glowUI.Color, cpValueLabel.Color) = (look.GlowColor, look.TextColor);
        // The number is written without its sign, so the arrow tells the direction. A loss turns
        // the same icon by 180 degrees.
        var arrow = (_change > 0 ? "" : "<rotate=\"180\">") + "Icon_4".ToSpriteTag(arguments: "tint");
        cpValueLabel.Text = $"{"Icon_13".ToSpriteTag()} {Math.Abs(_change)}<size=80%><voffset=0.03em>{arrow}";
        combatPowerPanel.AnchoredPosition = new Vector2(0, -exit);
        // These steps follow the delay already in the sequence, and each fade runs alongside its
        // move. With the default values the whole takes 0.2 + 0.2 + 0.5 + 0.2 = 1.1 seconds.
        flight.Call(look.FeedbackFx.Play)
            .Append(combatPowerPanel.MoveAnchoredYTo(0, animationsDuration).Ease(animationEase)).Join(combatPowerCanvasGroup.FadeTo(1, fadeDuration))
            .Wait(intervalDuration)
            .Append(combatPowerPanel.MoveAnchoredYTo(exit, animationsDuration).Ease(animationEase)).Join(combatPowerCanvasGroup.FadeTo(0, fadeDuration));
    }

    [Authored]
    private struct Look
    {
        public Color GraffitiColor { get; set; }
        public Color GlowColor { get; set; }
        public Color TextColor { get; set; }
        public ParticleSystem FeedbackFx { get; set; }
    }
}
