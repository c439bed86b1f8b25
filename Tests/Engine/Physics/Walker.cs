/*
 * Steers a dynamic capsule by rewriting its velocity once per physics step. Contacts reported
 * between steps go through Feel, which sums the normals of walkable ground; Stepping uses that sum
 * and clears it for the next round. Without contacts Snap may supply a normal from a ray, so that
 * small drops don't lift the walker off. Make adds the Body before the Walker because Waking looks
 * it up.
 */
using System;
using System.Numerics;

namespace Engine.Tests.Physics;

/// <summary>Drives a capsule over the ground the way a player's character does.</summary>
public sealed class Walker : Component
{
    private const float Acceleration = 50;
    /// <summary>
    /// Cosine of 40 degrees, about 0.766: a normal whose Y is lower belongs to ground too steep to
    /// stand on.
    /// </summary>
    private readonly float _floor = MathF.Cos(40 * Rotations.ToRadians);
    private readonly RayHit[] _hits = new RayHit[20];
    private Vector3 _normal;
    private int _contacts;
    private int _sinceGround;
    private Body _body = null!;

    /// <summary>In metres per second over the ground.</summary>
    public Vector3 Target { get; set; }

    public int Steps { get; private set; }

    /// <summary>Steps that found no contact with the ground.</summary>
    public int StepsInAir { get; private set; }

    public static Walker Make(Vector3 position, float radius = 0.3f)
    {
        var item = new SceneObject("Walker") { Layer = 14 };
        item.Transform.Position = position;
        var capsule = item.Add<CapsuleCollider>();
        (capsule.Radius, capsule.Height, capsule.Center) = (radius, 1.7f, new Vector3(0, 0.85f, 0));
        var body = item.Add<Body>();
        (body.Mass, body.UseGravity, body.Interpolate) = (70, false, true);
        return item.Add<Walker>();
    }

    protected override void Waking() => _body = Get<Body>()!;

    protected override void Stepping()
    {
        var velocity = _body.Velocity;
        Steps++;
        _sinceGround++;
        // Counted before Snap is tried, so steps that the ray keeps on the ground count too.
        if (_contacts == 0) StepsInAir++;
        if (_contacts > 0 || Snap(ref velocity)) _sinceGround = 0;
        else _normal = Vector3.UnitY;
        _normal = Vector3.Normalize(_normal);

        // The world's X and Z laid into the ground plane, so Target sets the speed along a slope
        // and not its level part.
        var right = Vector3.Normalize(Vector3.UnitX - _normal * _normal.X);
        var forward = Vector3.Normalize(Vector3.UnitZ - _normal * _normal.Z);
        velocity += right * Change(Vector3.Dot(velocity, right), Target.X) + forward * Change(Vector3.Dot(velocity, forward), Target.Z);
        var gravity = new Vector3(0, -9.81f, 0);
        // Slow and on the ground, only the part of gravity pressing into the slope is kept, so it
        // doesn't pull the walker downhill; otherwise the full 9.81 acts.
        velocity += (_sinceGround == 0 && velocity.LengthSquared() < 1 ? _normal * Vector3.Dot(gravity, _normal) : gravity) * Time.PhysicsStep;
        _body.Velocity = velocity;
        _contacts = 0;
        _normal = Vector3.Zero;
    }

    protected override void ContactBeginning(Contact contact) => Feel(contact);

    protected override void ContactStaying(Contact contact) => Feel(contact);

    private static float Change(float current, float target) =>
        Math.Clamp(target - current, -Acceleration * Time.PhysicsStep, Acceleration * Time.PhysicsStep);

    private void Feel(Contact contact)
    {
        foreach (var point in contact.Points)
        {
            if (point.Normal.Y < _floor) continue;
            _contacts++;
            _normal += point.Normal;
        }
    }

    private bool Snap(ref Vector3 velocity)
    {
        // Stepping has already raised _sinceGround, so 1 means the step before still had ground;
        // once a step goes without, no snap comes until a contact does.
        if (_sinceGround > 1 || velocity.Length() > 10) return false;
        // Starts 0.5 above the foot and is 1 long, so it finds ground down to 0.5 below.
        var count = Engine.Physics.RaycastAll(new Ray(_body.Position + new Vector3(0, 0.5f, 0), -Vector3.UnitY), _hits, 1, LayerMask.Of(0));
        var nearest = new RayHit { Distance = float.MaxValue };
        foreach (var hit in _hits.AsSpan(0, count))
            if (hit.Distance < nearest.Distance) nearest = hit;
        if (count == 0 || nearest.Normal.Y < _floor) return false;
        _normal = nearest.Normal;
        var speed = velocity.Length();
        var rising = Vector3.Dot(velocity, _normal);
        if (rising > 0) velocity = Vector3.Normalize(velocity - _normal * rising) * speed;
        return true;
    }
}
