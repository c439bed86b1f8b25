using System;
using Engine;

namespace Tarnwick.LoadingScreens;

/// <summary>A picture that covers its rectangle in its own proportions; what is left over reaches out on both sides.</summary>
public sealed class CoverImage : Image
{
    protected override void Draw(CanvasPen pen)
    {
        if (Sprite is not { } sprite) return;
        var room = RectTransform.Rect;
        var size = sprite.Size * Math.Max(room.Width / sprite.Size.X, room.Height / sprite.Size.Y);
        pen.Draw(sprite.Draw(size.X * pen.Density, size.Y * pen.Density), new Rect(room.Center - size / 2, size), Color);
    }
}
