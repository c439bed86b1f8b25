using System;
using Engine;
using Tarnwick.Interactions;
using Tarnwick.Pawns;

namespace Tarnwick.Utility.Triggers;

[Flags]
public enum DeathTriggerOptions
{
    None = 0,

    /// <summary>The pawn vanishes at once, without its death animation.</summary>
    DisableSceneObject = 1,
}

/// <summary>A zone that kills every pawn that enters it.</summary>
public sealed class DeathTrigger : Interaction
{
    [Authored] private DeathTriggerOptions options;

    public override void InteractorEnter(IInteractor interactor)
    {
        base.InteractorEnter(interactor);
        if (interactor is not PawnInteractor { Pawn: { Alive: true } pawn }) return;
        pawn.Kill();
        // A respawn withdraws this request, so the pawn can come back.
        if (options.HasFlag(DeathTriggerOptions.DisableSceneObject)) pawn.DeactivateSceneObject(Pawn.DeathRequest);
    }
}
