using System;
using System.Collections.Generic;
using System.Numerics;
using System.Text;

namespace Engine;

/// <summary>Breaks a text into lines and positions its pieces. It reuses its lists, so a changing counter doesn't allocate memory.</summary>
internal sealed class TextLayout
{
    /// <summary>The height of a sprite in a line, as a multiple of the font size.</summary>
    public const float PictureHeight = 1.2f;

    private const int Ellipsis = '…';

    private readonly List<TextPiece> _pieces = [];
    private readonly List<Line> _lines = [];
    private readonly List<Mark> _marks = [];
    private int _count;
    private Letters _letters = Letters.Of(LetterWeight.Bold);
    private Letters _heavy = Letters.Of(LetterWeight.Black);

    /// <summary>The position of a piece, and the number of characters before it.</summary>
    public readonly record struct Mark(int Piece, int Before, Vector2 Place);

    /// <summary>Dots is the index of the piece with the three dots, if the line was cut.</summary>
    private record struct Line(int First, int End, float Width, float Above, float Below, int? Dots = null)
    {
        public readonly float Height => Above + Below;
    }

    public IReadOnlyList<TextPiece> Pieces => _pieces;

    /// <summary>All positioned pieces in reading order.</summary>
    public IReadOnlyList<Mark> Marks => _marks;

    /// <summary>The number of characters and sprites in the text.</summary>
    public int Count => _count;

    public float FirstLineHeight => _lines[0].Height;

    /// <summary>True if a word was wider than a line.</summary>
    public bool BrokeWord { get; private set; }

    /// <summary>True if some of the text was left out.</summary>
    public bool WasCut { get; private set; }

    /// <summary>The size of the lines that the last <see cref="Break"/> made.</summary>
    public Vector2 Size { get; private set; }

    public void Read(string text, float fontSize, LetterWeight weight, bool capital)
    {
        _letters = Letters.Of(weight);
        _heavy = Letters.Of(LetterWeight.Black);
        TextTags.Read(text, fontSize, _pieces);
        if (capital) Capitalise();
        _count = _pieces.Count;
    }

    public Letters LettersOf(in TextPiece piece) => piece.Heavy ? _heavy : _letters;

    /// <summary>Breaks the text into lines. A word that is wider than a line is split.</summary>
    public void Break(float fontSize, float width, float lineSpacing)
    {
        _lines.Clear();
        WasCut = BrokeWord = false;
        _pieces.RemoveRange(_count, _pieces.Count - _count);
        int first = 0, space = -1;
        var (at, atSpace) = (0f, 0f);
        for (var i = 0; i < _count; i++)
        {
            var piece = _pieces[i];
            if (piece.Character == TextPiece.LineBreak)
            {
                Add(first, i, fontSize);
                (first, space, at) = (i + 1, -1, 0);
                continue;
            }
            var advance = Advance(piece, fontSize);
            if (piece.IsSpace) (space, atSpace) = (i, at + advance);
            else if (at + advance > width && i > first)
            {
                var end = space >= first ? space : i;
                BrokeWord |= space < first;
                Add(first, end, fontSize);
                first = space >= first ? space + 1 : i;
                at = space >= 0 ? at - atSpace : 0;
                space = -1;
            }
            at += advance;
        }
        Add(first, _count, fontSize);
        Measure(lineSpacing);
    }

    /// <summary>Leaves out what doesn't fit. Each shortened line ends in three dots.</summary>
    public void Cut(float fontSize, Vector2 room, float lineSpacing)
    {
        var kept = 1;
        var height = _lines[0].Height;
        while (kept < _lines.Count && height + _lines[kept].Height * lineSpacing <= room.Y) height += _lines[kept++].Height * lineSpacing;
        var lostLines = kept < _lines.Count;
        _lines.RemoveRange(kept, _lines.Count - kept);
        for (var i = 0; i < kept; i++)
            if (_lines[i].Width > room.X || (lostLines && i == kept - 1)) _lines[i] = Shorten(_lines[i], fontSize, room.X);
        Measure(lineSpacing);
    }

