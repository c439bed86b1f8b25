using System;
using System.Numerics;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds;
using Values = Tarnwick.Pawns.Movement.PawnMovementEntity.PawnMovementValuesEntity;

namespace Tarnwick.Pawns.Movement;

/// <summary>
/// Moves the player's pawn as a body: it speeds up along the ground towards where it should go, keeps to the ground over
/// edges and down slopes, rides on what moves below it, and turns towards where it looks.
/// </summary>
public sealed class PlayerPawnMovement : PawnMovement
{
    // Snapping looks from this far above the feet.
    private const float SNAP_CHECK_OFFSET = 0.5f;
    private const string SurfaceModifiers = "Surface";

    private readonly GroundContacts _contacts = new();
    private Sidestep _sidestep = null!;
    private LayerMask _groundLayers;
    private Values _values = null!;
    private SurfaceRecord? _surface;
    private GroundConnection _connection;
    private Vector3 _lookDirection;
    private int _stepsSinceGround;

    /// <summary>Always level; straight up or down is no direction to look in.</summary>
    public override Vector3 LookDirection
    {
        get => _lookDirection;
        set
        {
            if (value.Flattened() is var level && level != Vector3.Zero) _lookDirection = level;
        }
    }

    /// <summary>That of the ground below, or of the air.</summary>
    public PawnMovementRecord Record => _values.Record;

    public bool GroundContact => _contacts.Ground;
    public bool SteepContact => _contacts.Steep;

    private Vector3 Up => -_values.Gravity.Normalized();

    public void Construct(AssetManager assetManager) => _groundLayers = assetManager.Data.LayerMasks.Ground;

    public void SetMoveDirection(Vector2 input) => SetMoveDirection(input, Vector3.UnitZ, Vector3.UnitX);

    /// <summary>The input's y goes along the first direction, its x along the second. A shorter input walks slower.</summary>
    public void SetMoveDirection(Vector2 input, Vector3 forwardDirection, Vector3 rightDirection)
    {
        var moving = input.LengthSquared() >= 1e-10f;
        MoveDirection = moving ? forwardDirection.Flattened() * input.Y + rightDirection.Flattened() * input.X : Vector3.Zero;
        SetMoving(moving);
    }

    /// <summary>In kilogram metres per second.</summary>
    public void AddForce(Vector3 force) => PhysicsBody.AddImpulse(force);

    public void AddLocalForce(Vector3 force) => AddForce(Transform.ToWorldDirection(force));

    protected override void Switch(bool enabled)
    {
        Enabled = enabled;
        PhysicsBody.Kinematic = !enabled;
        if (!enabled) UpdateSkin(0);
    }

    protected override void Waking()
    {
        base.Waking();
        _values = Pawn.Entity.Movement.Default;
        _sidestep = new Sidestep(PhysicsBody);
        LookDirection = Transform.Forward;
    }

    // What carried the pawn before it was held or hidden is somewhere else by now.
    protected override void Enabling()
    {
        _contacts.Clear();
        _connection = default;
    }

    protected override void ContactBeginning(Contact contact) => ContactStaying(contact);

    protected override void ContactStaying(Contact contact)
    {
        if (Enabled) _contacts.Add(contact, Up, _values.GroundDotProductMin);
    }

    protected override void Stepping()
    {
        var up = Up;
        var velocity = PhysicsBody.Velocity;
        _stepsSinceGround++;
        var onGround = _contacts.Ground || TrySnap(ref velocity, up) || _contacts.TryStandBetweenWalls(up, _values.GroundDotProductMin);
        if (onGround) _stepsSinceGround = 0;
        var normal = onGround ? _contacts.GroundNormal : up;
        var carried = _connection.Follow(_contacts.Connected, PhysicsBody, Time.PhysicsStep, out var turn);
        if (!turn.IsIdentity) LookDirection = Vector3.Transform(LookDirection, turn);
        ChooseValues(onGround);

        var relative = velocity - carried;
        velocity += Accelerate(relative, up, normal);
        // Standing on a slope, the pawn is pulled into it, not down along it.
        var gravity = onGround && velocity.LengthSquared() < 1 ? normal * Vector3.Dot(_values.Gravity, normal) : _values.Gravity;
        PhysicsBody.Velocity = velocity + gravity * Time.PhysicsStep;
        Turn();
        UpdateSkin(relative.OnPlane(normal).Length());
        _contacts.Clear();
    }

    private void ChooseValues(bool onGround)
    {
        var all = Pawn.Entity.Movement;
        _surface = _contacts.ChooseSurface(_surface);
        if (_surface is null || !all.Values.TryGetValue(_surface, out var values)) values = onGround ? all.Default : all.Air;
        if (values == _values) return;
        _values = values;
        Pawn.Traits.Stats.Modifiers.RemoveAll(SurfaceModifiers);
        Pawn.Traits.Stats.Modifiers.Add(SurfaceModifiers, values.Modifiers);
    }

    private Vector3 Accelerate(Vector3 relative, Vector3 up, Vector3 normal)
    {
        var target = _sidestep.Lead(MoveDirection, _contacts.SteepNormal) * ((Pawn.Entity.Traits.MovementSpeed?.Value ?? 0) / PawnTraits.Whole);
        var most = (Moving ? _values.MoveAcceleration : _values.MoveDeceleration) * Time.PhysicsStep;
        return Along(Vector3.UnitX, target.X) + Along(Vector3.UnitZ, target.Z);

        Vector3 Along(Vector3 worldAxis, float speed)
        {
            var axis = worldAxis.OnPlane(up).Normalized().OnPlane(normal).Normalized();
            return axis * Math.Clamp(speed - Vector3.Dot(relative, axis), -most, most);
        }
    }

    private void Turn()
    {
        var (forward, up) = (Vector3.Transform(Vector3.UnitZ, PhysicsBody.Rotation), Vector3.Transform(Vector3.UnitY, PhysicsBody.Rotation));
        var angle = MathF.Atan2(Vector3.Dot(Vector3.Cross(forward, LookDirection), up), Vector3.Dot(forward, LookDirection));
        var spin = PhysicsBody.AngularVelocity * (1 - MathF.Min(1, _values.TurnDamping * Time.PhysicsStep));
        PhysicsBody.AngularVelocity = spin + up * (angle * _values.TurnSpeed * Time.PhysicsStep);
    }

    /// <summary>Keeps the pawn on ground that fell away below it a step ago.</summary>
    private bool TrySnap(ref Vector3 velocity, Vector3 up)
    {
        var speed = velocity.Length();
        if (_stepsSinceGround > 1 || speed > _values.GroundSnapSpeedMax) return false;
        var ray = new Ray(PhysicsBody.Position + Vector3.UnitY * SNAP_CHECK_OFFSET, -up);
        if (!Physics.Raycast(ray, out var hit, _values.GroundSnapDistanceMax + SNAP_CHECK_OFFSET, _groundLayers)) return false;
        if (Vector3.Dot(hit.Normal, up) < _values.GroundDotProductMin) return false;
        _contacts.AddGround(hit.Normal, hit.Body);
        if (Vector3.Dot(velocity, hit.Normal) > 0) velocity = velocity.OnPlane(hit.Normal).Normalized() * speed;
        return true;
    }
}
