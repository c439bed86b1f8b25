/*
 * Turns the marks of a placed layout into quads on a CanvasPen. Draw sends the same marks through
 * DrawLetters up to three times, and the passes differ only in ink, colour, offset and the face
 * flag. Letters and the sprites that were found end in DrawBox, which leans and turns their
 * corners. The layout must have been placed at the same font size, since its marks hold finished
 * positions.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>Draws a finished layout: all shadows first, then all rims, then the letters, so that no letter covers its neighbour.</summary>
internal static class TextPainter
{
    private const float Slant = 0.2f;

    public static void Draw(CanvasPen pen, TextLayout layout, float fontSize, Color color, TextStyle? style, int visible)
    {
        if (style is { ShadowColor.A: > 0 })
        {
            // The shadow takes its edge from the rim's width, so it follows the rimmed letter and
            // not the bare one. Its alpha is multiplied by the label's, so both fade together.
            var ink = new Ink(InkKind.Letter, Byte(DistanceField.At(style.OutlineWidth)), Byte(DistanceField.Span(style.ShadowSoftness)));
            DrawLetters(pen, layout, fontSize, style.ShadowColor.WithAlpha(style.ShadowColor.A * color.A), ink, style.ShadowOffset * fontSize, visible, false);
        }
        if (style is { OutlineWidth: > 0, OutlineColor.A: > 0 })
        {
            var ink = new Ink(InkKind.Letter, Byte(DistanceField.At(style.OutlineWidth)));
            DrawLetters(pen, layout, fontSize, style.OutlineColor.WithAlpha(style.OutlineColor.A * color.A), ink, Vector2.Zero, visible, false);
        }
        // Only this pass sets face, so sprites are drawn once, without shadow or rim, and colour
        // tags leave the passes below alone.
        DrawLetters(pen, layout, fontSize, color, new Ink(InkKind.Letter, Byte(DistanceField.Edge)), Vector2.Zero, visible, true);
    }

    private static void DrawLetters(CanvasPen pen, TextLayout layout, float fontSize, Color color, Ink ink, Vector2 offset, int visible, bool face)
    {
        var marks = layout.Marks;
        for (var i = 0; i < marks.Count; i++)
        {
            var piece = layout.Pieces[marks[i].Piece];
            // Marks are in reading order, so the first one past the limit ends the pass. With
            // visible at 3, the marks with 0, 1 and 2 characters before them are drawn.
            if (marks[i].Before >= visible) return;
            if (piece.Gap != 0 || piece.IsSpace) continue;
            var size = fontSize * piece.Size;
            // Rise is a fraction of the label's font size, so a size tag doesn't scale it.
            var place = marks[i].Place + offset + new Vector2(0, piece.Rise * fontSize);
            var letters = layout.LettersOf(piece);
            if (piece.IsPicture)
            {
                if (face) DrawSprite(pen, piece, place, size, letters.CapHeight, color);
                continue;
            }
            var letter = letters.Get(piece.Character);
            if (letter.Box.IsEmpty) continue;
            var shown = face && piece.Color is { } own ? own.WithAlpha(own.A * color.A) : color;
            var box = new Rect(place + letter.Box.Min * size, letter.Box.Size * size);
            var lean = piece.Slanted ? Slant : 0;
            // Letters turn about half their advance and half the height of a capital. The point
            // includes the offset, so a shadow turns in step with its letter.
            var middle = place + new Vector2(letter.Advance, letters.CapHeight) * size / 2;
            DrawBox(pen, null, box, letter.Uv, shown.WithAlpha(shown.A * piece.Alpha), ink, place.Y, lean, piece.Turn, middle);
        }
    }

    private static void DrawSprite(CanvasPen pen, in TextPiece piece, Vector2 place, float size, float capHeight, Color color)
    {
        var height = size * TextLayout.PictureHeight;
        var shape = piece.Sprite?.Size ?? Vector2.One;
        // Centres the sprite on half the height of a capital. With size 100 and a cap height of
        // 0.7, it is 120 high and reaches from 25 below the baseline to 95 above it.
        var box = new Rect(place.X, place.Y + (capHeight * size - height) / 2, height * shape.X / shape.Y, height);
        var tint = (piece.Tinted ? piece.Color ?? color : Color.White).WithAlpha(color.A * piece.Alpha);
        if (piece.Sprite is not { } sprite)
        {
            pen.DrawFrame(box.Grow(-height * 0.15f), height * 0.06f, color.WithAlpha(color.A * piece.Alpha * 0.6f));
            return;
        }
        var picture = sprite.Draw(box.Width * pen.Density, box.Height * pen.Density);
        DrawBox(pen, picture.Texture, box, picture.Uv, tint, new Ink(picture.Plain ? InkKind.Plain : InkKind.Art), place.Y, 0, piece.Turn, box.Center);
    }

    private static void DrawBox(CanvasPen pen, Texture? texture, Rect box, UvBox uv, Color color, Ink ink, float line, float lean, float turn, Vector2 middle)
    {
        var (min, max) = (box.Min, box.Max);
        // The shift grows with the distance from the baseline, which itself stays put. At a lean
        // of 0.2, a corner 50 above moves 10 to the right, and one 10 below moves 2 to the left.
        var (low, high) = ((min.Y - line) * lean, (max.Y - line) * lean);
        Vector2 a = new(min.X + low, min.Y), b = new(min.X + high, max.Y), c = new(max.X + high, max.Y), d = new(max.X + low, min.Y);
        if (turn != 0)
        {
            var around = Matrix3x2.CreateRotation(turn * Rotations.ToRadians, middle);
            (a, b, c, d) = (Vector2.Transform(a, around), Vector2.Transform(b, around), Vector2.Transform(c, around), Vector2.Transform(d, around));
        }
        pen.Draw(texture, a, b, c, d, uv, color, ink);
    }

    /// <summary>
    /// Adding a half rounds to the nearest step, so 0.5 becomes 128.
    /// </summary>
    private static byte Byte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
}
