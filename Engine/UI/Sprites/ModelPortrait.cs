/*
 * Rasterises a mesh in software into an RGBA icon. Draw hands DrawNow to BuildCache as the way to
 * make the picture. DrawNow turns the vertices into view space, Fit scales them onto a grid of
 * Fine × Fine samples per pixel, and Samples.Fill draws each triangle with a depth test. Surround
 * must follow the last Fill, because it needs the finished silhouette. Shrink comes last, so that
 * model and rim are smoothed together.
 */
using System;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Engine;

/// <summary>
/// The picture of a model for an icon: lit from the upper left, and with the dark rim of the drawn icons. The processor
/// draws it, so it looks the same on every machine and at every quality, and can be kept between runs.
/// </summary>
internal sealed class ModelPortrait(Mesh model, Quaternion turn, int[] joints) : IArt
{
    /// <summary>In units of the canvas.</summary>
    public const float Side = 128;

    /// <summary>Samples along each side of a pixel.</summary>
    private const int Fine = 3;

    /// <summary>As a fraction of the side.</summary>
    private const float Rim = 0.035f;

    private static readonly Vector4 RimColor = new(0.11f, 0.13f, 0.22f, 1);
    /// <summary>
    /// In view space, where y points up and smaller z is nearer, so turning the model doesn't move
    /// the light.
    /// </summary>
    private static readonly Vector3 ToLight = Vector3.Normalize(new Vector3(-0.5f, 0.75f, -0.55f));

    public byte[] Draw(int width, int height) => BuildCache.Get(
        "Portraits", BuildCache.Key("2", Hash(model.Vertices), Hash(model.Colors), Hash(model.Triangles), Hash(joints), $"{turn} {width}x{height}"),
        () => DrawNow(width, height), megabytes: 64);

    private static string Hash<T>(T[] values) where T : struct => Convert.ToHexString(SHA256.HashData(MemoryMarshal.AsBytes(values.AsSpan())));

    /// <summary>
    /// Tests each corner by its first bone, while DrawNow reads the result in threes, so the
    /// corners of a triangle must all pass or all fail. Without joints the whole model is shown.
    /// </summary>
    private int[] ShownTriangles() =>
        joints.Length == 0 ? model.Triangles : model.Triangles.Where(vertex => joints.Contains(model.BoneWeights[vertex].Bone0)).ToArray();

    private byte[] DrawNow(int width, int height)
    {
        var samples = new Samples(width * Fine, height * Fine);
        var rim = Rim * Math.Min(samples.Width, samples.Height);
        // The rightmost factor acts first: the sprite's own turn, then the 180, then the -28.
        var view = Rotations.FromEuler(-28, 0, 0) * Rotations.FromEuler(0, 180, 0) * turn;
        var triangles = ShownTriangles();
        // A picture of 64×64 pixels has 192 samples a side and a rim of 6.72. The margin of 9.72
        // leaves one pixel free outside the rim.
        var places = Fit(Array.ConvertAll(model.Vertices, vertex => Vector3.Transform(vertex, view)), triangles, samples, rim + Fine);
        for (var i = 0; i < triangles.Length; i += 3)
        {
            var (a, b, c) = (triangles[i], triangles[i + 1], triangles[i + 2]);
            samples.Fill(places[a], places[b], places[c], Lit(a, view), Lit(b, view), Lit(c, view));
        }
        samples.Surround(rim);
        return samples.Shrink();
    }

    /// <summary>
    /// The alpha of 1 is how Samples tells drawn from empty. A vertex without a colour is white,
    /// and one without a normal counts as facing the light. Full light is (1.3, 1.26, 1.21), so
    /// bright colours are cut off at 1.
    /// </summary>
    private Vector4 Lit(int vertex, Quaternion view)
    {
        var color = vertex < model.Colors.Length ? model.Colors[vertex] : Color.White;
        var facing = vertex < model.Normals.Length ? Vector3.Dot(Vector3.Transform(model.Normals[vertex], view), ToLight) : 1;
        var light = new Vector3(0.8f, 0.8f, 0.88f) + new Vector3(0.5f, 0.46f, 0.33f) * MathF.Max(facing, 0);
        return new Vector4(Vector3.Min(new Vector3(color.R, color.G, color.B) * light, Vector3.One), 1);
    }

