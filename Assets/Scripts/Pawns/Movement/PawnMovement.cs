/*
 * Holds the pawn still while anyone asks for it, and reports when it starts or stops moving.
 * Enable and Disable pass request ids to _disableRequests, whose answers decide when the
 * subclass's Switch runs. Stuns use the same path, with their own id as the request. Construct has
 * to come before Waking, which subscribes to the pawn's status effects.
 */
using System;
using System.Numerics;
using Corvane.Traits.StatusEffects;
using Engine;
using Tarnwick.Effects;
using Tarnwick.Utility;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Pawns.Movement;

/// <summary>What all ways to move share: who holds the pawn still, a stun among them, and what its legs show.</summary>
public abstract class PawnMovement : Component, IPawnMovement
{
    private readonly RequestSet _disableRequests = new();

    public event Action? OnMoveStart;
    public event Action? OnMoveStop;

    public bool Moving { get; private set; }
    public Vector3 MoveDirection { get; protected set; }
    public abstract Vector3 LookDirection { get; set; }

    protected Pawn Pawn { get; private set; } = null!;
    protected Body PhysicsBody { get; private set; } = null!;

    public void Construct(Pawn pawn, Body physicsBody) => (Pawn, PhysicsBody) = (pawn, physicsBody);

    public void Enable(string requestId)
    {
        // With two ids holding the pawn, enabling one of them must leave it still.
        if (_disableRequests.Remove(requestId)) Switch(true);
    }

    public void Disable(string requestId)
    {
        if (_disableRequests.Add(requestId)) Switch(false);
    }

    protected abstract void Switch(bool enabled);

    protected void SetMoving(bool moving)
    {
        // The events fire only on a change, and Moving is already updated when their handlers run.
        if (moving == Moving) return;
        Moving = moving;
        (moving ? OnMoveStart : OnMoveStop).TryInvoke();
    }

    /// <summary>In metres per second over the ground.</summary>
    protected void UpdateSkin(float speed)
    {
        if (Pawn.SkinHandler.Skin?.AnimatorHandler is not { } animator) return;
        animator.TargetVelocity = speed;
        // PlayerPawnMovement leaves Moving as it is when switched off, so Enabled is needed here
        // to stop the legs.
        animator.SetBool(AnimatorConstants.Pawn.Keys.Moving, Moving && Enabled);
    }

    /// <summary>
    /// An override has to call this one, or stuns no longer hold the pawn.
    /// </summary>
    protected override void Waking()
    {
        Pawn.Traits.StatusEffects.OnAdded += OnStatusEffectAdded;
        Pawn.Traits.StatusEffects.OnRemoved += OnStatusEffectRemoved;
    }

    protected override void Destroying()
    {
        Pawn.Traits.StatusEffects.OnAdded -= OnStatusEffectAdded;
        Pawn.Traits.StatusEffects.OnRemoved -= OnStatusEffectRemoved;
    }

    private void OnStatusEffectAdded(StatusEffectEventArgs args)
    {
        if (args.Entity is StunEffectEntity stun) Disable(stun.Id);
    }

    private void OnStatusEffectRemoved(StatusEffectEventArgs args)
    {
        // Another stun with the same id may still be active, and then the request has to stay.
        if (args.Entity is StunEffectEntity stun && Pawn.Traits.StatusEffects.Get<StunEffectEntity>(stun.Id) is null) Enable(stun.Id);
    }
}
