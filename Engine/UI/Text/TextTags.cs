/*
 * Turns marked-up text into a flat list of pieces, each with its complete style, so that later
 * steps needn't know about tags. Read walks the text once: it offers each bracketed stretch to
 * TryTag and stores whatever is refused as characters. The current style is in _look, which Put
 * copies into each new piece. Opening a style tag saves the style before it under the tag's name,
 * and TryClose takes it back from there. A reader serves a single call, so no style leaks into the
 * next text.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>
/// Reads a text with tags into pieces. A tag that is never closed runs to the end; whatever isn't a known tag is text.
/// </summary>
internal sealed class TextTags
{
    /// <summary>
    /// Counts both brackets. It also keeps a text full of stray brackets from being searched to its
    /// end again and again.
    /// </summary>
    private const int LongestTag = 160;
    private const float LargestNumber = 10_000;

    private readonly List<TextPiece> _pieces;
    private readonly float _fontSize;
    /// <summary>
    /// For each tag name, the styles that applied before its open tags, innermost on top. It stays
    /// null until a style tag is accepted.
    /// </summary>
    private Dictionary<string, Stack<TextPiece>>? _open;
    private TextPiece _look = new() { Size = 1, Alpha = 1 };

    /// <summary>
    /// The lower bound keeps TryLength from dividing by zero.
    /// </summary>
    private TextTags(List<TextPiece> pieces, float fontSize) => (_pieces, _fontSize) = (pieces, Math.Max(fontSize, 0.01f));

    /// <summary>Sizes in units become parts of the font size.</summary>
    public static void Read(string text, float fontSize, List<TextPiece> pieces)
    {
        pieces.Clear();
        var reader = new TextTags(pieces, fontSize);
        for (var i = 0; i < text.Length;)
        {
            // For "<b>", length is 2: the tag is the one character "b", and i moves on by 3.
            // Requiring more than 1 leaves "<>" as text, and TryTag relies on getting at least one
            // character.
            if (text[i] == '<' && text.AsSpan(i, Math.Min(text.Length - i, LongestTag)).IndexOf('>') is > 1 and var length
                && reader.TryTag(text.AsSpan(i + 1, length - 1)))
            {
                i += length + 1;
                continue;
            }
            // The result can be ignored: a lone surrogate gives the replacement character and
            // still uses up one char, so the loop moves on.
            Rune.DecodeFromUtf16(text.AsSpan(i), out var character, out var used);
            i += used;
            reader.Put(character);
        }
    }

    private void Put(Rune character)
    {
        // A line end of "\r\n" thus gives a single break.
        if (character.Value == '\r') return;
        // Joining and formatting characters have no picture.
        var kind = Rune.GetUnicodeCategory(character);
        // Line feed and tab are control characters too, but the layout needs them. A combining
        // accent is dropped, so an "e" followed by one shows as a plain "e".
        if (character.Value is not ('\n' or '\t')
            && kind is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark)
            return;
        Put(character.Value);
    }

    private void Put(int character) => _pieces.Add(_look with { Character = character });

    /// <summary>
    /// Returns false for what should show as text. Each case checks its value before it changes
    /// _look, so a refused tag leaves no trace.
    /// </summary>
    private bool TryTag(ReadOnlySpan<char> tag)
    {
        // A stray bracket must not swallow the tag behind it.
        if (tag.Contains('<')) return false;
        if (tag[0] == '/') return TryClose(tag[1..].ToString());
        var end = tag.IndexOfAny('=', ' ');
        var name = (end < 0 ? tag : tag[..end]).ToString().ToLowerInvariant();
        var value = end >= 0 && tag[end] == '=' ? Unquote(tag[(end + 1)..]) : "";
        var before = _look;
        switch (name)
        {
            case "br":
                Put(TextPiece.LineBreak);
                return true;
            case "sprite":
                PutSprite(tag[6..]);
                return true;
            case "space":
                if (!TryLength(value, out var gap)) return false;
                // A gap of 0 marks an ordinary piece, so an empty space must not be stored; it
                // would be measured as a letter.
                if (gap != 0) _pieces.Add(_look with { Gap = gap });
                return true;
            case "b":
                _look.Heavy = true;
                break;
            case "i":
                _look.Slanted = true;
                break;
            case "color":
                if (!TryColor(value, out var color)) return false;
                _look.Color = color;
                break;
            case "alpha":
                // The value is hexadecimal: "#80" gives 128 / 255, about 0.5. It replaces the
                // alpha of an outer tag and isn't multiplied by it.
                if (!byte.TryParse(value.TrimStart('#'), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var alpha)) return false;
                _look.Alpha = alpha / 255f;
                break;
            case "size":
                if (!TryLength(value, out var size) || size <= 0) return false;
                _look.Size = size;
                break;
            case "voffset":
                if (!TryLength(value, out var rise)) return false;
                _look.Rise = rise;
                break;
            case "rotate":
                if (!TryNumber(value, out var turn)) return false;
                _look.Turn = turn;
                break;
            case "font":
                // There is one font; the tag is known so that it doesn't show.
                break;
            default:
                return false;
        }
        _open ??= new(StringComparer.OrdinalIgnoreCase);
        if (!_open.TryGetValue(name, out var stack)) _open.Add(name, stack = []);
        // Tags that put a piece have returned already, so only those that last until closed get
        // here.
        stack.Push(before);
        return true;
    }

    /// <summary>Undoes only what this tag has changed, because tags may overlap.</summary>
    private bool TryClose(string name)
    {
        // A closing "br" isn't listed and shows as text. Those of "sprite" and "space" vanish
        // without effect, since these tags are never stacked.
        if (name.ToLowerInvariant() is not ("b" or "i" or "color" or "alpha" or "size" or "voffset" or "rotate" or "font" or "sprite" or "space")) return false;
        // A known closing tag without an opening one is swallowed.
        if (_open is null || !_open.TryGetValue(name, out var stack) || !stack.TryPop(out var before)) return true;
        // In "<b><i>x</b>y</i>", the first closing tag resets only the weight, so y is still
        // slanted.
        switch (name.ToLowerInvariant())
        {
            case "b": _look.Heavy = before.Heavy; break;
            case "i": _look.Slanted = before.Slanted; break;
            case "color": _look.Color = before.Color; break;
            case "alpha": _look.Alpha = before.Alpha; break;
            case "size": _look.Size = before.Size; break;
            case "voffset": _look.Rise = before.Rise; break;
            case "rotate": _look.Turn = before.Turn; break;
        }
        return true;
    }

    /// <summary>Reads the rest of a sprite tag: ="Sheet" name=Sheet_4, name="Sheet_4", or just ="Name". A colour or "tint" may be added.</summary>
    private void PutSprite(ReadOnlySpan<char> rest)
    {
        string sheet = "", name = "";
        // Works on a copy, so a colour or tint given here ends with this sprite.
        var piece = _look;
        while (rest.Length > 0)
        {
            rest = rest.TrimStart();
            // A space ends a part even inside quotes, so values can't contain one.
            var end = rest.IndexOf(' ');
            var part = end < 0 ? rest : rest[..end];
            rest = end < 0 ? default : rest[end..];
            var cut = part.IndexOf('=');
            // A bare "tint" has an empty value and turns tinting on; "tint=0" turns it off.
            var key = (cut < 0 ? part : part[..cut]).ToString().ToLowerInvariant();
            var value = cut < 0 ? "" : Unquote(part[(cut + 1)..]);
            if (key == "" && cut >= 0) sheet = value;
            else if (key == "name") name = value;
            else if (key == "tint") piece.Tinted = value != "0";
            else if (key == "color" && TryColor(value, out var color)) (piece.Color, piece.Tinted) = (color, true);
        }
        // Find fills in whichever of sheet and name is empty. An unknown sprite is still added, so
        // it takes up room and counts as a character.
        piece.Sprite = TextSprites.Find(sheet, name);
        piece.Missing = piece.Sprite is null;
        _pieces.Add(piece);
    }

    private static string Unquote(ReadOnlySpan<char> text) => text.Trim().Trim('"').ToString();

    private static bool TryColor(string text, out Color color)
    {
        color = text.ToLowerInvariant() switch
        {
            "red" => Color.Parse("#FF5A4F"),
            "green" => Color.Parse("#7BE05B"),
            "yellow" => Color.Parse("#FFD84A"),
            "orange" => Color.Parse("#FFA033"),
            "white" => Color.White,
            "black" => Color.Black,
            _ => Color.Clear,
        };
        // Clear stands for "not one of the names", and the text is then parsed as a colour code.
        return color != Color.Clear || Color.TryParse(text, out color);
    }

    /// <summary>Reads a length in units, in percent, or in "em", a multiple of the current font size.</summary>
    private bool TryLength(string text, out float length)
    {
        // At a font size of 36, "18" and "50%" both give 0.5. Within a size of 0.5, "1.5em" gives
        // 0.75, as only "em" depends on the tags around it.
        if (text.EndsWith("em", StringComparison.OrdinalIgnoreCase) && TryNumber(text[..^2], out length))
        {
            length *= _look.Size;
            return true;
        }
        if (text.EndsWith('%') && TryNumber(text[..^1], out length))
        {
            length /= 100;
            return true;
        }
        if (!TryNumber(text, out length)) return false;
        length /= _fontSize;
        return true;
    }

    /// <summary>
    /// The invariant culture reads "1.5" alike in every language. The comparison also refuses NaN
    /// and infinity, which would spoil the layout's sums.
    /// </summary>
    private static bool TryNumber(string text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && MathF.Abs(number) <= LargestNumber;
}
