using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.Pawns.Movement;

namespace Tarnwick.Pawns;

/// <summary>The body of everybody in the city, the player's included.</summary>
public sealed class Pawn : Component
{
    private static readonly int MovingId = Animator.Hash("Moving");
    private static readonly int VelocityId = Animator.Hash("Velocity");
    private readonly HashSet<string> _deactivationRequests = [];
    private Animator _animator = null!;

    [Authored(Required = true)] public PawnRecord Record { get; private set; } = null!;

    public Body PhysicsBody { get; private set; } = null!;

    public IPawnMovement Movement { get; private set; } = null!;

    public float MovementSpeed => Record.MovementSpeed;

    /// <summary>Where the pawn is put when it comes back.</summary>
    public Vector3 SpawnPosition { get; set; }

    public Quaternion SpawnRotation { get; set; } = Quaternion.Identity;

    public void Construct(IPawnMovement movement, Body physicsBody, Animator animator)
    {
        Movement = movement;
        PhysicsBody = physicsBody;
        _animator = animator;
    }

    /// <summary>The pawn is there again once every id that took it away has given it back.</summary>
    public void ActivateSceneObject(string requestId)
    {
        if (_deactivationRequests.Remove(requestId) && _deactivationRequests.Count == 0) Object.SetActive(true);
    }

    public void DeactivateSceneObject(string requestId)
    {
        if (_deactivationRequests.Add(requestId)) Object.SetActive(false);
    }

    public void Teleport(Vector3 position, Quaternion rotation)
    {
        if (!PhysicsBody.Kinematic) PhysicsBody.Velocity = PhysicsBody.AngularVelocity = Vector3.Zero;
        PhysicsBody.Position = position;
        PhysicsBody.Rotation = rotation;
        Movement.LookDirection = Vector3.Transform(Vector3.UnitZ, rotation);
    }

    public void TeleportToSpawn() => Teleport(SpawnPosition, SpawnRotation);

    /// <summary>What the figure does while it goes, in metres per second over the ground.</summary>
    public void ShowMovement(bool moving, float velocity)
    {
        _animator.SetBool(MovingId, moving);
        _animator.SetFloat(VelocityId, velocity);
    }
}
