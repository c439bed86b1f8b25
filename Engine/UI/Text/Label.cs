using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>What happens to a text that is too long for its rectangle.</summary>
public enum TextFit
{
    /// <summary>It shrinks down to <see cref="Label.MinFontSize"/>, and then ends in three dots.</summary>
    Shrink = 0,

    /// <summary>It keeps its size and ends in three dots.</summary>
    Ellipsis = 1,

    /// <summary>It runs over the edge.</summary>
    Overflow = 2,
}

/// <summary>
/// Draws a text, which can have tags for colour, size, sprites and more. By default it stays inside its rectangle. A side of
/// length 0 sets no limit.
/// </summary>
public sealed class Label : Graphic, ILayoutElement
{
    /// <summary>Stands for a missing sprite in <see cref="PlainText"/>.</summary>
    public const char MissingSprite = '\uFFFD';

    private readonly TextLayout _layout = new();
    private string _text = "";
    private bool _read;
    private bool _placed;
    private float _usedSize;
    private float _preferredWidth = -1;
    private (float Width, float Height) _preferredHeight = (-1, 0);

    public Label() => RayTarget = false;

    [Authored]
    public string Text
    {
        get => _text;
        set
        {
            value ??= "";
            if (_text == value) return;
            _text = value;
            Reread();
        }
    }

    [Authored]
    public float FontSize { get; set => Set(ref field, value); } = 36;

    /// <summary>The smallest size to which the text may shrink. 0 stands for half the font size.</summary>
    [Authored]
    public float MinFontSize { get; set => Set(ref field, value); }

    /// <summary>Whether lines break at the edge of the rectangle.</summary>
    [Authored]
    public bool Wrap { get; set => Set(ref field, value); }

    /// <summary>The greatest width that the label asks a layout for, so that a panel that grows with its text stays inside the window.</summary>
    [Authored]
    public float MaxWidth { get; set => Set(ref field, value); } = float.MaxValue;

    [Authored]
    public TextFit Fit { get; set => Set(ref field, value); }

    [Authored]
    public Alignment Alignment { get; set => Set(ref field, value); } = Alignment.Center;

    [Authored]
    public LetterWeight Weight { get; set => Set(ref field, value); } = LetterWeight.Bold;

    /// <summary>Outline and shadow. If it is null, letters have neither.</summary>
    [Authored]
    public TextStyle? Style { get; set => Set(ref field, value); } = TextStyle.Default;

    /// <summary>The distance between lines, as a multiple of their height.</summary>
    [Authored]
    public float LineSpacing { get; set => Set(ref field, value); } = 1;

    /// <summary>How many characters are shown, for a typewriter effect. Tags don't count, and a sprite counts as one.</summary>
    [Authored]
    public int MaxVisibleCharacters { get; set => base.Set(ref field, value); } = int.MaxValue;

    /// <summary>The number of characters and sprites.</summary>
    public int CharacterCount
    {
        get
        {
            Read();
            return _layout.Count;
        }
    }

    /// <summary>The text without sprites and known tags.</summary>
    public string PlainText
    {
        get
        {
            var pieces = new List<TextPiece>();
            TextTags.Read(_text, FontSize, pieces);
            return string.Concat(pieces.ConvertAll(piece =>
                piece.Missing ? $"{MissingSprite}" : piece.IsPicture ? "" : char.ConvertFromUtf32(piece.Character)));
        }
    }

    /// <summary>The width of the longest line, without added line breaks or shrinking.</summary>
    public float PreferredWidth => _preferredWidth < 0 ? _preferredWidth = GetPreferredSize(float.MaxValue).X : _preferredWidth;

    /// <summary>The height at the present width, without shrinking.</summary>
    public float PreferredHeight
    {
        get
        {
            var width = Wrap && RectTransform.Size.X > 0 ? RectTransform.Size.X : float.MaxValue;
            if (_preferredHeight.Width != width) _preferredHeight = (width, GetPreferredSize(width).Y);
            return _preferredHeight.Height;
        }
    }

    /// <summary>The actual font size, which is smaller than <see cref="FontSize"/> if the text had to shrink.</summary>
    public float ShownFontSize
    {
        get
        {
            Place();
            return _usedSize;
        }
    }

    /// <summary>The size of the text as it is shown.</summary>
    public Vector2 ShownSize
    {
        get
        {
            Place();
            return _layout.Size;
        }
    }

