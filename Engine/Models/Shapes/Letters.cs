/*
 * Turns a text into flat-faced blocks, using a small pixel font. Make measures the whole word
 * first to centre it, then walks the letters again and places each one. For each letter, Strokes
 * merges the filled cells into a few rectangles, and Block sends the front, top and two ends of
 * each to the ModelBuilder. Cells are counted from the lower left of a letter as it is read, and
 * Make turns them into model units and mirrors them along x.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine.Models;

/// <summary>A word in block letters that stand upright and face along z; <c>at</c> is the middle of its lower edge.</summary>
internal sealed class Letters : Body
{
    /// <summary>
    /// Each letter in the font needs this many rows, all equally long: Strokes takes the width from
    /// the first row and indexes the others by it.
    /// </summary>
    private const int Rows = 5;

    /// <summary>Five rows from the top, "x" where there is colour.</summary>
    private static readonly Dictionary<char, string[]> Font = new()
    {
        ['A'] = ["xxx", "x x", "xxx", "x x", "x x"], ['B'] = ["xx ", "x x", "xx ", "x x", "xxx"], ['C'] = ["xxx", "x  ", "x  ", "x  ", "xxx"],
        ['D'] = ["xx ", "x x", "x x", "x x", "xx "], ['E'] = ["xxx", "x  ", "xx ", "x  ", "xxx"], ['F'] = ["xxx", "x  ", "xx ", "x  ", "x  "],
        ['G'] = ["xxxx", "x   ", "x xx", "x  x", "xxxx"], ['H'] = ["x x", "x x", "xxx", "x x", "x x"], ['I'] = ["x", "x", "x", "x", "x"],
        ['J'] = ["  x", "  x", "  x", "x x", "xxx"], ['K'] = ["x x", "x x", "xx ", "x x", "x x"], ['L'] = ["x  ", "x  ", "x  ", "x  ", "xxx"],
        ['M'] = ["x   x", "xx xx", "x x x", "x   x", "x   x"], ['N'] = ["x  x", "xx x", "x xx", "x  x", "x  x"], ['O'] = ["xxx", "x x", "x x", "x x", "xxx"],
        ['P'] = ["xxx", "x x", "xxx", "x  ", "x  "], ['Q'] = ["xxx ", "x x ", "x x ", "x x ", "xxxx"], ['R'] = ["xxx", "x x", "xx ", "x x", "x x"],
        ['S'] = ["xxx", "x  ", "xxx", "  x", "xxx"], ['T'] = ["xxx", " x ", " x ", " x ", " x "], ['U'] = ["x x", "x x", "x x", "x x", "xxx"],
        ['V'] = ["x x", "x x", "x x", "x x", " x "], ['W'] = ["x   x", "x   x", "x x x", "xx xx", "x   x"], ['X'] = ["x x", "x x", " x ", "x x", "x x"],
        ['Y'] = ["x x", "x x", "xxx", " x ", " x "], ['Z'] = ["xxx", "  x", " x ", "x  ", "xxx"], ['&'] = [" x ", "x x", " x ", "x x", " xx"],
        ['0'] = ["xxx", "x x", "x x", "x x", "xxx"], ['1'] = ["xx", " x", " x", " x", " x"], ['2'] = ["xxx", "  x", "xxx", "x  ", "xxx"],
        ['3'] = ["xxx", "  x", " xx", "  x", "xxx"], ['4'] = ["x x", "x x", "xxx", "  x", "  x"], ['5'] = ["xxx", "x  ", "xxx", "  x", "xxx"],
        ['6'] = ["xxx", "x  ", "xxx", "x x", "xxx"], ['7'] = ["xxx", "  x", "  x", "  x", "  x"], ['8'] = ["xxx", "x x", "xxx", "x x", "xxx"],
        ['9'] = ["xxx", "x x", "xxx", "  x", "xxx"], [' '] = ["  ", "  ", "  ", "  ", "  "], ['-'] = ["  ", "  ", "xx", "  ", "  "],
        ['!'] = ["x", "x", "x", " ", "x"], ['$'] = ["xxx", "xx ", "xxx", " xx", "xxx"],
    };

    [Authored(Required = true)]
    public string Text { get; set; } = "";

    [Authored]
    public float Height { get; set; } = 0.5f;

    [Authored]
    public float Depth { get; set; } = 0.06f;

    protected override void Make(ModelBuilder into, BuildScope scope)
    {
        var unit = Height / Rows;
        // Each letter adds its columns and one for the gap after it; starting at -1 takes off the
        // last gap. "HI" gives -1 + 4 + 2 = 5 columns.
        var width = -1;
        foreach (var letter in Text)
        {
            // An unknown letter is reported here once and adds no width. The loop below skips it
            // too, so the word stays centred.
            if (!Font.TryGetValue(letter, out var rows)) scope.Report($"there is no letter \"{letter}\", only capitals, digits and & - ! $", this);
            else width += rows[0].Length + 1;
        }
        // Read from the front, a word runs against x.
        var (left, shade) = (width * unit / 2, Shade(into, scope));
        foreach (var letter in Text)
        {
            if (!Font.TryGetValue(letter, out var rows)) continue;
            // The corner must be the one with the lowest x, which is the stroke's right end as
            // read, hence x + wide. With a unit of 0.1, "HI" starts at 0.25, and the first upright
            // of H spans 0.15 to 0.25.
            foreach (var (x, y, wide, high) in Strokes(rows))
                Block(into, shade, new Vector2(left - (x + wide) * unit, y * unit), new Vector2(wide, high) * unit);
            left -= (rows[0].Length + 1) * unit;
        }
    }

    /// <summary>Blocks that cover the letter: long uprights first, then what is left between them.</summary>
    private static IEnumerable<(int X, int Y, int Wide, int High)> Strokes(string[] rows)
    {
        // Marks cells that a block already covers, so that no two blocks overlap.
        var taken = new bool[rows[0].Length, Rows];
        // The first pass takes upright runs of three cells or more, the second what remains, as
        // strips one row high. "T" gives its stem of five cells first, then one cell on each side
        // of it.
        for (var least = 3; least >= 1; least -= 2)
        {
            for (var x = 0; x < rows[0].Length; x++)
            {
                for (var y = 0; y < Rows; y++)
                {
                    var high = 0;
                    while (y + high < Rows && IsFree(x, y + high)) high++;
                    // Blank and taken cells have a run of 0, so both passes skip them.
                    if (high < least) continue;
                    var wide = 1;
                    while (least == 1 && x + wide < rows[0].Length && IsFree(x + wide, y)) wide++;
                    // The width was measured in this row only, so the strip may not reach into the
                    // rows above; those get their own turn as y goes on.
                    if (least == 1) high = 1;
                    for (var i = 0; i < wide; i++)
                        for (var j = 0; j < high; j++) taken[x + i, y + j] = true;
                    yield return (x, y, wide, high);
                }
            }
        }

        // Here y counts from the bottom, but the font lists its rows from the top.
        bool IsFree(int x, int y) => !taken[x, y] && rows[Rows - 1 - y][x] == 'x';
    }

    /// <summary>Builds a letter's block without its back, which nobody sees.</summary>
    private void Block(ModelBuilder into, Func<float, Color> shade, Vector2 corner, Vector2 size)
    {
        var (low, high) = (new Vector3(corner, 0), new Vector3(corner + size, Depth));
        // Corners go around the edge of each face, because AddPolygon fans its triangles out from
        // the first one. It also settles their winding by the normal, so either direction will do.
        Side(Vector3.UnitZ, new(low.X, low.Y, high.Z), new(high.X, low.Y, high.Z), new(high.X, high.Y, high.Z), new(low.X, high.Y, high.Z));
        Side(Vector3.UnitY, new(low.X, high.Y, low.Z), new(high.X, high.Y, low.Z), new(high.X, high.Y, high.Z), new(low.X, high.Y, high.Z));
        Side(Vector3.UnitX, new(high.X, low.Y, low.Z), new(high.X, high.Y, low.Z), new(high.X, high.Y, high.Z), new(high.X, low.Y, high.Z));
        Side(-Vector3.UnitX, new(low.X, low.Y, low.Z), new(low.X, high.Y, low.Z), new(low.X, high.Y, high.Z), new(low.X, low.Y, high.Z));

        // Each face adds four vertices of its own; shared ones could hold only one normal, and the
        // edges would look rounded.
        void Side(Vector3 normal, Vector3 a, Vector3 b, Vector3 c, Vector3 d) =>
            into.AddPolygon(Add(a, normal), Add(b, normal), Add(c, normal), Add(d, normal));

        // The shade follows the height in the whole letter, not in the block, so that blocks side
        // by side match in colour.
        int Add(Vector3 at, Vector3 normal) => into.AddVertex(at, normal, shade(at.Y / Height));
    }
}
