/*
 * Puts a rarity frame behind the cell's item and hides it while the cell is empty. A custom rarity
 * id from the owner goes before the item's own rarity, and it holds across changes of the item
 * until it is set to null or the cell is initialized again.
 */
using Engine;
using Tarnwick.AssetManagement;

namespace Tarnwick.UIManagement.Items.Modules;

/// <summary>Shows the frame of the item's rarity. An item without a known rarity gets the first frame.</summary>
public sealed class BackgroundModule : ItemElementModule
{
    private AssetManager _assetManager = null!;
    private string? _customRarityId;

    [Authored(Required = true)] private Image background = null!;

    protected override bool OnByDefault => true;

    public void Construct(AssetManager assetManager) => _assetManager = assetManager;

    public override void Initialize()
    {
        base.Initialize();
        _customRarityId = null;
    }

    public override void Rebuild()
    {
        background.Enabled = ItemElement.ItemEntity is not null;
        if (ItemElement.ItemEntity is not { } item) return;
        var records = _assetManager.References.ItemRarityConfigRecord.ItemRarityRecords;
        var index = _customRarityId is null ? -1 : records.FindIndex(record => record.Rarity?.Id == _customRarityId);
        // Also reached when a custom id matches no record, so an unknown id falls back to the
        // item's own rarity.
        if (index < 0) index = records.FindIndex(record => record.Rarity?.Priority == item.Rarity?.Priority);
        // When both searches fail, -1 becomes 0, so the list must hold at least one record.
        background.Sprite = records[int.Max(index, 0)].ResourceBackgroundSprite;
    }

    public override void Disable() => background.Enabled = false;

    public void EnableCustomRarityBackground(string? rarityId)
    {
        _customRarityId = rarityId;
        Rebuild();
    }

    public void DisableCustomRarityBackground() => EnableCustomRarityBackground(null);
}
