/*
 * Lays out effects in rows of five under a camera that fits itself to the number of rows. Without
 * arguments, Show puts every effect in a cell, lets Again replay it and draws a star in the next
 * free cell. With arguments, each name gets a row of five copies, stepped to later and later
 * moments. Put places each copy and sets trails swinging.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;

namespace Gallery;

public sealed class Effects : Entry
{
    private const int Columns = 5;

    public override string About =>
        "particles, trails and lines; each plays again when it is over. One alone, moment by moment: ./look effects picture.png 0 Coins";

    public override (int Width, int Height) Size => (1600, 1100);

    public override void Show()
    {
        new SceneObject("Floor").Add<MeshRenderer>().Mesh = Primitives.Plane(400, 400, Color.Parse("#8FA58A"));
        // Those of the interface have a page of their own.
        var effects = LoadAll<SceneObject>("Effects").Where(effect => effect.Transform is not RectTransform).ToList();
        var row = 0;
        if (Arguments.Length == 0)
        {
            for (var i = 0; i < effects.Count; i++)
            {
                row = i / Columns;
                Put(effects[i], i % Columns, row).Object.Add<Again>();
                Console.WriteLine($"row {row + 1}, {i % Columns + 1}: {effects[i].Name}");
            }
            // The star takes the cell after the last effect: with 12 effects row 2, column 2; with
            // 10 it opens row 2 at column 0.
            row = effects.Count / Columns;
            DrawStar(PlaceOf(effects.Count % Columns, row));
        }
        foreach (var name in Arguments)
        {
            for (var i = 0; i < Columns; i++)
            {
                var effect = Put(Content.Get<SceneObject>($"Templates/Effects/{name}"), i, row);
                // Column 0 is run for 0.06 seconds, column 2 for 0.3 and column 4 for 1.02, in
                // steps of a sixtieth, so the early moments lie closest together.
                foreach (var system in effect.Object.GetAllInChildren<ParticleSystem>())
                    for (var time = 0f; time < 0.06f + i * i * 0.06f; time += 1 / 60f) system.Step(1 / 60f);
            }
            row++;
        }
        // The loop leaves the row one past the last, but the camera needs the last one.
        if (Arguments.Length > 0) row--;
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Orthographic = true;
        camera.Size = MathF.Max(2.4f + row * 1.35f, 4);
        camera.Transform.Rotation = Rotations.FromEuler(28, 0, 0);
        // Rows are 5.2 apart, so 2.6 for each row aims at the middle of them. Moving back 60
        // doesn't shrink the picture, as the camera is orthographic.
        camera.Transform.Position = new Vector3(0, 1, -row * 2.6f) - camera.Transform.Forward * 60;
    }

    private static Vector3 PlaceOf(int column, int row) => new((column - (Columns - 1) / 2f) * 3.4f, 0.9f, -row * 5.2f);

    private static void DrawStar(Vector3 middle)
    {
        var line = new SceneObject("Line").Add<LineRenderer>();
        var (gold, red) = (Color.Parse("#FFD54A"), Color.Parse("#E5533D"));
        (line.Loop, line.Colors) = (true, new Gradient((0, gold), (0.5f, red), (1, gold)));
        // Ten points, 36 degrees apart, alternate between radius 0.8 and 0.45, which makes five
        // tips; Loop joins the last to the first.
        line.SetPositions(Enumerable.Range(0, 10).Select(i =>
            middle + new Vector3(MathF.Sin(i * MathF.PI / 5), MathF.Cos(i * MathF.PI / 5), 0) * (i % 2 == 0 ? 0.8f : 0.45f)));
    }

    private static Transform Put(SceneObject template, int column, int row)
    {
        var effect = Copies.Instantiate(template).Transform;
        effect.Position = PlaceOf(column, row);
        // A trail shows only behind something that moves.
        if (effect.Get<TrailRenderer>() is not null) effect.Object.Add<Swing>();
        return effect;
    }

    private sealed class Again : Component
    {
        private float _wait;

        protected override void Updating()
        {
            var effect = Get<ParticleSystem>()!;
            // The wait is held at 0.4 while the effect shows and runs down only afterwards.
            _wait = effect.IsShowing() ? 0.4f : _wait - Time.Delta;
            if (_wait < 0) effect.Play();
        }
    }

    /// <summary>Around in arcs, as a tool swings.</summary>
    private sealed class Swing : Component
    {
        private Vector3 _middle;

        /// <summary>
        /// Put sets the position before it adds this, so the arc is centred on the cell.
        /// </summary>
        protected override void Starting() => _middle = Transform.Position;

        protected override void Updating()
        {
            var angle = MathF.Sin((float)Time.Now * 7) * 2;
            Transform.SetPose(_middle + new Vector3(MathF.Sin(angle), 0, -MathF.Cos(angle)),
                Rotations.FromEuler(90, 0, 0) * Rotations.FromEuler(0, 0, angle * Rotations.ToDegrees));
        }
    }
}
