using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Draws a line through a list of points. It always faces the camera.</summary>
public sealed class LineRenderer : FreeRenderer
{
    private readonly Ribbon _ribbon = new();
    private readonly List<RibbonPoint> _points = [];
    private Bounds _bounds = Bounds.Empty;

    [Authored] private List<Vector3> positions = [];

    [Authored] public float Width { get; set; } = 0.1f;

    /// <summary>From the first place to the last.</summary>
    [Authored] public Gradient Colors { get; set; } = new((0, Color.White));

    /// <summary>Connects the last point with the first one.</summary>
    [Authored] public bool Loop { get; set; }

    /// <summary>The places move with the object.</summary>
    [Authored] public bool Attached { get; set; }

    public IReadOnlyList<Vector3> Positions => positions;

    public override Bounds Bounds
    {
        get
        {
            if (_bounds.IsEmpty)
                foreach (var place in positions) _bounds = _bounds.With(place);
            return _bounds.IsEmpty ? _bounds : (Attached ? _bounds.Transformed(Transform.ToWorld) : _bounds).Grown(Width);
        }
    }

    public void SetPositions(IEnumerable<Vector3> places)
    {
        positions.Clear();
        positions.AddRange(places);
        _bounds = Bounds.Empty;
    }

    internal override void Draw(Camera camera)
    {
        _points.Clear();
        var count = positions.Count;
        if (count < 2) return;
        var ends = Loop ? count + 1 : count;
        for (var i = 0; i < ends; i++)
        {
            var place = PlaceOf(i);
            var before = i > 0 || Loop ? PlaceOf(i - 1) : place;
            var after = i < ends - 1 || Loop ? PlaceOf(i + 1) : place;
            var (into, away) = (Direction(place - before), Direction(after - place));
            var side = Ribbon.SideOf(into + away, place, camera);
            // Wider where it turns, so that the band keeps its width on both sides of the corner.
            var turn = System.MathF.Max(Vector3.Dot(side, Ribbon.SideOf(away == Vector3.Zero ? into : away, place, camera)), 0.4f);
            _points.Add(new RibbonPoint(place, side * (Width / 2 / turn), Colors.Evaluate((float)i / (ends - 1))));
        }
        _ribbon.Draw(_points, MaterialOf(0), BlendMode.Alpha);
    }

    protected internal override void Disabling()
    {
        base.Disabling();
        _ribbon.Dispose();
    }

    private Vector3 PlaceOf(int index)
    {
        var place = positions[(index + positions.Count) % positions.Count];
        return Attached ? Transform.ToWorldPoint(place) : place;
    }

    private static Vector3 Direction(Vector3 way) => way.LengthSquared() < 1e-12f ? Vector3.Zero : Vector3.Normalize(way);
}