    /// <summary>True if the text didn't fit even at its smallest size.</summary>
    public bool IsCut
    {
        get
        {
            Place();
            return _layout.WasCut;
        }
    }

    public Vector2 GetPreferredSize(float width)
    {
        Read();
        _placed = false;
        _layout.Break(FontSize, width, LineSpacing);
        return _layout.Size;
    }

    LayoutSize ILayoutElement.Measure(Axis axis) =>
        axis == Axis.Horizontal ? new LayoutSize(0, Math.Min(PreferredWidth, MaxWidth), -1) : new LayoutSize(0, PreferredHeight, -1);

    protected internal override Rect Reach
    {
        get
        {
            // Tags can move letters outside the lines. If the text stays inside its rectangle, it needn't be laid out to
            // know its bounds.
            var rect = RectTransform.Rect;
            if (Fit != TextFit.Overflow && !rect.IsEmpty) return rect.Grow(FontSize);
            Place();
            var part = Alignment.Part();
            return new Rect(rect.Min + (rect.Size - _layout.Size) * part, _layout.Size).Union(rect).Grow(_usedSize * 0.5f);
        }
    }

    protected internal override void Draw(CanvasPen pen)
    {
        Place();
        TextPainter.Draw(pen, _layout, _usedSize, Color, Style, MaxVisibleCharacters);
    }

    protected internal override void Resizing()
    {
        _placed = false;
        if (Wrap) Layouts.MarkDirty(RectTransform);
    }

    private new void Set<T>(ref T field, T value)
    {
        if (base.Set(ref field, value)) Reread();
    }

    private void Reread()
    {
        _read = _placed = false;
        _preferredWidth = -1;
        _preferredHeight = (-1, 0);
        if (!Hooks.Running) return;
        Redraw();
        Layouts.MarkDirty(RectTransform);
    }

    private void Read()
    {
        if (_read) return;
        _read = true;
        _layout.Read(_text, FontSize, Weight, Style is { Capital: true });
    }

    private void Place()
    {
        if (_placed) return;
        Read();
        _placed = true;
        var rect = RectTransform.Rect;
        // Half a unit of tolerance, so that a rounding error doesn't shrink a text in a rectangle of exactly its size.
        var room = new Vector2(rect.Width > 0 ? rect.Width + 0.5f : float.MaxValue, rect.Height > 0 ? rect.Height + 0.5f : float.MaxValue);
        var width = Wrap ? room.X : float.MaxValue;
        _usedSize = FontSize;
        _layout.Break(_usedSize, width, LineSpacing);
        if (Fit == TextFit.Shrink && (!Fits(room) || _layout.BrokeWord)) Shrink(room, width);
        if (Fit != TextFit.Overflow && !Fits(room)) Cut(room, width);
        _layout.Place(_usedSize, rect, Alignment, LineSpacing);
    }

    private bool Fits(Vector2 room) => _layout.Size.X <= room.X && _layout.Size.Y <= room.Y;

    private void Cut(Vector2 room, float width)
    {
        // Cutting doesn't help if the first line is too high, so it shrinks. A smaller text can have other, higher letters
        // in its first line, hence the loop.
        while (_layout.FirstLineHeight > room.Y)
        {
            _usedSize *= 0.99f * room.Y / _layout.FirstLineHeight;
            _layout.Break(_usedSize, width, LineSpacing);
        }
        _layout.Cut(_usedSize, room, LineSpacing);
    }

    private void Shrink(Vector2 room, float width)
    {
        var low = Math.Min(MinFontSize > 0 ? MinFontSize : FontSize / 2, FontSize);
        if (!Wrap)
        {
            // Without line breaks, width and height shrink in proportion.
            var part = Math.Min(room.X / _layout.Size.X, room.Y / _layout.Size.Y);
            _usedSize = Math.Max(FontSize * part * 0.999f, low);
        }
        else
        {
            var high = FontSize;
            for (var i = 0; i < 7; i++)
            {
                var middle = (low + high) / 2;
                _layout.Break(middle, width, LineSpacing);
                if (Fits(room) && !_layout.BrokeWord) low = middle;
                else high = middle;
            }
            _usedSize = low;
        }
        _layout.Break(_usedSize, width, LineSpacing);
    }
}
