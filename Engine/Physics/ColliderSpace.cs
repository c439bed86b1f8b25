/*
 * Keeps the pieces of listed colliders in two trees, one for solids and one for triggers, which
 * raycasts and overlap queries search. BeginStep settles where the bodies start, then Step
 * refreshes the trees, moves the free bodies, refreshes their solids and reports touches.
 * Colliders reach the trees through Follow, so a query sees a moved object only after its collider
 * was followed.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>All colliders and bodies that are switched on, and what happens to them in a step.</summary>
internal sealed class ColliderSpace
{
    private readonly List<Collider> _colliders = [];
    private readonly List<Body> _bodies = [];
    private readonly List<Piece> _found = [];
    private readonly Piece _probe = new(null);
    private readonly Touches _touches = new();
    private readonly Mover _mover;

    public ColliderSpace() => _mover = new Mover(this);

    public PieceTree Solids { get; } = new();

    public PieceTree TriggerVolumes { get; } = new();

    public List<Collider> Colliders => _colliders;

    public void Add(Collider collider)
    {
        // Places the pieces first, so that they enter the tree with their current bounds.
        collider.Settle();
        collider.Listed = true;
        _colliders.Add(collider);
        foreach (var piece in collider.Pieces) TreeOf(collider).Add(piece);
    }

    public void Remove(Collider collider)
    {
        if (!collider.Listed) return;
        collider.Listed = false;
        _colliders.Remove(collider);
        // The tree is looked up from IsTrigger, so that flag may change only between Remove and
        // Add.
        foreach (var piece in collider.Pieces) TreeOf(collider).Remove(piece);
    }

    public void Add(Body body) => _bodies.Add(body);

    public void Remove(Body body) => _bodies.Remove(body);

    public void BeginStep()
    {
        foreach (var body in _bodies) body.BeginStep(Time.PhysicsStep);
    }

    public void Step()
    {
        // The lists must be complete before the first body moves, because a moving body also
        // shifts the pieces in the Solids of those it pushes.
        foreach (var body in _bodies) body.Solids.Clear();
        foreach (var collider in _colliders)
        {
            // Following first also refreshes Body, which the next test reads.
            Follow(collider);
            if (collider is { IsTrigger: false, Body: { Kinematic: false, Enabled: true } body }) body.Solids.Add(collider);
        }
        _touches.Begin();
        foreach (var body in _bodies)
            if (!body.Kinematic) _mover.Move(body, Time.PhysicsStep, _touches);
        // The mover has shifted pieces and transforms but not the trees, which must catch up
        // before triggers are searched.
        foreach (var body in _bodies)
            foreach (var collider in body.Solids) Follow(collider);
        _touches.FindTriggers(this);
        _touches.Deliver();
    }

    public void ShowBodies()
    {
        foreach (var body in _bodies) body.Interpolated(FrameLoop.StepFraction);
        // In a pause there are no physics steps, but objects can still be moved and clicked.
        if (Time.Scale > 0) return;
        foreach (var collider in _colliders) Follow(collider);
    }

    public int Raycast(in Ray ray, float reach, LayerMask layers, Triggers triggers, Span<RayHit> hits, bool nearest)
    {
        // Solid hits fill the span first; the trigger search carries on from their count.
        var count = Solids.Raycast(ray, reach, layers, hits, 0, nearest);
        return triggers == Triggers.Include ? TriggerVolumes.Raycast(ray, reach, layers, hits, count, nearest) : count;
    }

    public int Overlap(Vector3 from, Vector3 to, float radius, LayerMask layers, Triggers triggers, Span<Collider> found)
    {
        var along = to - from;
        // The probe is a capsule along its Z axis: ends 4 apart give a half length of 2, and the
        // radius adds the caps.
        _probe.Half = new Vector3(0, 0, along.Length() / 2);
        _probe.Radius = radius;
        _probe.SetPose((from + to) / 2, Rotations.Look(along));
        _found.Clear();
        Solids.Find(_probe.Bounds, _found);
        if (triggers == Triggers.Include) TriggerVolumes.Find(_probe.Bounds, _found);
        var count = 0;
        foreach (var piece in _found)
        {
            if (count == found.Length) break;
            var collider = piece.Owner!;
            // A collider can own several found pieces, as a mesh does, but is returned once.
            if (!layers.Has(collider.Object.Layer) || found[..count].Contains(collider)) continue;
            if (_probe.Overlaps(piece)) found[count++] = collider;
        }
        return count;
    }

    private PieceTree TreeOf(Collider collider) => collider.IsTrigger ? TriggerVolumes : Solids;

    /// <summary>Finds the collider where its object is now.</summary>
    public void Follow(Collider collider)
    {
        collider.Settle();
        // Moved, not the result of Settle, decides: reading Bounds may have settled the collider
        // already, with the tree still out of date.
        if (!collider.Moved) return;
        collider.Moved = false;
        foreach (var piece in collider.Pieces) TreeOf(collider).Update(piece);
    }
}
