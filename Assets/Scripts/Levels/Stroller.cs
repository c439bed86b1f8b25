using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Tarnwick.Levels;

/// <summary>
/// Somebody of the town who walks along a route and back. Strollers block nobody: they step aside for whoever comes near.
/// The clip player's first clip is the walk, and the second one shows at both ends of the route.
/// </summary>
public sealed class Stroller : Component
{
    private const float Room = 0.9f;
    private const float Reach = 1.3f;
    private const float BlendSeconds = 0.25f;

    private readonly Collider[] _near = new Collider[1];

    /// <summary>The corners of the route, in the coordinates of the parent.</summary>
    [Authored(Required = true)] private List<Vector3> along = [];

    /// <summary>The seconds that he waits at each end.</summary>
    [Authored] private float rest = 4;

    private ClipPlayer _clips = null!;
    private SkinnedRenderer _figure = null!;
    private LayerMask _others;
    private Vector3 _place;
    private Vector3 _aside;
    private float _resting;
    private float _walking = 1;
    private int _next = 1;
    private int _direction = 1;

    protected override void Starting()
    {
        (_clips, _figure, _others) = (Object.Get<ClipPlayer>()!, Object.Get<SkinnedRenderer>()!, LayerMask.Of("Pawns"));
        foreach (var state in _clips.States) (state.Enabled, state.NormalizedTime) = (true, Rng.Value);
        _place = along[0];
        Transform.LocalRotation = Rotations.Look(along[1] - along[0]);
        Pose(0);
    }

    protected override void Updating()
    {
        var delta = Time.Delta;
        if (_resting > 0) _resting -= delta;
        else Walk(delta);
        _walking = Math.Clamp(_walking + (_resting > 0 ? -delta : delta) / BlendSeconds, 0, 1);
        if (_figure.IsVisible) Pose(delta);
        _aside = Vector3.Lerp(_aside, StepAside(), Math.Min(1, delta * 5));
        Transform.LocalPosition = _place + _aside;
    }

    private void Walk(float delta)
    {
        var walk = _clips.States[0].Clip;
        var way = along[_next] - _place;
        var (left, step) = (way.Length(), delta * walk.Stride / walk.Length);
        if (left > step)
        {
            _place += way / left * step;
            Transform.LocalRotation = Quaternion.Slerp(Transform.LocalRotation, Rotations.Look(way with { Y = 0 }), Math.Min(1, delta * 6));
            return;
        }
        _place = along[_next];
        if (_next + _direction < 0 || _next + _direction >= along.Count) (_direction, _resting) = (-_direction, rest);
        _next += _direction;
    }

    private void Pose(float delta)
    {
        var (walk, stand) = (_clips.States[0], _clips.States[1]);
        (walk.Weight, stand.Weight) = (_walking, 1 - _walking);
        walk.NormalizedTime += delta / walk.Length;
        stand.NormalizedTime += delta / stand.Length;
        _clips.Sample();
    }

    /// <summary>The way from the route to the side of somebody who stands on it.</summary>
    private Vector3 StepAside()
    {
        var street = Transform.Parent!;
        if (Physics.OverlapSphere(street.ToWorldPoint(_place) + Vector3.UnitY, Reach, _near, _others) == 0) return Vector3.Zero;
        var right = Vector3.Transform(Vector3.UnitX, Transform.LocalRotation);
        var gap = Vector3.Dot(_place - street.ToLocalPoint(_near[0].Transform.Position), right);
        // The side is that of the present place, so it doesn't change halfway.
        var side = gap + Vector3.Dot(_aside, right) < 0 ? -1 : 1;
        return right * side * Math.Max(0, Room - side * gap);
    }
}
