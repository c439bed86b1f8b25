using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// What a moving object leaves behind it for a moment: the swish of a tool, the wake of a car. Beside a particle
/// system it comes and goes with that.
/// </summary>
public sealed class TrailRenderer : FreeRenderer
{
    /// <summary>Between two frames a fast object turns far; the trail is rounded in so many steps.</summary>
    private const int Steps = 4;

    private readonly Ribbon _ribbon = new();
    private readonly List<Mark> _marks = [];
    private readonly List<RibbonPoint> _points = [];
    private ParticleSystem? _effect;

    [Authored] public bool Emitting { get; set; } = true;

    /// <summary>Seconds until the end of the trail is gone.</summary>
    [Authored] public float Life { get; set; } = 0.25f;

    /// <summary>Half of it to either side, along the object's own axes. Without it the trail faces the camera.</summary>
    [Authored] public Vector3 Across { get; set; }

    /// <summary>Of a trail that faces the camera.</summary>
    [Authored] public float Width { get; set; } = 0.2f;

    /// <summary>From the object to the end of the trail.</summary>
    [Authored] public Gradient Colors { get; set; } = new((0, Color.White), (1, Color.White.WithAlpha(0)));

    /// <summary>A factor for the width, from the object to the end.</summary>
    [Authored] public Curve Shape { get; set; } = new(new CurveKey(0, 1, 0, -0.3f), new CurveKey(1, 0, -1.6f));

    /// <summary>Uses additive blending.</summary>
    [Authored] public bool Glowing { get; set; }

    public override Bounds Bounds
    {
        get
        {
            var bounds = Bounds.Empty;
            foreach (var mark in _marks) bounds = bounds.With(mark.Place + mark.Across).With(mark.Place - mark.Across);
            return _marks.Count > 0 ? bounds.Grown(Width) : bounds;
        }
    }

    public void Clear() => _marks.Clear();

    internal void Step(float delta)
    {
        if (delta <= 0) return;
        if (_effect is not null) Emitting = _effect.IsPlaying;
        for (var i = 0; i < _marks.Count; i++) _marks[i] = _marks[i] with { Age = _marks[i].Age + delta };
        while (_marks.Count > 0 && _marks[^1].Age >= Life) _marks.RemoveAt(_marks.Count - 1);
        if (Emitting) _marks.Insert(0, new Mark(Transform.Position, Vector3.TransformNormal(Across, Transform.ToWorld), 0));
    }

    internal override void Draw(Camera camera)
    {
        _points.Clear();
        for (var i = 0; i + 1 < _marks.Count; i++)
        {
            var (before, from, to, after) = (At(i - 1), At(i), At(i + 1), At(i + 2));
            for (var step = 0; step < Steps; step++) Add(step / (float)Steps, before, from, to, after, camera);
            if (i + 2 == _marks.Count) Add(1, before, from, to, after, camera);
        }
        _ribbon.Draw(_points, MaterialOf(0), Glowing ? BlendMode.Add : BlendMode.Alpha);
    }

    protected internal override void Enabling()
    {
        base.Enabling();
        _marks.Clear();
        _effect = Get<ParticleSystem>();
        ParticleLoop.Trails.Add(this);
    }

    protected internal override void Disabling()
    {
        base.Disabling();
        ParticleLoop.Trails.Remove(this);
        _ribbon.Dispose();
    }

    private Mark At(int index) => _marks[System.Math.Clamp(index, 0, _marks.Count - 1)];

    private void Add(float t, in Mark before, in Mark from, in Mark to, in Mark after, Camera camera)
    {
        var place = Round(t, before.Place, from.Place, to.Place, after.Place);
        var life = (from.Age + (to.Age - from.Age) * t) / Life;
        var across = Across != Vector3.Zero ? Round(t, before.Across, from.Across, to.Across, after.Across)
            : Ribbon.SideOf(to.Place - from.Place, place, camera) * (Width / 2);
        _points.Add(new RibbonPoint(place, across * Shape.Evaluate(life), Colors.Evaluate(life)));
    }

    /// <summary>On a smooth line through four places, between the middle two.</summary>
    private static Vector3 Round(float t, Vector3 a, Vector3 b, Vector3 c, Vector3 d) =>
        b + (c - a + (2 * a - 5 * b + 4 * c - d + (3 * (b - c) + d - a) * t) * t) * (t / 2);

    private readonly record struct Mark(Vector3 Place, Vector3 Across, float Age);
}