    /// <summary>Scales the projected vertices to fill the picture up to its margin, with y pointing down.</summary>
    private static Vector3[] Fit(Vector3[] places, int[] shown, Samples samples, float margin)
    {
        var box = Bounds.Empty;
        // Only shown vertices count, so a single part still fills the picture. All places are
        // converted below, because the triangles index the full array.
        foreach (var vertex in shown) box = box.With(places[vertex]);
        var scale = MathF.Min((samples.Width - 2 * margin) / box.Size.X, (samples.Height - 2 * margin) / box.Size.Y);
        var middle = new Vector3(samples.Width, samples.Height, 0) / 2;
        return Array.ConvertAll(places, place => middle + (place - box.Center) * new Vector3(scale, -scale, 1));
    }

    private sealed class Samples(int width, int height)
    {
        private readonly Vector4[] _colors = new Vector4[width * height];
        private readonly float[] _depths = new float[width * height];

        public int Width => width;

        public int Height => height;

        public void Fill(Vector3 a, Vector3 b, Vector3 c, Vector4 colorA, Vector4 colorB, Vector4 colorC)
        {
            var area = Area(a, b, c);
            // The negated comparison also rejects NaN, along with triangles seen edge-on, before
            // anything is divided by the area.
            if (!(MathF.Abs(area) > 1e-6f)) return;
            var (low, high) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
            for (var y = Math.Max((int)low.Y, 0); y <= high.Y && y < height; y++)
            {
                for (var x = Math.Max((int)low.X, 0); x <= high.X && x < width; x++)
                {
                    var point = new Vector3(x + 0.5f, y + 0.5f, 0);
                    // Dividing by the signed area makes all three weights positive inside the
                    // triangle for either winding, so back faces are drawn too.
                    var (u, v, w) = (Area(point, b, c) / area, Area(a, point, c) / area, Area(a, b, point) / area);
                    var (at, depth) = (y * width + x, a.Z * u + b.Z * v + c.Z * w);
                    // Smaller depth is nearer. Depths are compared only where alpha marks a drawn
                    // sample, so they need no starting value.
                    if (u < 0 || v < 0 || w < 0 || (_colors[at].W > 0 && _depths[at] <= depth)) continue;
                    (_depths[at], _colors[at]) = (depth, colorA * u + colorB * v + colorC * w);
                }
            }
        }

        /// <summary>Draws the dark rim as a disc around each sample at the model's edge.</summary>
        public void Surround(float radius)
        {
            // A copy of the silhouette, so that rim samples painted below aren't taken for the
            // model.
            var filled = Array.ConvertAll(_colors, color => color.W > 0);
            var reach = (int)radius;
            // Leaves out the first and last row, so that the neighbours above and below stay
            // inside the array.
            for (var at = width; at < filled.Length - width; at++)
            {
                if (!filled[at] || (filled[at - 1] && filled[at + 1] && filled[at - width] && filled[at + width])) continue;
                var (row, column) = Math.DivRem(at, width);
                for (var y = Math.Max(row - reach, 0); y <= row + reach && y < height; y++)
                    for (var x = Math.Max(column - reach, 0); x <= column + reach && x < width; x++)
                        if (!filled[y * width + x] && new Vector2(x - column, y - row).Length() <= radius) _colors[y * width + x] = RimColor;
            }
        }

        public byte[] Shrink()
        {
            var sums = new Vector4[_colors.Length / (Fine * Fine)];
            // With a width of 6 samples, sample 20 is in row 3, column 2, and so belongs to pixel
            // 1 * 2 + 0 = 2.
            for (var at = 0; at < _colors.Length; at++) sums[at / width / Fine * (width / Fine) + at % width / Fine] += _colors[at];
            var channels = MemoryMarshal.Cast<Vector4, float>(sums.AsSpan());
            var pixels = new byte[channels.Length];
            // Empty samples add nothing, which premultiplies the colour: 3 of 9 samples covered
            // give an alpha of 85.
            for (var i = 0; i < pixels.Length; i++) pixels[i] = (byte)MathF.Min(MathF.Round(channels[i] * 255 / (Fine * Fine)), 255);
            return pixels;
        }

        private static float Area(Vector3 a, Vector3 b, Vector3 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
    }
}
