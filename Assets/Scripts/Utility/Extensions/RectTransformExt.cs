using System.Numerics;
using Engine;

namespace Tarnwick.Utility.Extensions;

public static class RectTransformExt
{
    /// <summary>Puts a pooled object at the origin of a new parent, upright and at scale one.</summary>
    public static void AttachTo(this Transform item, Transform parent)
    {
        item.SetParent(parent, keepWorld: false);
        (item.LocalPosition, item.LocalRotation, item.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        if (item is RectTransform rect) rect.AnchoredPosition = Vector2.Zero;
    }

    /// <summary>Clamps a local point so that it keeps a margin to every edge. Where the margins overlap, the point is centred.</summary>
    public static Vector3 KeepInside(this RectTransform area, Vector3 point, Vector2 margin)
    {
        var reach = Vector2.Max(area.Size / 2 - margin, Vector2.Zero);
        return new Vector3(Vector2.Clamp(new Vector2(point.X, point.Y), area.Rect.Center - reach, area.Rect.Center + reach), point.Z);
    }
}
