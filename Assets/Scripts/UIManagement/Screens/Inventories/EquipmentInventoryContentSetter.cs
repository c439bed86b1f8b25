/*
 * Fills the gear tab with the player's spare pieces and opens a popup for the one pressed.
 * Enabling subscribes to the worn equipment and builds the grid, and Disabling unsubscribes. Build
 * and OnEquipmentChanged both go through ListItems, which replaces the two cached collections that
 * FillItem and Click then read by index. The list and the count given to the grid must therefore
 * change together. The tab also leads to the gacha, or explains why it is locked.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Features;
using Tarnwick.Gacha;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.SelectedItem;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens.Inventories;

/// <summary>The gear tab of the inventory: every piece that the player owns and doesn't wear.</summary>
public sealed class EquipmentInventoryContentSetter : Component
{
    private OwnedGear _gear = null!;
    private PopupsManager _popups = null!;
    private FeatureService _features = null!;
    private GachaTransitionManager _gacha = null!;
    private PlayerPlaceService _place = null!;
    private InfoPopupFactory _infoPopups = null!;
    /// <summary>
    /// Kept from Enabling so that Disabling unsubscribes from the very object that was subscribed
    /// to.
    /// </summary>
    private PawnEquipmentEntity? _equipment;
    private List<EquipmentItemEntity> _sortedItems = [];
    private Dictionary<PawnEquipmentSlot, EquipmentItemEntity> _strongest = [];
    private SortMode _sortMode;

    [Authored(Required = true)] private ItemGrid grid = null!;
    [Authored(Required = true)] private Label sortButtonText = null!;
    [Authored(Required = true)] private DynamicButton getMoreButton = null!;
    [Authored] private string getMoreLockedUntil = "";
    [Authored] private List<GearPointer> lessonPointers = [];

    private enum SortMode
    {
        Rarity,
        Type,
        Set,
    }

    /// <summary>Raised with false while the gacha is locked.</summary>
    public event Action<bool>? OnGetMoreClicked;

    /// <summary>
    /// Steps through the enum and wraps: Rarity, Type, Set, then Rarity again. A mode added after
    /// Set is never reached unless this test moves to the new last one.
    /// </summary>
    private SortMode NextSortMode => _sortMode == SortMode.Set ? SortMode.Rarity : _sortMode + 1;

    private bool GachaUnlocked => _features.Unlocked(FeatureConstants.GACHA);

    public void Construct(
        OwnedGear gear, PopupsManager popups, FeatureService features, InfoPopupFactory infoPopups, GachaTransitionManager gacha, PlayerPlaceService place)
    {
        (_gear, _popups, _features, _infoPopups) = (gear, popups, features, infoPopups);
        (_gacha, _place) = (gacha, place);
    }

    [Callable]
    public void Sort()
    {
        _sortMode = NextSortMode;
        Build();
    }

    [Callable]
    public void GetMore()
    {
        OnGetMoreClicked.TryInvoke(GachaUnlocked);
        var fromAbove = _place.Current is PlayerPlace.Drone or PlayerPlace.Map;
        // From the drone or the map the gacha returns to the drone, and from any other place to
        // gameplay.
        if (GachaUnlocked) _gacha.Open(fromAbove ? GachaTransitionReturnType.Drone : GachaTransitionReturnType.Gameplay);
        else _infoPopups.CreateAbove(getMoreButton.RectTransform, LockedNotice.Until(getMoreLockedUntil));
    }

    protected override void Enabling()
    {
        _equipment = _gear.Equipment;
        _equipment.OnChanged += OnEquipmentChanged;
        getMoreButton.SetType(GachaUnlocked ? ButtonType.Neutral : ButtonType.Disabled);
        Build();
    }

    protected override void Disabling() => _equipment?.OnChanged -= OnEquipmentChanged;

    protected override void LateUpdating()
    {
        foreach (var pointer in lessonPointers) pointer.Follow();
    }

    private void Build()
    {
        // Names the mode that the next press brings, not the current one: a grid sorted by rarity
        // reads "Sort by Type".
        sortButtonText.Text = $"Sort by {NextSortMode}";
        ListItems();
        // Must come before Show, because FillItem hands the pointers their cells again while the
        // grid fills.
        lessonPointers.ForEach(pointer => pointer.Forget());
        grid.Show(_sortedItems.Count, FillItem, Click);
    }

    private void OnEquipmentChanged(PawnEquipmentEntityChangeArgs change)
    {
        ListItems();
        grid.Refresh(_sortedItems.Count);
    }

    private void ListItems()
    {
        var pieces = _gear.Spare.OrderByWorth();
        // OrderBy is stable, so pieces of the same slot or set stay in order of worth. Pieces
        // without a set have a null key and come first. A new list is made each time, so a popup's
        // context is not altered by a later sort.
        _sortedItems = [.. _sortMode switch
        {
            SortMode.Type => pieces.OrderBy(piece => piece.Slot),
            SortMode.Set => pieces.OrderBy(piece => piece.FirstSet()?.Id),
            _ => pieces,
        }];
        // Taken from all gear, worn pieces included, and by power alone, whatever the sort mode
        // is.
        _strongest = _gear.All.OrderByDescending(piece => piece.Power).FirstPerSlot();
    }

    private void FillItem(ItemElement cell, int index)
    {
        cell.ShowGear(_sortedItems[index]);
        cell.Get<BreadcrumbModule>().Activator.NodeName = GearBadges.PathOf(_sortedItems[index]);
        // Each pointer compares the cell's item with its own piece, so the item must be set first.
        foreach (var pointer in lessonPointers) pointer.OnCellFilled(cell);
    }

    private void Click(ItemElement cell, int index) => _popups.Open<SelectedItemPopup>(
        new OpenRequest { Context = new SelectedItemPopupContext(_sortedItems, _sortedItems[index], _strongest), SkipQueue = true });
}
