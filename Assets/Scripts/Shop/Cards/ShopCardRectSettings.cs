/*
 * Copies a rectangle's layout to and from plain values, so that a card or popup record can hold
 * it. Of takes the values from a live rectangle and Apply writes the same six back, so the pair
 * can save and restore a layout.
 */
using System.Numerics;
using Engine;

namespace Tarnwick.Shop;

/// <summary>The layout of one rectangle. By default it hangs in the middle of its parent.</summary>
public sealed class ShopCardRectSettings
{
    [Authored] public Vector2 AnchoredPosition { get; set; }
    [Authored] public Vector2 AnchorMin { get; set; } = new(0.5f);
    [Authored] public Vector2 AnchorMax { get; set; } = new(0.5f);
    [Authored] public Vector2 Pivot { get; set; } = new(0.5f);
    [Authored] public Vector2 SizeDelta { get; set; }
    [Authored] public Quaternion Rotation { get; set; } = Quaternion.Identity;

    /// <summary>
    /// Builds a new object on each access, so changing the returned one can't alter the defaults
    /// for others.
    /// </summary>
    public static ShopCardRectSettings DefaultPreset => new();

    public static ShopCardRectSettings Of(RectTransform rect) => new()
    {
        AnchoredPosition = rect.AnchoredPosition, AnchorMin = rect.AnchorMin, AnchorMax = rect.AnchorMax, Pivot = rect.Pivot,
        SizeDelta = rect.SizeDelta, Rotation = rect.LocalRotation,
    };

    /// <summary>
    /// Overwrites all six values, so an entry left at its default resets the rectangle too. Anchors
    /// and pivot go first because position and size are measured from them.
    /// </summary>
    public void Apply(RectTransform rect)
    {
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (AnchorMin, AnchorMax, Pivot);
        (rect.AnchoredPosition, rect.SizeDelta, rect.LocalRotation) = (AnchoredPosition, SizeDelta, Rotation);
    }
}
