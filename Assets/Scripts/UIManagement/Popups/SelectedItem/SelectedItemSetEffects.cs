/*
 * Shows how much of a piece's set the player wears and what that earns. Build hides the whole
 * content if the piece has no set. Otherwise it takes the worn slots from OwnedGear, lights the
 * matching slots and has Describe turn each bonus into a row.
 */
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Motions;

namespace Tarnwick.UIManagement.Popups.SelectedItem;

/// <summary>The set of a piece: which of its slots the player wears, and which bonuses that earns him.</summary>
public sealed class SelectedItemSetEffects : CanvasComponent
{
    private OwnedGear _gear = null!;
    private AssetManager _assetManager = null!;

    [Authored(Required = true)] private OptionalPart content = null!;
    [Authored(Required = true)] private Label setTitle = null!;
    [Authored(Required = true)] private Label setEquipped = null!;
    [Authored] private SelectedItemEquipSlot[] equipSlots = [];
    [Authored] private SetBuffInfoUITextPair[] spawnedBuffInfos = [];

    public void Construct(OwnedGear gear, AssetManager assetManager) => (_gear, _assetManager) = (gear, assetManager);

    public void Build(EquipmentItemEntity item)
    {
        var set = item.FirstSet();
        content.Show(set is not null);
        if (set is null) return;

        var worn = _gear.WornOf(set).Select(piece => piece.Slot).ToList();
        setTitle.Text = $"{set.Name} set bonus";
        setEquipped.Text = $"Equipped {worn.Count}/{equipSlots.Length}";
        foreach (var slot in equipSlots) slot.Show(worn.Contains(slot.PawnEquipmentSlot));
        // Rows past the last bonus are hidden, and a set with more bonuses than rows shows only
        // the first ones.
        for (var i = 0; i < spawnedBuffInfos.Length; i++)
        {
            spawnedBuffInfos[i].Object.SetActive(i < set.Bonuses.Length);
            if (i < set.Bonuses.Length) spawnedBuffInfos[i].Setup(Describe(set.Bonuses[i], worn.Count));
        }
    }

    private SetBuffInfoRequest Describe(ItemSetEntity.Bonus bonus, int worn)
    {
        // The row shows just the first modifier, so a bonus needs at least one, or the index
        // throws.
        var modifier = bonus.Modifiers[0];
        var look = _assetManager.References.GetStatUI(modifier.Stat.Id)!;
        // A bonus is earned from its own threshold up: with 3 pieces worn, those for 2 and 3 are
        // on and one for 4 is off.
        return new SetBuffInfoRequest(look.title, $"+{look.FormatBonus(modifier.Value.Value)}", bonus.ItemsEquipped, worn >= bonus.ItemsEquipped);
    }
}
