using Engine;
using Tarnwick.Shop;

namespace Tarnwick.UIManagement.Screens;

/// <summary>Arranges the cards of a module as its record says, with as many in a row as there is room for.</summary>
public sealed class ShopModuleGridHandler : Component
{
    [Authored(Required = true)] private GridLayout grid = null!;

    public void Arrange(ShopModuleRecord layout) => (grid.CellSize, grid.Spacing) = (layout.CellSize, layout.Spacing);
}
