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

/// <summary>
/// The body of everybody in the city, the player's included. It is hurt, healed, dies and comes back; all else is done by
/// the parts that it holds.
/// </summary>
public sealed class Pawn : Component, ITarget
{
    /// <summary>Hides a dead pawn. Its owner takes the request back after <see cref="Respawn"/>.</summary>
    public const string DeathRequest = "Death";

    private readonly RequestSet _deactivationRequests = new();
    private PawnExpressionClip? _deathExpression;
    private bool _dying;

    public event Action<DamageContext>? OnDamageReceived;
    public event Action<HealInfo>? OnHeal;

    /// <summary>With the attacker, if there was one. The pawn has only begun to fall.</summary>
    public event Action<ITarget?>? OnDeath;

    /// <summary>The pawn has fallen and is hidden.</summary>
    public event Action? OnDeathCompleted;

    public event Action? OnRespawn;

    public PawnEntity Entity { get; private set; } = null!;
    public PawnSkinHandler SkinHandler { get; private set; } = null!;
    public PawnCombat Combat { get; private set; } = null!;
    public IPawnMovement Movement { get; private set; } = null!;
    public PawnEquipment Equipment { get; private set; } = null!;

    /// <summary>None for the player.</summary>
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

    /// <summary>Where the pawn is put when it comes back.</summary>
    public Vector3 SpawnPosition { get; set; }

    public Quaternion SpawnRotation { get; set; } = Quaternion.Identity;

    /// <summary>The heading, from 0 to 360 degrees.</summary>
    public float SpawnAngle => Rotations.ToEuler(SpawnRotation).Y;

    public float SpawnDistance => Vector3.Distance(Transform.Position, SpawnPosition);

    /// <summary>Where tools for developers put their marks.</summary>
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

    /// <summary>A dead pawn dies again: ask <see cref="Available"/> first.</summary>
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
        // A fall that went on would hide the living pawn at its end.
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
        // Or it would turn back to where it looked before.
        Movement.LookDirection = Transform.Forward.Flattened();
    }

    public void TeleportToSpawn() => Teleport(SpawnPosition, SpawnRotation);

    /// <summary>The pawn is there again once every id that took it away has given it back.</summary>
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
        // Not from within the expression's end: whoever cut the fall short still works with the pawn then.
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
