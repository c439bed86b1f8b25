using System;
using System.Linq;
using System.Numerics;
using Corvane.Traits;
using Corvane.Utility;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Effects;
using Tarnwick.Pawns.Combat;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Pawns.Expressions;
using Tarnwick.Pawns.Health;
using Tarnwick.Pawns.Movement;
using Tarnwick.Pawns.Skin;
using Tarnwick.UIManagement.Components;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Pawns;

/// <summary>A character in the city, either the player or an NPC. This class handles damage, healing, death and respawning; its parts do the rest.</summary>
public sealed class Pawn : Component, ITarget
{
    /// <summary>The request id that hides a dead pawn. The owner withdraws it after <see cref="Respawn"/>.</summary>
    public const string DeathRequest = "Death";

    private readonly RequestSet _deactivationRequests = new();
    private PawnExpressionClip? _deathExpression;
    private bool _dying;

    public event Action<DamageContext>? OnDamageReceived;
    public event Action<HealInfo>? OnHeal;

    /// <summary>Raised when the death animation starts. The argument is the attacker, or null.</summary>
    public event Action<ITarget?>? OnDeath;

    /// <summary>Raised when the death animation has finished and the pawn is hidden.</summary>
    public event Action? OnDeathCompleted;

    public event Action? OnRespawn;

    public PawnEntity Entity { get; private set; } = null!;
    public PawnSkinHandler SkinHandler { get; private set; } = null!;
    public PawnCombat Combat { get; private set; } = null!;
    public IPawnMovement Movement { get; private set; } = null!;
    public PawnEquipment Equipment { get; private set; } = null!;

    /// <summary>Null for the player.</summary>
    public NavigationAgent? NavigationAgent { get; private set; }

    public PawnInteractor Interactor { get; private set; } = null!;
    public PawnExpression Expressions { get; private set; } = null!;
    public PawnEffects Effects { get; private set; } = null!;
    public PawnHealthEvents HealthEvents { get; private set; } = null!;
    public Body PhysicsBody { get; private set; } = null!;
    public CapsuleCollider Collider { get; private set; } = null!;
    public HealthBar HealthBar { get; private set; } = null!;

    public TraitsHandler Traits => Entity.Traits.Handler;
    public bool Alive => Entity.Traits.Hp.Value > 0;
    public bool Available => Alive;
    public IEquipmentEntity? RequiredEquipment => null;

    /// <summary>The position at which the pawn respawns.</summary>
    public Vector3 SpawnPosition { get; set; }

    public Quaternion SpawnRotation { get; set; } = Quaternion.Identity;

    /// <summary>The heading, from 0 to 360 degrees.</summary>
    public float SpawnAngle => Rotations.ToEuler(SpawnRotation).Y;

    public float SpawnDistance => Vector3.Distance(Transform.Position, SpawnPosition);

    /// <summary>The position at which developer tools draw their markers.</summary>
    public Vector3 GizmosPosition => Transform.Position + Transform.Up * 2;

    public void Construct(
        PawnEntity entity, PawnSkinHandler skinHandler, PawnCombat combat, IPawnMovement movement, PawnEquipment equipment,
        NavigationAgent? navigationAgent, PawnInteractor interactor, PawnExpression expression, Body physicsBody,
        CapsuleCollider capsuleCollider, HealthBar healthBar, PawnEffects pawnEffects, PawnHealthEvents healthEvents)
    {
        (Entity, SkinHandler, Combat, Movement, Equipment) = (entity, skinHandler, combat, movement, equipment);
        (NavigationAgent, Interactor, Expressions, PhysicsBody) = (navigationAgent, interactor, expression, physicsBody);
        (Collider, HealthBar, Effects, HealthEvents) = (capsuleCollider, healthBar, pawnEffects, healthEvents);
    }

    /// <summary>Check <see cref="Available"/> first: damaging a dead pawn kills it again.</summary>
    public void Damage(DamageContext context) => Damage(context, Entity.Traits.Hp.Value - context.Damage);

    public void Kill() => Damage(new DamageContext(null, (int)Entity.Traits.Hp.Value), Entity.Traits.Hp.Min);

    public void Heal(HealInfo info)
    {
        HealthBar.Show();
        Entity.Traits.Hp.Value += info.Amount;
        OnHeal.TryInvoke(info);
    }

    public void Respawn()
    {
        // If the death animation kept running, its end would hide the living pawn.
        if (_dying) Expressions.Stop();
        _dying = false;
        Collider.Enabled = true;
        Entity.Traits.ResetAttributes();
        TeleportToSpawn();
        OnRespawn.TryInvoke();
    }

    public void Teleport(Vector3 position, Quaternion rotation)
    {
        if (!PhysicsBody.Kinematic) PhysicsBody.Velocity = PhysicsBody.AngularVelocity = Vector3.Zero;
        PhysicsBody.Position = position;
        PhysicsBody.Rotation = rotation;
        // Otherwise the pawn would turn back to its previous direction.
        Movement.LookDirection = Transform.Forward.Flattened();
    }

    public void TeleportToSpawn() => Teleport(SpawnPosition, SpawnRotation);

    /// <summary>Withdraws one request to hide the pawn. It reappears when all requests are withdrawn.</summary>
    public void ActivateSceneObject(string requestId)
    {
        if (_deactivationRequests.Remove(requestId)) Object.SetActive(true);
    }

    public void DeactivateSceneObject(string requestId)
    {
        if (_deactivationRequests.Add(requestId)) Object.SetActive(false);
    }

    protected override void Updating()
    {
        // This is checked here and not in the expression's callback, because the code that interrupted the animation is still using the pawn
        // then.
        if (_dying && !Expressions.Playing(_deathExpression)) DeathComplete();
        Traits.OnUpdate(Time.Delta);
    }

    protected override void Disabling() => DeathComplete();

    private void Damage(DamageContext context, float hpLeft)
    {
        Entity.Traits.Hp.Value = hpLeft;
        OnDamageReceived.TryInvoke(context);
        if (!Alive) Death(context.Attacker);
        else if (context.Attacker is Pawn attacker && context.Effects?.OfType<StunEffectRecord>().FirstOrDefault() is { } stun) Stun(stun, attacker);
    }

    private void Stun(StunEffectRecord stun, Pawn attacker)
    {
        Traits.StatusEffects.Add(stun);
        if (Movement is not NpcPawnMovement movement || stun.KnockbackForce.LengthSquared() < 1e-10f) return;
        var towardsAttacker = Rotations.Look((attacker.Transform.Position - Transform.Position).Normalized());
        movement.AddForce(Vector3.Transform(stun.KnockbackForce, towardsAttacker), stun.Duration);
    }

    private void Death(ITarget? source)
    {
        _dying = true;
        Collider.Enabled = false;
        Traits.StatusEffects.RemoveAll();
        HealthBar.Hide();
        _deathExpression = ActiveAndEnabled ? Expressions.DeathExpressions.Random() : null;
        if (_deathExpression is not null) Expressions.Play(_deathExpression, DeathComplete);
        OnDeath.TryInvoke(source);
        if (!Expressions.Playing(_deathExpression)) DeathComplete();
    }

    private void DeathComplete()
    {
        if (!_dying) return;
        _dying = false;
        DeactivateSceneObject(DeathRequest);
        OnDeathCompleted.TryInvoke();
    }
}
