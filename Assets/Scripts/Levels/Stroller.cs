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
    private const float BlendSeconds = 0.25f;

    private readonly Collider[] _near = new Collider[1];

    /// <summary>The corners of the route, in the coordinates of the parent.</summary>
    [Authored(Required = true)] private List<Vector3> along = [];

    /// <summary>Seconds at each end.</summary>
    [Authored] private float rest = 4;

    private ClipPlayer _clips = null!;
    private SkinnedRenderer _figure = null!;
    private Vector3 _place;
    private Vector3 _aside;
    private float _resting;
    private float _walking = 1;
    private int _next = 1;
    private int _direction = 1;

    protected override void Starting()
    {
        (_clips, _figure) = (Object.Get<ClipPlayer>()!, Object.Get<SkinnedRenderer>()!);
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

        var from = Vector3.Zero;
        if (Physics.OverlapSphere(Transform.Position + Vector3.UnitY, Room, _near, LayerMask.Of("Pawns")) > 0)
            from = (_place - Transform.Parent!.ToLocalPoint(_near[0].Transform.Position)) with { Y = 0 };
        var aside = from.LengthSquared() > 0.001f ? Vector3.Normalize(from) * Room : Vector3.Zero;
        _aside = Vector3.Lerp(_aside, aside, Math.Min(1, delta * 5));
    }
}
