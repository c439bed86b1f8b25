/*
 * Runs one expression at a time as a routine on the animator of Skin, which the owner supplies.
 * Play replaces a running routine, and Express alternates between two slots before it reports
 * completion. Stop ends the routine and sets the animator's expression parameter to 0.
 */
using System;
using System.Collections;
using Corvane.Utility;
using Engine;
using Tarnwick.Pawns.Expressions;
using Tarnwick.Pawns.Skin;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Components;

/// <summary>Plays expressions on the character in a preview.</summary>
public sealed class UICharacterExpression : Component
{
    private ExpressionSlot? _lastSlot;
    private Routine? _playing;

    public PawnSkin? Skin { get; set; }

    /// <param name="onComplete">It does not run when the expression is stopped or replaced.</param>
    public void Play(PawnExpressionClip expressionClip, Action? onComplete = null)
    {
        this.StopRoutine(ref _playing);
        _playing = StartRoutine(Express(expressionClip, onComplete));
    }

    public void Stop()
    {
        this.StopRoutine(ref _playing);
        Skin?.AnimatorHandler.SetInteger(AnimatorConstants.Pawn.Keys.ExpressionType, 0);
    }

    private IEnumerator Express(PawnExpressionClip clip, Action? onComplete)
    {
        // Without a skin nothing plays, and the callback runs without a wait.
        if (Skin is not null)
        {
            // The first play takes slot A, because null is not A; the next ones take B, A and so
            // on.
            _lastSlot = _lastSlot == ExpressionSlot.A ? ExpressionSlot.B : ExpressionSlot.A;
            yield return _lastSlot.Play(clip, Skin.AnimatorHandler);
        }
        onComplete.TryInvoke();
    }
}
