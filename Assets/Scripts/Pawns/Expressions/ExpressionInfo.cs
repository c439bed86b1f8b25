/*
 * Compared by value, which lets PawnExpression check that a loop is still current.
 */
namespace Tarnwick.Pawns.Expressions;

public readonly record struct ExpressionInfo(PawnExpressionClip Clip, bool Loop);
