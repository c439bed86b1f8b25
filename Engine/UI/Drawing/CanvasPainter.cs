/*
 * Walks the tree below a canvas and lets each graphic write its quads into the mesh, a parent
 * before its children and siblings in child order, so that later ones cover earlier ones. Paint
 * starts the walk, and Visit hands matrix, clip, alpha and lighting down as arguments, so one
 * branch can't affect its siblings. The pen is shared, so its state is set anew before each
 * graphic.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>Lets every visible graphic of a canvas draw itself into a mesh, from back to front.</summary>
internal static class CanvasPainter
{
    public static readonly Rect Endless = new(-1e7f, -1e7f, 2e7f, 2e7f);

    public static void Paint(Canvas canvas, CanvasMesh mesh, CanvasPen pen, float density)
    {
        mesh.Clear();
        var root = canvas.RectTransform;
        // Reading Reach also clears the redraw marks of everything below.
        var reach = root.Reach;
        var clip = canvas.IsRoot && canvas.Mode == CanvasMode.Overlay ? root.Rect : Endless;
        if (!reach.Overlaps(clip)) return;
        pen.Density = density;
        Visit(root, pen, Matrix3x2.Identity, clip, 1, false);
    }

    /// <summary>The product of the alphas of all canvas groups above a canvas.</summary>
    public static float AlphaAbove(Canvas canvas)
    {
        var alpha = 1f;
        // The canvas's own group is left out, because Visit applies it.
        if (canvas.IsRoot || canvas.RectTransform.Group is { IgnoreParentGroups: true }) return alpha;
        for (var at = canvas.RectTransform.ParentRect; at is not null; at = at.ParentRect)
        {
            if (at.Group is not { } group) continue;
            alpha *= group.Alpha;
            if (group.IgnoreParentGroups) break;
        }
        return alpha;
    }

    private static void Visit(RectTransform node, CanvasPen pen, in Matrix3x2 matrix, Rect clip, float alpha, bool lit)
    {
        // Two nested groups at 0.5 give 0.25, but 0.5 if the inner one ignores its parents.
        if (node.Group is { } group) alpha = group.IgnoreParentGroups ? group.Alpha : alpha * group.Alpha;
        if (alpha <= 0.002f) return;
        lit |= node.Lit;
        if (node.Graphic is { } graphic)
        {
            (pen.Matrix, pen.Clip, pen.Alpha, pen.Grey, pen.Lit) = (matrix, clip, alpha, graphic.Grey, lit);
            try
            {
                graphic.Draw(pen);
            }
            catch (Exception failure)
            {
                // One failing graphic doesn't stop the walk, though quads it has already added
                // stay in the mesh.
                Log.Exception(failure, graphic);
            }
        }
        // Narrowed only after the node's own graphic is drawn, so a mask cuts its children but not
        // itself.
        if (node.Mask is { } mask) clip = clip.Intersect(mask.Opening.Transform(matrix));
        if (clip.IsEmpty) return;
        var children = node.Children;
        for (var i = 0; i < children.Count; i++)
        {
            // A nested canvas with its own mesh is painted separately and would otherwise appear
            // twice.
            if (children[i] is not RectTransform { Object.ActiveSelf: true, Canvas: not { HasOwnMesh: true } } child) continue;
            var place = child.ToParent * matrix;
            if (child.Reach.Transform(place).Overlaps(clip)) Visit(child, pen, place, clip, alpha, lit);
        }
    }
}
