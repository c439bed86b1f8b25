using System.Numerics;
using Engine;

namespace Corvane.Utility;

public static class CameraExt
{
    /// <summary>
    /// Where a thing of the world appears in a rectangle of the interface, in the rectangle's own space. A canvas that
    /// lies on the window has no camera of its own. Zero when the rectangle's plane can't be seen there.
    /// </summary>
    public static Vector2 WorldToAnchoredPosition(
        this Camera worldCamera, Vector3 worldPosition, RectTransform rectTransform, Camera? screenCamera = null)
    {
        var seen = worldCamera.WorldToScreen(worldPosition);
        var pixel = new Vector2(seen.X, seen.Y);
        var ray = screenCamera?.ScreenToRay(pixel) ?? new Ray(new Vector3(pixel, 0), Vector3.UnitZ);
        var facing = Vector3.Dot(ray.Direction, rectTransform.Forward);
        var distance = Vector3.Dot(rectTransform.Position - ray.Origin, rectTransform.Forward) / facing;
        if (!float.IsFinite(distance) || (screenCamera is not null && distance < 0)) return Vector2.Zero;
        var point = rectTransform.ToLocalPoint(ray.At(distance));
        return new Vector2(point.X, point.Y);
    }
}
