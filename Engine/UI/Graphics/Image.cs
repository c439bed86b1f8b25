using System;
using System.Numerics;

namespace Engine;

public enum ImageType
{
    Simple = 0,

    /// <summary>A frame whose corners keep their shape.</summary>
    Sliced = 1,
    Tiled = 2,
    Filled = 3,
}

/// <summary>A sprite in a rectangle; without a sprite, a plain colour.</summary>
public class Image : Graphic
{
    [Authored]
    public virtual Sprite? Sprite { get; set => Set(ref field, value); }

    [Authored]
    public ImageType Type { get; set => Set(ref field, value); }

    /// <summary>If true, the sprite keeps its proportions and is centred.</summary>
    [Authored]
    public bool PreserveAspect { get; set => Set(ref field, value); }

    /// <summary>For the types Sliced and Tiled: a larger number makes borders and tiles smaller.</summary>
    [Authored]
    public float PixelsPerUnitMultiplier { get; set => Set(ref field, value); } = 1;

    /// <summary>For the type Filled: the direction.</summary>
    [Authored]
    public FillMethod FillMethod { get; set => Set(ref field, value); }

    /// <summary>For the type Filled: how much of the image shows, from 0 to 1.</summary>
    [Authored]
    public float FillAmount { get; set => Set(ref field, Math.Clamp(value, 0, 1)); } = 1;

    protected internal override void Draw(CanvasPen pen)
    {
        var rect = RectTransform.Rect;
        if (Sprite is not { } sprite)
        {
            if (Type == ImageType.Filled) ImageFill.Draw(pen, Pictures.Solid, rect, FillMethod, FillAmount, Color);
            else pen.Fill(rect, Color);
            return;
        }
        if (PreserveAspect && Type is ImageType.Simple or ImageType.Filled) rect = Contain(rect, sprite.Size);
        switch (Type)
        {
            case ImageType.Sliced:
                NineSlice.Draw(pen, sprite, rect, CanvasPainter.Endless, NineSlice.Scale(sprite, rect.Size, PixelsPerUnitMultiplier), Color);
                break;
            case ImageType.Tiled:
                DrawTiles(pen, sprite, rect);
                break;
            case ImageType.Filled:
                ImageFill.Draw(pen, PictureFor(pen, sprite, rect), rect, FillMethod, FillAmount, Color);
                break;
            default:
                rect = Outline(sprite, rect);
                pen.Draw(PictureFor(pen, sprite, rect), rect, Color);
                break;
        }
    }

    protected internal override Rect Reach
    {
        get
        {
            var rect = RectTransform.Rect;
            if (Sprite is not { } sprite || sprite.Bleed == default) return rect;
            if (Type == ImageType.Simple) return Outline(sprite, rect);
            return Type == ImageType.Sliced ? (sprite.Bleed * NineSlice.Scale(sprite, rect.Size, PixelsPerUnitMultiplier)).Grow(rect) : rect;
        }
    }

    /// <summary>The rectangle together with the sprite's shadow or glow outside it.</summary>
    private static Rect Outline(Sprite sprite, Rect rect) => (sprite.Bleed * (rect.Size / sprite.Size)).Grow(rect);

    private static Picture PictureFor(CanvasPen pen, Sprite sprite, Rect rect) => sprite.Draw(rect.Width * pen.Density, rect.Height * pen.Density);

    private static Rect Contain(Rect room, Vector2 shape)
    {
        var size = shape * Math.Min(room.Width / shape.X, room.Height / shape.Y);
        return new Rect(room.Center - size / 2, size);
    }

    /// <summary>Tiles start at the upper left. The last ones are cut at the edge.</summary>
    private void DrawTiles(CanvasPen pen, Sprite sprite, Rect rect)
    {
        var size = Vector2.Max(sprite.Size / Math.Max(PixelsPerUnitMultiplier, 0.01f), Vector2.One);
        var picture = sprite.Draw(size.X * pen.Density, size.Y * pen.Density);
        for (var y = rect.Max.Y - size.Y; y > rect.Y - size.Y; y -= size.Y)
            for (var x = rect.X; x < rect.Max.X; x += size.X)
                NineSlice.DrawPart(pen, picture, rect, new Rect(new Vector2(x, y), size), picture.Uv, Color);
    }
}
