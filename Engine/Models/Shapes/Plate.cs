/*
 * Raises an outline in x and z into a Solid with a top, an underside and one side for each edge.
 * Make first finds which way the outline runs, so that the faces can rely on clockwise corners.
 */
using System.Numerics;

namespace Engine.Models;

/// <summary>A flat plate. Its outline, seen from above, must not bend inwards: "-1 -1, -1 1, 1 1, 1 -1".</summary>
internal sealed class Plate : Body
{
    [Authored(Required = true)]
    public Vector2[] Outline { get; set; } = [];

    [Authored]
    public float Height { get; set; } = 0.1f;

    protected override void Make(ModelBuilder into, BuildScope scope)
    {
        var count = Outline.Length;
        if (count < 3)
        {
            scope.Report("an outline needs three corners", this);
            return;
        }
        // Sums up twice the signed area, of which only the sign matters: "-1 -1, -1 1, 1 1, 1 -1"
        // gives -8, which is clockwise and kept; written backwards it gives 8 and is reversed.
        var area = 0f;
        for (var i = 0; i < count; i++)
        {
            var (a, b) = (Outline[i], Outline[(i + 1) % count]);
            area += a.X * b.Y - b.X * a.Y;
        }
        // The lower corners come first; the one above corner i is count + i.
        var corners = new Vector3[count * 2];
        for (var i = 0; i < count; i++)
        {
            // Go clockwise as seen from above, in whichever direction the outline is written.
            var point = Outline[area < 0 ? i : count - 1 - i];
            corners[i] = new Vector3(point.X, 0, point.Y);
            corners[count + i] = new Vector3(point.X, Height, point.Y);
        }
        var faces = new int[count + 2][];
        (faces[0], faces[1]) = (new int[count], new int[count]);
        for (var i = 0; i < count; i++)
        {
            var next = (i + 1) % count;
            faces[0][i] = count + i;
            // The underside is seen from below, so its corners run backwards.
            faces[1][i] = count - 1 - i;
            faces[i + 2] = [i, next, count + next, count + i];
        }
        var shade = Shade(into, scope);
        new Solid(corners, faces).Build(into, Bevel, at => shade(at.Y / Height));
    }
}
