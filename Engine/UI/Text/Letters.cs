using System;
using System.Collections.Generic;
using System.IO;
using SkiaSharp;

namespace Engine;

public enum LetterWeight
{
    Medium = 0,
    Bold = 1,
    Black = 2,
}

/// <summary>One weight of the font, with the widths and pictures of its letters. All lengths are fractions of the font size.</summary>
internal sealed class Letters
{
    private static readonly Letters?[] Loaded = new Letters?[3];

    private readonly SKFont _font;
    private readonly Dictionary<int, Letter> _letters = [];

    private Letters(string file)
    {
        var face = SKTypeface.FromFile(file) ?? throw new FileNotFoundException($"the font {file} is missing: the build copies it there");
        _font = new SKFont(face, DistanceField.Em) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
        var sizes = _font.Metrics;
        (Ascent, Descent, CapHeight) = (-sizes.Ascent / DistanceField.Em, sizes.Descent / DistanceField.Em, sizes.CapHeight / DistanceField.Em);
    }

    /// <summary>The height above the baseline.</summary>
    public float Ascent { get; }

    public float Descent { get; }

    public float CapHeight { get; }

    public static Letters Of(LetterWeight weight) =>
        Loaded[(int)weight] ??= new Letters(Path.Combine(AppContext.BaseDirectory, "Fonts", $"Roboto-{weight}.ttf"));

    /// <summary>Returns the font's empty box for a character that it lacks.</summary>
    public Letter Get(int character)
    {
        if (_letters.TryGetValue(character, out var letter)) return letter;
        var glyph = _font.GetGlyph(character);
        letter = new Letter(_font.GetGlyphWidths([glyph])[0] / DistanceField.Em, glyph, _font);
        _letters.Add(character, letter);
        return letter;
    }
}

/// <summary>One letter. Its picture is created when it is first drawn.</summary>
internal sealed class Letter(float advance, ushort glyph, SKFont font)
{
    private int _generation = -1;
    private UvBox _uv;
    private Rect _box;

    public float Advance => advance;

    /// <summary>The place of the picture, relative to the letter's start on the baseline.</summary>
    public Rect Box
    {
        get
        {
            Prepare();
            return _box;
        }
    }

    public UvBox Uv
    {
        get
        {
            Prepare();
            return _uv;
        }
    }

    private void Prepare()
    {
        if (_generation == ArtSheet.Generation) return;
        using var path = font.GetGlyphPath(glyph);
        if (path is null || path.IsEmpty)
        {
            (_box, _uv, _generation) = (default, default, ArtSheet.Generation);
            return;
        }
        var pixels = DistanceField.Draw(path, out var width, out var height, out _box);
        _uv = ArtSheet.Add(pixels, width, height);
        _generation = ArtSheet.Generation;
    }
}
