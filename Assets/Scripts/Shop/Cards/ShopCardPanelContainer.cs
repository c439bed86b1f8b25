using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement.Items.Modules;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.Shop;

/// <summary>Shows the reward of an offer as item cells, the best rarity first.</summary>
public sealed class ShopCardPanelContainer : CanvasComponent
{
    [Authored(Required = true)] private Image backgroundImage = null!;
    [Authored(Required = true)] private LootGrid cells = null!;
    [Authored(Required = true)] private GridLayout grid = null!;
    [Authored] private int mostCells = 6;

    /// <summary>The size of the amounts on the card, however small its cells are.</summary>
    [Authored] private float amountSize = 37;

    public void UpdatePanel(IEnumerable<ItemContainer> items, ShopCardPanel panel)
    {
        panel.PanelRectSettings?.Apply(RectTransform);
        (backgroundImage.Sprite, backgroundImage.Enabled) = (panel.Background, panel.Background is not null);
        // The grid is scaled as a whole, because a cell's letters and stars don't follow its size.
        var scale = panel.CellSize / grid.CellSize.X;
        cells.Transform.LocalScale = new Vector3(scale);
        cells.AmountSize = (int)MathF.Ceiling(amountSize / scale);
        grid.ConstraintCount = panel.ConstraintCount;
        Object.SetActive(true);
        cells.Show(items.Take(mostCells).OrderByDescending(item => item.Item?.Rarity?.Priority ?? 0), animate: false);
        // Gear that is not owned yet has no level to show.
        foreach (var cell in cells.Cells) cell.Get<TitleModule>().Enabled = false;
    }

    public void Unload()
    {
        cells.Clear();
        Object.SetActive(false);
    }
}
