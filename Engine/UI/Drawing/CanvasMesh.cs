using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Consecutive quads with the same texture, which are one draw call. A null texture stands for the shared <see cref="ArtSheet"/>.</summary>
internal readonly record struct CanvasRun(Texture? Texture, int First, int Count);

/// <summary>The quads of one canvas in drawing order, with four vertices each.</summary>
internal sealed class CanvasMesh
{
    private CanvasVertex[] _vertices = new CanvasVertex[1024];
    private int _count;

    public List<CanvasRun> Runs { get; } = [];

    public ReadOnlySpan<CanvasVertex> Vertices => _vertices.AsSpan(0, _count);

    public int Pieces => _count / 4;

    public void Clear()
    {
        _count = 0;
        Runs.Clear();
    }

    /// <summary>Adds a quad and returns its four vertices to be filled.</summary>
    public Span<CanvasVertex> Add(Texture? texture)
    {
        if (_count + 4 > _vertices.Length) Array.Resize(ref _vertices, _vertices.Length * 2);
        if (Runs.Count > 0 && Runs[^1] is var last && last.Texture == texture) Runs[^1] = last with { Count = last.Count + 1 };
        else Runs.Add(new CanvasRun(texture, Pieces, 1));
        _count += 4;
        return _vertices.AsSpan(_count - 4, 4);
    }
}

/// <summary>Clips a polygon that crosses the edge of a mask.</summary>
internal static class CanvasCut
{
    public const int MostCorners = 8;

    public readonly record struct Corner(Vector2 Position, Vector2 Uv);

    public static int Cut(Span<Corner> corners, int count, Rect clip)
    {
        Span<Corner> kept = stackalloc Corner[MostCorners + 1];
        for (var side = 0; side < 4 && count > 0; side++)
        {
            var left = 0;
            for (var i = 0; i < count; i++)
            {
                var (a, b) = (corners[i], corners[(i + 1) % count]);
                var (inA, inB) = (Inside(a.Position, side, clip), Inside(b.Position, side, clip));
                if (inA >= 0) kept[left++] = a;
                if (inA >= 0 == inB >= 0) continue;
                var t = inA / (inA - inB);
                kept[left++] = new Corner(Vector2.Lerp(a.Position, b.Position, t), Vector2.Lerp(a.Uv, b.Uv, t));
            }
            count = Math.Min(left, MostCorners);
            kept[..count].CopyTo(corners);
        }
        return count;
    }

    private static float Inside(Vector2 point, int side, Rect clip) => side switch
    {
        0 => point.X - clip.X,
        1 => clip.X + clip.Width - point.X,
        2 => point.Y - clip.Y,
        _ => clip.Y + clip.Height - point.Y,
    };
}
