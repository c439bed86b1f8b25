/*
 * Loops each pawn expression clip on a captioned skin of its own: Show sets up the stage and
 * starts one endless Repeat routine per skin.
 */
using System.Collections;
using Tarnwick.Pawns.Expressions;
using Tarnwick.Pawns.Skin;

namespace Gallery;

public sealed class Expressions : Entry
{
    private const int Columns = 7;

    public override string About => "every expression of pawns, over and over";

    public override (int Width, int Height) Size => (1800, 900);

    public override void Show()
    {
        var expressions = LoadAll<PawnExpressionClip>("Pawns");
        // Rounds up so that a partly filled last row counts too: 15 clips give (15 + 6) / 7 = 3
        // rows.
        var stage = new SkinStage(Columns, rows: (expressions.Count + Columns - 1) / Columns);
        foreach (var expression in expressions)
        {
            var animator = stage.Add("Tarnwick", expression.Name).AnimatorHandler;
            animator.StartRoutine(Repeat(expression, animator));
        }
    }

    private static IEnumerator Repeat(PawnExpressionClip expression, PawnSkinAnimatorHandler animator)
    {
        while (true)
        {
            yield return ExpressionSlot.A.Play(expression, animator);
            yield return ExpressionSlot.B.Play(expression, animator);
        }
    }
}
