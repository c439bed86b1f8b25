using System;

namespace Engine;

/// <summary>A frame that is drawn only up to where it is filled, as progress bars need it.</summary>
public sealed class SlicedFilledImage : Graphic
{
    [Authored]
    public Sprite? Sprite { get; set => Set(ref field, value); }

    /// <summary>Right, left, up or down.</summary>
    [Authored]
    public FillMethod FillDirection { get; set => Set(ref field, value); }

    [Authored]
    public float FillAmount { get; set => Set(ref field, Math.Clamp(value, 0, 1)); } = 1;

    [Authored]
    public float PixelsPerUnitMultiplier { get; set => Set(ref field, value); } = 1;

    protected internal override void Draw(CanvasPen pen)
    {
        var rect = RectTransform.Rect;
        var shown = ImageFill.Part(rect, FillDirection, FillAmount);
        if (shown.IsEmpty) return;
        if (Sprite is null)
        {
            pen.Fill(shown, Color);
            return;
        }
        // The frame is drawn shorter, with all its corners. Only if it is too short for them is it cut off.
        var scale = NineSlice.Scale(Sprite, rect.Size, PixelsPerUnitMultiplier);
        var corners = (Sprite.Border * scale).Sum;
        var least = FillDirection is FillMethod.Left or FillMethod.Right ? corners.X / rect.Width : corners.Y / rect.Height;
        var place = ImageFill.Part(rect, FillDirection, Math.Clamp(least, FillAmount, 1));
        NineSlice.Draw(pen, Sprite, place, shown, scale, Color);
    }
}
