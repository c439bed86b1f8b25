using System.Numerics;
using Engine;
using Tarnwick.Shop;

namespace Tarnwick.UIManagement.Screens;

/// <summary>Arranges the cards of a module as its record says, and makes the module as high as they need.</summary>
public sealed class ShopModuleGridHandler : CanvasComponent
{
    private const float TITLE_SIZE = 170;
    private const float CLOCK_SIZE = 64;
    private const float BOTTOM_OFFSET = 48;

    [Authored(Required = true)] private GridLayout grid = null!;
    [Authored(Required = true)] private RectTransform module = null!;

    /// <summary>Packs have a size of their own and stand one below the other.</summary>
    public void SetSize(ShopModuleEntity entity, int cells, Vector2 packSize)
    {
        var layout = entity.Record;
        (grid.CellSize, grid.ConstraintCount) = entity.Type is ShopModuleType.Pack ? (packSize, 1) : (layout.CellSize, layout.ConstraintCount);
        grid.Spacing = layout.Spacing;

        var rows = (cells + grid.ConstraintCount - 1) / grid.ConstraintCount;
        var top = TITLE_SIZE + (entity.RefreshCardDuration > 0 ? CLOCK_SIZE : 0) + layout.TopPadding;
        var height = rows * (grid.CellSize.Y + grid.Spacing.Y) - grid.Spacing.Y;
        (RectTransform.AnchoredPosition, RectTransform.SizeDelta) = (new Vector2(0, -top), new Vector2(0, height));
        module.SizeDelta = module.SizeDelta with { Y = top + height + layout.BottomPadding + BOTTOM_OFFSET };
    }
}
