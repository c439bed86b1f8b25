using System;
using System.Numerics;

namespace Engine;

/// <summary>Whether a query finds triggers too.</summary>
public enum Triggers
{
    Ignore,
    Include,
}

/// <param name="Normal">Of the surface, towards the side that was hit.</param>
public readonly record struct RayHit(Collider Collider, Vector3 Point, Vector3 Normal, float Distance)
{
    public Body? Body => Collider.Body;
}

/// <summary>
/// Questions to the world of colliders. They fill the caller's buffer, allocate nothing, and see things where they
/// stood at the last step; while the time stands still, in the last frame.
/// </summary>
public static class Physics
{
    private static readonly uint[] Apart = new uint[Layers.Count];

    /// <summary>In metres per second squared.</summary>
    public static Vector3 Gravity { get; set; } = new(0, -9.81f, 0);

    /// <summary>Lets the things of two layers pass through each other unnoticed.</summary>
    public static void Separate(int layer, int other)
    {
        Apart[layer] |= 1u << other;
        Apart[other] |= 1u << layer;
    }

    /// <summary>The nearest hit.</summary>
    public static bool Raycast(Ray ray, out RayHit hit, float distance = float.MaxValue, LayerMask? layers = null, Triggers triggers = Triggers.Ignore)
    {
        hit = default;
        return Space.Raycast(ray, distance, layers ?? LayerMask.All, triggers, new Span<RayHit>(ref hit), true) > 0;
    }

    /// <summary>Finds all colliders along a ray, in no particular order, as many as the buffer can hold. Returns their number.</summary>
    public static int RaycastAll(Ray ray, Span<RayHit> hits, float distance = float.MaxValue, LayerMask? layers = null, Triggers triggers = Triggers.Ignore) =>
        Space.Raycast(ray, distance, layers ?? LayerMask.All, triggers, hits, false);

    public static int OverlapSphere(Vector3 center, float radius, Span<Collider> found, LayerMask? layers = null, Triggers triggers = Triggers.Include) =>
        Space.Overlap(center, center, radius, layers ?? LayerMask.All, triggers, found);

    /// <summary>The capsule reaches a radius beyond both points.</summary>
    public static int OverlapCapsule(Vector3 from, Vector3 to, float radius, Span<Collider> found, LayerMask? layers = null,
        Triggers triggers = Triggers.Include) =>
        Space.Overlap(from, to, radius, layers ?? LayerMask.All, triggers, found);

    internal static ColliderSpace Space { get; private set; } = new();

    internal static bool Meet(int layer, int other) => (Apart[layer] >> other & 1) == 0;

    internal static void Begin()
    {
        Space = new ColliderSpace();
        Gravity = new Vector3(0, -9.81f, 0);
        Array.Clear(Apart);
        FrameLoop.Add(FramePhase.BeforeStep, Space.BeginStep);
        FrameLoop.Add(FramePhase.PhysicsStep, Space.Step);
        FrameLoop.Add(FramePhase.AfterSteps, Space.ShowBodies);
    }
}
