using System.Collections;
using Corvane.Utility;
using Tarnwick.Pawns.Skin;
using static Tarnwick.Utility.Constants.AnimatorConstants.Pawn;

namespace Tarnwick.Pawns.Expressions;

/// <summary>One of the animator's states for expressions, into which any clip can be put.</summary>
public sealed record ExpressionSlot(int Type, string State, string Override)
{
    /// <summary>A and B take turns, so that an expression starts anew even when it follows another at once.</summary>
    public static readonly ExpressionSlot A = new(1, States.EXPRESSION_A, Overrides.EXPRESSION_A);

    public static readonly ExpressionSlot B = new(2, States.EXPRESSION_B, Overrides.EXPRESSION_B);

    /// <summary>Starts without blending.</summary>
    public static readonly ExpressionSlot C = new(3, "ExpressionC", "PawnExpressionC");

    /// <summary>Ends after one pass, and leaves the animator in the state.</summary>
    public IEnumerator Play(PawnExpressionClip expression, PawnSkinAnimatorHandler animator)
    {
        animator.SetFloat(Keys.ExpressionSpeed, expression.Speed);
        animator.Overrides[Override] = expression.Clips.Random();
        animator.SetInteger(Keys.ExpressionType, Type);
        return animator.WaitForState(State, Layers.EXPRESSION);
    }
}
