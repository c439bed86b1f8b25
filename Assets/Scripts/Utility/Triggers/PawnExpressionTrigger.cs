using System;
using Engine;
using Tarnwick.Interactions;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Expressions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Utility.Triggers;

/// <summary>Lets the pawn that a zone's event names act out an expression.</summary>
public sealed class PawnExpressionTrigger : Component
{
    [Authored(Required = true)] private PawnExpressionClip clip = null!;

    [Authored] public AuthoredEvent OnStart { get; private set; } = new();
    [Authored] public AuthoredEvent OnCompleted { get; private set; } = new();

    [Callable]
    public void Play(IInteractor interactor) => Play(interactor, null);

    /// <summary>The callback is never called when the pawn walks off before the end. A second call before the end changes nothing.</summary>
    public void Play(IInteractor interactor, Action? onComplete)
    {
        if (interactor is not PawnInteractor { Pawn: var pawn } || pawn.Expressions.CurrentExpression == new ExpressionInfo(clip, Loop: false)) return;
        OnStart.Invoke();
        pawn.Expressions.Play(clip, () =>
        {
            onComplete.TryInvoke();
            OnCompleted.Invoke();
        });
    }
}
