using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;

namespace Tarnwick.UIManagement.Popups.CityLevelInventory;

/// <summary>A titled grid with the gear or the resources of a run, and a tag that tells what becomes of them.</summary>
public sealed class CityLevelLootedItemsPanel : CanvasComponent
{
    private Action<ItemElement>? _decorate;
    private bool _built;

    /// <summary>The panel takes the gear out of the loot. Otherwise it takes all the rest.</summary>
    [Authored] private bool gear;

    [Authored(Required = true)] private ItemGrid grid = null!;
    [Authored(Required = true)] private SceneObject emptyType = null!;
    [Authored(Required = true)] private SceneObject discardedType = null!;
    [Authored(Required = true)] private SceneObject completedType = null!;
    [Authored(Required = true)] private SceneObject lockedType = null!;
    [Authored(Required = true)] private SceneObject unlockBonusType = null!;
    [Authored(Required = true)] private SceneObject bonusActivatedType = null!;

    public enum PanelType
    {
        Empty = 0,
        Discarded = 1,
        Completed = 2,
        Locked = 3,
        UnlockBonus = 4,
        BonusActivated = 5,
    }

    [Authored(Required = true)] public CanvasGroup CanvasGroup { get; private set; } = null!;

    public ItemContainer[] Items { get; private set; } = [];

    /// <summary>The cells on view that hold an item.</summary>
    public IEnumerable<ItemElement> Cells =>
        grid.Object.GetAllInChildren<ItemElement>().Where(cell => cell is { ItemEntity: not null, ActiveAndEnabled: true });

    /// <param name="loot">The whole loot, of which the panel shows its own share.</param>
    /// <param name="decorate">It runs for each cell after its item is set.</param>
    public void Show(IEnumerable<ItemContainer> loot, Action<ItemElement>? decorate = null)
    {
        (Items, _decorate) = ([.. loot.Where(line => line.Item is EquipmentItemEntity == gear)], decorate);
        _built = false;
        Build();
    }

    public void SetType(PanelType type)
    {
        SceneObject[] tags = [emptyType, discardedType, completedType, lockedType, unlockBonusType, bonusActivatedType];
        for (var i = 0; i < tags.Length; i++) tags[i].SetActive(i == (int)type);
    }

    // The grid gives its cells back while its screen is closed, for example behind an advert.
    protected override void Disabling() => _built = false;

    protected override void Updating() => Build();

    private void Build()
    {
        if (_built || !Object.ActiveInHierarchy) return;
        _built = true;
        grid.Show(Items.Length, Fill);
    }

    private void Fill(ItemElement cell, int index)
    {
        cell.ItemContainer = Items[index];
        if (gear)
        {
            cell.Get<StarModule>();
            cell.Get<TitleModule>();
        }
        _decorate?.Invoke(cell);
    }
}
