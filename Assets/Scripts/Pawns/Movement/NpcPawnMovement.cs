/*
 * Steers a pawn with a navigation agent, and hands it to physics while it is thrown. Setting
 * TargetPoint or TargetPosition goes through Retarget, and each update Approach renews the path if
 * needed, Turn rotates the pawn, and the resulting velocity feeds the skin and the move events.
 * AddForce turns the agent off and makes the body dynamic until _physicsEndTime passes or the pawn
 * dies. Agent and body take turns: the agent leads while the body is kinematic.
 */
using System;
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Pawns.Movement;

/// <summary>Leads a pawn to a target along the paths of its agent. Only while it is thrown does it move as a body.</summary>
public sealed class NpcPawnMovement : PawnMovement
{
    // Within this many metres of its target a pawn gives way ever less.
    private const float PRIORITY_RANGE = 10;
    private const int WeakestPriority = 99;
    private const float SampleReach = 1.5f;

    private NavigationAgent _agent = null!;
    private Transform? _targetPoint;
    private Vector3? _targetPosition;
    private Vector3 _previousTargetPosition;
    /// <summary>
    /// Null while no timed throw runs. A throw without a duration leaves it null too, so neither
    /// Updating nor EndPhysics ends that one.
    /// </summary>
    private double? _physicsEndTime;

    /// <summary>In degrees per second: slowly before a near corner, fast before a far one.</summary>
    [Authored] private FloatRange rotationSpeedRange = new(200, 500);

    /// <summary>The distances, in metres, that count as near and far.</summary>
    [Authored] private FloatRange rotationDistanceRange = new(1, 3);

    public override Vector3 LookDirection { get; set; } = Vector3.UnitZ;

    public NavigationPath Path { get; } = new();

    /// <summary>Something to follow, in place of a position.</summary>
    public Transform? TargetPoint
    {
        get => _targetPoint;
        set
        {
            if (value != _targetPoint) Retarget(value, null);
        }
    }

    /// <summary>Where the pawn goes; none lets it stand.</summary>
    public Vector3? TargetPosition
    {
        // When a followed point is no longer alive, the stored position counts, and Retarget set
        // that to null when it took the point. The pawn then has no target.
        get => _targetPoint.IsAlive() ? _targetPoint.Position : _targetPosition;
        set
        {
            var unchanged = TargetPosition is { } old && value is { } next ? Same(old, next) : TargetPosition == value;
            if (!unchanged) Retarget(null, value);
        }
    }

    private bool OnMesh => _agent is { Enabled: true, OnMesh: true };

    public void Construct(NavigationAgent navigationAgent) => _agent = navigationAgent;

    /// <summary>Throws the pawn, in kilogram metres per second. It walks again after the duration; after none, never.</summary>
    public void AddForce(Vector3 force, float physicsDuration)
    {
        _agent.Enabled = false;
        SetPhysical(true);
        _physicsEndTime = physicsDuration > 0 ? Time.Now + physicsDuration : null;
        PhysicsBody.AddImpulse(force);
    }

    public void AddLocalForce(Vector3 force, float physicsDuration) => AddForce(Transform.ToWorldDirection(force), physicsDuration);

    protected override void Switch(bool enabled)
    {
        _agent.Enabled = Enabled = enabled;
        if (enabled) return;
        SetMoving(false);
        PhysicsBody.Kinematic = true;
        UpdateSkin(0);
    }

    protected override void Waking()
    {
        base.Waking();
        Pawn.OnDeath += _ => EndPhysics();
        // Only an enabled agent is stopped for an attack; a disabled one keeps its flag as it was.
        Pawn.Combat.OnAttackStart += () => _agent.Stopped |= _agent.Enabled;
        Pawn.Combat.OnAttackEnd += () => _agent.Stopped = false;
        // A death in mid-flight left the agent off.
        Pawn.OnRespawn += () => _agent.Enabled = Enabled && PhysicsBody.Kinematic;
    }

    protected override void Updating()
    {
        if (Time.Now >= _physicsEndTime)
        {
            EndPhysics();
            // A stun or another request may have come during the flight, so the agent returns only
            // if the pawn is enabled.
            _agent.Enabled = Enabled;
        }
        Approach();
        Turn();
        UpdateSkin((_agent.Velocity with { Y = 0 }).Length());
        // In flight the agent is off, so the body's own velocity counts.
        var velocity = PhysicsBody.Kinematic ? _agent.Velocity : PhysicsBody.Velocity;
        MoveDirection = velocity.Normalized();
        SetMoving((velocity with { Y = 0 }).Length() > 0.001f);
    }

    private static bool Same(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-10f;

    private void Retarget(Transform? point, Vector3? position)
    {
        (_targetPoint, _targetPosition) = (point, position);
        if (TargetPosition is not null)
        {
            Approach();
            return;
        }
        if (OnMesh) _agent.ResetPath();
        _previousTargetPosition = Vector3.Zero;
    }

    private void Approach()
    {
        if (TargetPosition is not { } target || !_agent.Enabled) return;
        // A path is worked out again only if there is none or the target has moved by about a
        // hundredth of a millimetre or more.
        if (OnMesh && !(_agent.HasPath && Same(target, _previousTargetPosition))) UpdatePath(target);
        // At 10 metres or more this gives 99; at 5 metres, 49.5 is cut to 49.
        _agent.AvoidancePriority = (int)(WeakestPriority * MathF.Min(Vector3.Distance(Transform.Position, target) / PRIORITY_RANGE, 1));
    }

    private void UpdatePath(Vector3 target)
    {
        // If the target itself has no path, the nearest point on the mesh within SampleReach is
        // tried. If that fails too, SetPath isn't called and the next update tries again.
        if (!_agent.CalculatePath(target, Path) && Navigation.Sample(target, SampleReach, out var near, _agent.Filter) && !_agent.CalculatePath(near, Path))
            return;
        // The wanted target is kept, not the sampled point, because Approach compares it with the
        // target.
        _previousTargetPosition = target;
        _agent.SetPath(Path);
    }

    private void Turn()
    {
        var speed = rotationSpeedRange.Max;
        if (Moving && TargetPosition is not null)
        {
            var way = _agent.SteeringTarget - Transform.Position;
            var distance = way.Length();
            if (distance > 0.001f) LookDirection = way / distance;
            // With the default ranges, a corner 2 metres away gives 0.5 and so 350 degrees per
            // second. A standing pawn turns at the full speed.
            var far = Math.Clamp((distance - rotationDistanceRange.Min) / rotationDistanceRange.Delta, 0, 1);
            speed = float.Lerp(rotationSpeedRange.Min, rotationSpeedRange.Max, far);
        }
        var euler = Transform.Euler;
        // Atan2 with X first gives the yaw: 0 degrees along Z, 90 along X.
        var missing = Rotations.DeltaAngle(euler.Y, MathF.Atan2(LookDirection.X, LookDirection.Z) * Rotations.ToDegrees);
        if (MathF.Abs(missing) > 0.01f) Transform.Euler = euler.AddY(Math.Clamp(missing, -speed * Time.Delta, speed * Time.Delta));
    }

    private void EndPhysics()
    {
        if (_physicsEndTime is null) return;
        _physicsEndTime = null;
        SetPhysical(false);
    }

    private void SetPhysical(bool physical)
    {
        PhysicsBody.Kinematic = !physical;
        PhysicsBody.UseGravity = PhysicsBody.Interpolate = physical;
    }
}
