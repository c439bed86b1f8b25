using System.Numerics;

namespace Engine.Models;

/// <summary>A flat upright rectangle that faces along z: glass, a poster; turned by "-90 0 0" a mark on the ground.</summary>
internal sealed class Pane : Body
{
    [Authored(Required = true)]
    public Vector2 Size { get; set; } = Vector2.One;

    protected override void Make(ModelBuilder into, BuildScope scope)
    {
        var (x, shade) = (Size.X / 2, Shade(into, scope));
        into.AddPolygon(Add(-x, 0), Add(x, 0), Add(x, Size.Y), Add(-x, Size.Y));

        int Add(float across, float up) => into.AddVertex(new Vector3(across, up, 0), Vector3.UnitZ, shade(up / Size.Y));
    }
}
