using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Screens;

/// <summary>Lets a tiled pattern drift by one tile, again and again.</summary>
public sealed class ShopBackgroundAnimation : CanvasComponent
{
    [Authored] private float tileSize = 220;

    /// <summary>The seconds that one tile takes.</summary>
    [Authored] private float animationSpeed = 9;

    private Vector2 _rest;

    protected override void Waking() => _rest = RectTransform.AnchoredPosition;

    protected override void Updating()
    {
        var drift = (float)(Time.RealNow / animationSpeed % 1) * tileSize;
        RectTransform.AnchoredPosition = _rest + new Vector2(-drift, drift);
    }
}
