/*
 * Fills a grid with the spare and the worn gear and turns presses into changes of the shared
 * selection. Setup builds two lists: the candidates, which the filter works on, and the sorted
 * list, whose indices the grid passes back to FillItem and Click. Single clicks and filter toggles
 * both select through TrySelect, which stops at the top level. The cells read their look from the
 * selection, so each change of it is followed by a refresh of the grid.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;
using Tarnwick.UIManagement.Popups.SelectedItem;

namespace Tarnwick.UIManagement.Screens.Boost;

/// <summary>
/// The grid in which the player picks pieces to burn. Better pieces than he wears come late and are marked. Those that he wears come last
/// and cannot be picked.
/// </summary>
public sealed class BoostScreenInventory : Component
{
    private OwnedGear _gear = null!;
    private InfoPopupFactory _infoPopups = null!;
    private EquipmentItemEntity _itemToBoost = null!;
    private List<EquipmentItemEntity> _candidates = [];
    private List<EquipmentItemEntity> _sortedItems = [];

    [Authored(Required = true)] private ItemGrid grid = null!;
    [Authored(Required = true)] private BoostScreenInventorySelection selection = null!;
    [Authored(Required = true)] private BoostScreenInventoryFilter filter = null!;
    [Authored(Required = true)] private InventoryItemSelection selectionTemplate = null!;
    [Authored(Required = true)] private Image itemEquippedTemplate = null!;
    [Authored(Required = true)] private RectTransform betterTemplate = null!;
    [Authored] private float unselectedOpacity = 0.9f;
    [Authored] private float equippedOpacity = 0.3f;

    public void Construct(OwnedGear gear, InfoPopupFactory infoPopups) => (_gear, _infoPopups) = (gear, infoPopups);

    /// <summary>Lists the pieces anew, with nothing selected.</summary>
    public void Setup(EquipmentItemEntity item)
    {
        _itemToBoost = item;
        // The boosted piece is left out, as it cannot be burned for itself.
        _candidates = _gear.Spare.Where(piece => piece != item).ToList();
        // OrderBy is stable and puts false before true, so the order by worth survives within both
        // groups. If A, B, C come by worth and A is better than the worn piece, the grid shows B,
        // C, A and then the worn gear.
        _sortedItems = [.. _candidates.OrderByWorth().OrderBy(_gear.IsBetterThanWorn), .. _gear.Worn];
        // The selection and the toggles are cleared before the grid is shown, because FillItem
        // reads the selection, and the dimming of the stars depends on the rarity toggles.
        selection.DeselectAll();
        filter.TurnOffAllToggles();
        filter.FilterStarFilters(_candidates);
        grid.Show(_sortedItems.Count, FillItem, Click);
    }

    protected override void Enabling() => filter.FilterValuesHaveChanged += SelectFiltered;

    protected override void Disabling() => filter.FilterValuesHaveChanged -= SelectFiltered;

    private static T Mark<T>(ItemElement cell, T template) where T : Component =>
        cell.Get<LayerModule>().SpawnForegroundObject<T>(new LayerModule.LayerObject(template, null, Vector2.Zero, Vector3.One));

    private void FillItem(ItemElement cell, int index)
    {
        var piece = _sortedItems[index];
        var (worn, selected) = (_gear.Wears(piece), selection.SelectedItems.Contains(piece));
        cell.ShowGear(piece);
        cell.Get<OpacityModule>().SetOpacity(worn ? equippedOpacity : selected ? 1 : unselectedOpacity);
        if (_gear.IsBetterThanWorn(piece)) Mark(cell, betterTemplate);
        if (worn) Mark(cell, itemEquippedTemplate);
        else if (selected) Mark(cell, selectionTemplate).PlayShowAnimation();
    }

    private void Click(ItemElement cell, int index)
    {
        var piece = _sortedItems[index];
        // Worn pieces are in the sorted list but not among the candidates, so this check keeps
        // clicks from selecting them, and the filter never meets them.
        if (_gear.Wears(piece))
        {
            _infoPopups.CreateAbove(cell.RectTransform, "you are wearing it");
            return;
        }
        if (selection.SelectedItems.Contains(piece)) selection.Deselect(piece);
        else if (!TrySelect(piece, cell.Transform.Position)) return;
        grid.Refresh(cell);
    }

    private void SelectFiltered(Vector3 togglePosition)
    {
        filter.FilterStarFilters(_candidates);
        // The lookup is built once, before the selection changes, and gives an empty group when no
        // piece falls on one side.
        var passes = _candidates.ToLookup(filter.ItemFilterPassed);
        // Deselecting comes first, to free experience for the pieces that pass. It also drops
        // pieces picked by hand that do not match, and everything once all toggles are off.
        foreach (var piece in passes[false]) selection.Deselect(piece);
        // Stops at the first refusal, since the following pieces would be refused too and each
        // would open another popup.
        foreach (var piece in passes[true])
            if (!selection.SelectedItems.Contains(piece) && !TrySelect(piece, togglePosition)) break;
        grid.Refresh();
    }

    /// <summary>The piece that reaches the top level is still accepted, and every further one is refused.</summary>
    private bool TrySelect(EquipmentItemEntity piece, Vector3 refusalPosition)
    {
        // Tests the selection without the new piece. If 250 experience is missing and each piece
        // gives 100, the third is accepted at 200 and the fourth is refused at 300. A piece
        // already at its top level accepts none.
        var maxed = new BoostedItemPreview(_itemToBoost, selection.SelectedItems).Maxed;
        if (maxed) _infoPopups.CreateUI(new InfoPopupRequest(GearTexts.MaxLevelReached, refusalPosition));
        else selection.Select(piece);
        return !maxed;
    }
}
