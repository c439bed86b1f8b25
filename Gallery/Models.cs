/*
 * Lays the models of a folder out in rows on a floor, lowest first, under a tilted orthographic
 * camera. Lay first adds up the ground that Depth and the widths ask for, to choose a row width,
 * and then places the models left to right.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Gallery;

public sealed class Models : Entry
{
    public override string About => "the models of a folder in rows: ./look models picture.png 0.5 Street";

    public override void Show() => Lay(LoadAll<Model>(Arguments.Length > 0 ? Arguments[0] : "Models"));

    private static void Lay(IReadOnlyList<Model> models)
    {
        var sorted = new List<Model>(models);
        sorted.Sort(static (a, b) => a.Bounds.Size.Y.CompareTo(b.Bounds.Size.Y));
        var area = 0f;
        foreach (var model in sorted) area += (model.Bounds.Size.X + 0.5f) * Depth(model);
        var width = MathF.Sqrt(area) * 0.8f;
        var (x, z, row) = (0f, 0f, 0f);
        foreach (var model in sorted)
        {
            var size = model.Bounds.Size;
            // The check on x keeps a model wider than a whole row from leaving an empty row before
            // it.
            if (x > 0 && x + size.X > width) (x, z, row) = (0, z + row, 0);
            var item = new SceneObject(model.Name);
            var at = new Vector3(x + size.X / 2 - width / 2, 0, z + size.Z / 2);
            // The half turn moves an off-centre middle to the other side of the origin, so it is
            // added, not subtracted.
            item.Transform.SetPose(at + model.Bounds.Center with { Y = 0 }, Rotations.FromEuler(0, 180, 0));
            item.Add<MeshRenderer>().Mesh = model;
            x += size.X + 0.5f;
            row = MathF.Max(row, Depth(model));
        }
        z += row;

        var floor = new SceneObject("Floor").Add<MeshRenderer>();
        floor.Mesh = Primitives.Plane(400, 400, Color.Parse("#B9B2A4"));
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Orthographic = true;
        camera.Size = MathF.Max(width * 0.56f * 1280 / 720, z * 0.4f);
        // A pitch of 40 degrees from height 60 meets the floor about 71.5 ahead, at the middle of
        // the rows.
        camera.Transform.SetPose(new Vector3(0, 60, z / 2 - 60 / MathF.Tan(40 * Rotations.ToRadians)), Rotations.FromEuler(40, 0, 0));
    }

    private static float Depth(Model model) => model.Bounds.Size.Z + model.Bounds.Size.Y * 1.1f + 0.6f;
}
