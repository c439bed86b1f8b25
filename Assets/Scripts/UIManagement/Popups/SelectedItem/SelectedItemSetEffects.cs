using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;

namespace Tarnwick.UIManagement.Popups.SelectedItem;

/// <summary>The set of a piece: which of its slots the player wears, and which bonuses that earns him.</summary>
public sealed class SelectedItemSetEffects : CanvasComponent
{
    private OwnedGear _gear = null!;
    private AssetManager _assetManager = null!;
    private bool _small;

    [Authored(Required = true)] private SceneObject content = null!;

    /// <summary>The window is so much lower for a piece without a set.</summary>
    [Authored] private float contentHeight = 526;

    [Authored(Required = true)] private Label setTitle = null!;
    [Authored(Required = true)] private Label setEquipped = null!;
    [Authored] private SelectedItemEquipSlot[] equipSlots = [];
    [Authored] private SetBuffInfoUITextPair[] spawnedBuffInfos = [];

    public void Construct(OwnedGear gear, AssetManager assetManager) => (_gear, _assetManager) = (gear, assetManager);

    public void Build(EquipmentItemEntity item)
    {
        var set = item.FirstSet();
        content.SetActive(set is not null);
        Shrink(set is null);
        if (set is null) return;

        var worn = _gear.WornOf(set).Select(piece => piece.Slot).ToList();
        setTitle.Text = $"{set.Name} set bonus";
        setEquipped.Text = $"Equipped {worn.Count}/{equipSlots.Length}";
        foreach (var slot in equipSlots) slot.Show(worn.Contains(slot.PawnEquipmentSlot));
        for (var i = 0; i < spawnedBuffInfos.Length; i++)
        {
            spawnedBuffInfos[i].Object.SetActive(i < set.Bonuses.Length);
            if (i < set.Bonuses.Length) spawnedBuffInfos[i].Setup(Describe(set.Bonuses[i], worn.Count));
        }
    }

    /// <summary>What is shown without a set fits into one column, also in a wide window.</summary>
    private void Shrink(bool small)
    {
        if (_small == small) return;
        _small = small;
        // The height is that of a tall window, so it may only change while that counts.
        if (!small) RectTransform.SizeDelta += new Vector2(0, contentHeight);
        foreach (var place in Object.GetAllInChildren<WidePlace>()) place.Enabled = !small;
        if (small) RectTransform.SizeDelta -= new Vector2(0, contentHeight);
    }

    private SetBuffInfoRequest Describe(ItemSetEntity.Bonus bonus, int worn)
    {
        var modifier = bonus.Modifiers[0];
        var look = _assetManager.References.GetStatUI(modifier.Stat.Id)!;
        return new SetBuffInfoRequest(look.title, $"+{look.FormatBonus(modifier.Value.Value)}", bonus.ItemsEquipped, worn >= bonus.ItemsEquipped);
    }
}
