using System;
using System.Numerics;

namespace Engine.Models;

[Flags]
internal enum BoxSides
{
    None = 0,
    Back = 1,
    Front = 2,
    Left = 4,
    Right = 8,
    Top = 16,
    Under = 32,
}

/// <summary>A box, or with another size at its top a stump, a wedge or a pyramid.</summary>
internal sealed class Box : Body
{
    [Authored(Required = true)]
    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>Width and depth of the top as parts of those below.</summary>
    [Authored]
    public Vector2 Top { get; set; } = Vector2.One;

    /// <summary>How far the top is moved against the underside, across and forward.</summary>
    [Authored]
    public Vector2 Lean { get; set; }

    /// <summary>Sides to leave out, because something stands against them: "Back, Under".</summary>
    [Authored]
    public BoxSides Open { get; set; }

    protected override void Make(ModelBuilder into, BuildScope scope)
    {
        var half = new Vector2(Size.X, Size.Z) / 2;
        // A top without width would have no face to draw its neighbours to.
        var top = Vector2.Max(half * Top, new Vector2(0.004f));
        var corners = new Vector3[8];
        for (var i = 0; i < 8; i++)
        {
            var (right, up, far) = ((i & 1) != 0, (i & 2) != 0, (i & 4) != 0);
            var reach = up ? top : half;
            corners[i] = new Vector3((right ? reach.X : -reach.X) + (up ? Lean.X : 0), up ? Size.Y : 0, (far ? reach.Y : -reach.Y) + (up ? Lean.Y : 0));
        }
        var shade = Shade(into, scope);
        new Solid(corners, [0, 2, 3, 1], [5, 7, 6, 4], [4, 6, 2, 0], [1, 3, 7, 5], [2, 6, 7, 3], [4, 0, 1, 5])
            .Build(into, Bevel, at => shade(at.Y / Size.Y), (int)Open);
    }
}
