/*
 * Lists the stat bonuses earned by the sets that the player wears. Show finds each worn set once,
 * has Describe turn its reached bonuses into row requests, and spreads these over a fixed array of
 * authored rows. Nothing here listens for changes, so Show must be called after each change of
 * equipment.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Popups.SelectedItem;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens.Inventories;

/// <summary>Shows what the sets that the player wears earn him, with one row for each set and stat.</summary>
public sealed class InventorySetBonuses : Component
{
    private OwnedGear _gear = null!;
    private AssetManager _assetManager = null!;

    [Authored] private UITextPair[] rows = [];

    public void Construct(OwnedGear gear, AssetManager assetManager) => (_gear, _assetManager) = (gear, assetManager);

    public void Show()
    {
        // Pieces without a set drop out at OfType, and Distinct keeps a set worn in several pieces
        // from being listed again.
        var earned = _gear.Worn.Select(piece => piece.FirstSet()).OfType<ItemSetEntity>().Distinct().SelectMany(Describe).ToList();
        for (var i = 0; i < rows.Length; i++)
        {
            // Rows past the last bonus are hidden, so none keeps text from an earlier call.
            rows[i].Object.SetActive(i < earned.Count);
            if (i < earned.Count) rows[i].UITextPairRequest = earned[i];
        }
    }

    private IEnumerable<UITextPairRequest> Describe(ItemSetEntity set)
    {
        var worn = _gear.WornOf(set).Count();
        // Thresholds add up: with four pieces worn, the bonuses for two and for four both count,
        // but not one for six.
        var modifiers = set.Bonuses.Where(bonus => bonus.ItemsEquipped <= worn).SelectMany(bonus => bonus.Modifiers);
        // Modifiers of one stat share a row, so 5 from one bonus and 10 from another show as 15.
        foreach (var stat in modifiers.GroupBy(modifier => modifier.Stat.Id, modifier => modifier.Value.Value))
        {
            var look = _assetManager.References.GetStatUI(stat.Key)!;
            yield return new UITextPairRequest(look.title, $"+{look.FormatBonus(stat.Sum())}".Color(GearTexts.Green), Sprite: set.Sprite);
        }
    }
}
