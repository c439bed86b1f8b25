using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Pawns.Movement;

/// <summary>
/// Moves the player's pawn as a body: it speeds up along the ground towards where it should go, keeps to the ground over
/// edges and down slopes, rides on what moves below it, and turns towards where it looks.
/// </summary>
public sealed class PlayerPawnMovement : Component, IPawnMovement
{
    // Snapping looks from this far above the feet.
    private const float SNAP_CHECK_OFFSET = 0.5f;
    private readonly HashSet<string> _disableRequests = [];
    private Body _physicsBody = null!;
    private Pawn _pawn = null!;
    private PawnMovementRecord _record = null!;
    private GroundContacts _contacts;
    private GroundConnection _connection;
    private Vector3 _lookDirection;
    private int _stepsSinceGround;

    public event Action? OnMoveStart;

    public event Action? OnMoveStop;

    public bool Moving { get; private set; }

    public Vector3 MoveDirection { get; private set; }

    public Vector3 LookDirection
    {
        get => _lookDirection;
        set
        {
            var level = Level(value);
            if (level != Vector3.Zero) _lookDirection = level;
        }
    }

    private Vector3 Up => -Vector3.Normalize(_record.Gravity);

    public void Construct(Pawn pawn, Body physicsBody)
    {
        _pawn = pawn;
        _physicsBody = physicsBody;
        _record = pawn.Record.MovementRecordDefault;
    }

    /// <summary>The input's x goes to the right of that direction, its y along it.</summary>
    public void SetMoveDirection(Vector2 input, Vector3 forwardDirection, Vector3 rightDirection)
    {
        var moving = input.LengthSquared() >= 1e-10f;
        MoveDirection = moving ? Level(forwardDirection) * input.Y + Level(rightDirection) * input.X : Vector3.Zero;
        if (moving == Moving) return;
        Moving = moving;
        (moving ? OnMoveStart : OnMoveStop).TryInvoke();
    }

    public void Enable(string requestId)
    {
        if (_disableRequests.Remove(requestId) && _disableRequests.Count == 0) Switch(true);
    }

    public void Disable(string requestId)
    {
        if (_disableRequests.Add(requestId) && Enabled) Switch(false);
    }

    /// <summary>In kilogram metres per second.</summary>
    public void AddForce(Vector3 force) => _physicsBody.AddImpulse(force);

    protected override void Starting() => LookDirection = Transform.Forward;

    protected override void ContactBeginning(Contact contact) => _contacts.Add(contact, Up, _record.GroundDotProductMin);

    protected override void ContactStaying(Contact contact) => _contacts.Add(contact, Up, _record.GroundDotProductMin);

    protected override void Stepping()
    {
        var up = Up;
        var velocity = _physicsBody.Velocity;
        _stepsSinceGround++;
        var onGround = _contacts.OnGround || TrySnap(ref velocity, up) || _contacts.TryStandBetweenWalls(up, _record.GroundDotProductMin);
        if (onGround) _stepsSinceGround = 0;
        var normal = onGround ? _contacts.GroundNormal : up;
        var carried = _connection.Follow(_contacts.Connected, _physicsBody, Time.PhysicsStep, out var turn);
        if (!turn.IsIdentity) LookDirection = Vector3.Transform(LookDirection, turn);

        var relative = velocity - carried;
        velocity += Accelerate(relative, normal);
        // Standing on a slope, the pawn is pulled into it, not down along it.
        var gravity = onGround && relative.LengthSquared() < 1 ? normal * Vector3.Dot(_record.Gravity, normal) : _record.Gravity;
        _physicsBody.Velocity = velocity + gravity * Time.PhysicsStep;
        Turn(up);
        _pawn.ShowMovement(Moving, (relative - normal * Vector3.Dot(relative, normal)).Length());
        _contacts = default;
    }

    private static Vector3 Level(Vector3 direction)
    {
        direction.Y = 0;
        return direction.Length() <= 1e-5f ? Vector3.Zero : Vector3.Normalize(direction);
    }

    private static float Approach(float from, float to, float most) => from + Math.Clamp(to - from, -most, most);

    private Vector3 Accelerate(Vector3 relative, Vector3 normal)
    {
        var target = MoveDirection * _pawn.MovementSpeed;
        var most = (Moving ? _record.MoveAcceleration : _record.MoveDeceleration) * Time.PhysicsStep;
        var right = Vector3.Normalize(Vector3.UnitX - normal * normal.X);
        var forward = Vector3.Normalize(Vector3.UnitZ - normal * normal.Z);
        var (x, z) = (Vector3.Dot(relative, right), Vector3.Dot(relative, forward));
        return right * (Approach(x, target.X, most) - x) + forward * (Approach(z, target.Z, most) - z);
    }

    private void Turn(Vector3 up)
    {
        var forward = Transform.Forward;
        var angle = MathF.Atan2(Vector3.Dot(Vector3.Cross(forward, LookDirection), up), Vector3.Dot(forward, LookDirection));
        var spin = _physicsBody.AngularVelocity;
        spin -= spin * MathF.Min(1, _record.TurnDamping * Time.PhysicsStep);
        _physicsBody.AngularVelocity = spin + up * (angle * _record.TurnSpeed * Time.PhysicsStep);
    }

    /// <summary>Keeps the pawn on ground that fell away below it a step ago.</summary>
    private bool TrySnap(ref Vector3 velocity, Vector3 up)
    {
        var speed = velocity.Length();
        if (_stepsSinceGround > 1 || speed > _record.GroundSnapSpeedMax) return false;
        var ray = new Ray(_physicsBody.Position + Vector3.UnitY * SNAP_CHECK_OFFSET, -up);
        if (!Physics.Raycast(ray, out var hit, _record.GroundSnapDistanceMax + SNAP_CHECK_OFFSET, GameLayers.Ground)) return false;
        if (Vector3.Dot(hit.Normal, up) < _record.GroundDotProductMin) return false;
        _contacts.AddGround(hit.Normal, hit.Body);
        var rising = Vector3.Dot(velocity, hit.Normal);
        if (rising > 0) velocity = Vector3.Normalize(velocity - hit.Normal * rising) * speed;
        return true;
    }

    private void Switch(bool enabled)
    {
        Enabled = enabled;
        _physicsBody.Kinematic = !enabled;
        if (!enabled) _pawn.ShowMovement(false, 0);
    }
}