    /// <summary>Positions every piece within a rectangle.</summary>
    public void Place(float fontSize, Rect rect, Alignment alignment, float lineSpacing)
    {
        _marks.Clear();
        var part = alignment.Part();
        var y = rect.Y + rect.Height * part.Y + Size.Y * (1 - part.Y);
        for (var i = 0; i < _lines.Count; i++)
        {
            var line = _lines[i];
            y -= i == 0 ? line.Above : line.Above + line.Height * (lineSpacing - 1);
            var x = rect.X + (rect.Width - line.Width) * part.X;
            for (var piece = line.First; piece < line.End; piece++)
            {
                _marks.Add(new Mark(piece, piece, new Vector2(x, y)));
                x += Advance(_pieces[piece], fontSize);
            }
            if (line.Dots is { } dots) _marks.Add(new Mark(dots, line.End, new Vector2(x, y)));
            y -= line.Below;
        }
    }

    /// <summary>Only words get a capital letter: "x3" stays as it is.</summary>
    private void Capitalise()
    {
        var first = _pieces.FindIndex(piece => piece.Character != 0 && !piece.IsSpace);
        if (first < 0 || first + 1 == _pieces.Count || !IsLetter(first) || !IsLetter(first + 1)) return;
        _pieces[first] = _pieces[first] with { Character = Rune.ToUpperInvariant(new Rune(_pieces[first].Character)).Value };

        bool IsLetter(int piece) => Rune.IsLetter(new Rune(_pieces[piece].Character));
    }

    private Line Shorten(Line line, float fontSize, float room)
    {
        WasCut = true;
        var look = line.End > line.First ? _pieces[line.First] : new TextPiece { Size = 1, Alpha = 1 };
        var (end, width) = (line.First, 0f);
        while (end < line.End && width + Advance(_pieces[end], fontSize) + Advance(Dots(_pieces[end]), fontSize) <= room)
            width += Advance(_pieces[end++], fontSize);
        while (end > line.First && _pieces[end - 1].IsSpace) width -= Advance(_pieces[--end], fontSize);
        var dots = Dots(end > line.First ? _pieces[end - 1] : look);
        var withDots = width + Advance(dots, fontSize);
        if (withDots > room) return line with { End = end, Width = width };
        _pieces.Add(dots);
        return line with { End = end, Width = withDots, Dots = _pieces.Count - 1 };

        static TextPiece Dots(TextPiece like) => like with { Character = Ellipsis, Sprite = null, Missing = false, Gap = 0 };
    }

    private float Advance(in TextPiece piece, float fontSize)
    {
        if (piece.Gap != 0) return piece.Gap * fontSize;
        if (!piece.IsPicture) return LettersOf(piece).Get(piece.Character).Advance * piece.Size * fontSize;
        var shape = piece.Sprite?.Size ?? Vector2.One;
        return shape.X / shape.Y * PictureHeight * piece.Size * fontSize;
    }

    private void Add(int first, int end, float fontSize)
    {
        var (width, trailing, above, below) = (0f, 0f, 0f, 0f);
        for (var i = first; i < end; i++)
        {
            var piece = _pieces[i];
            var advance = Advance(piece, fontSize);
            width += advance;
            trailing = piece.IsSpace ? trailing + advance : 0;
            Stretch(piece, ref above, ref below);
        }
        if (first >= end) Stretch(new TextPiece { Size = 1 }, ref above, ref below);
        _lines.Add(new Line(first, end, width - trailing, above * fontSize, below * fontSize));
    }

    private void Stretch(in TextPiece piece, ref float above, ref float below)
    {
        above = Math.Max(above, _letters.Ascent * piece.Size + piece.Rise);
        below = Math.Max(below, _letters.Descent * piece.Size - piece.Rise);
    }

    private void Measure(float lineSpacing)
    {
        var size = Vector2.Zero;
        for (var i = 0; i < _lines.Count; i++)
        {
            var height = _lines[i].Height;
            size = new Vector2(Math.Max(size.X, _lines[i].Width), size.Y + (i == 0 ? height : height * lineSpacing));
        }
        Size = size;
    }
}
