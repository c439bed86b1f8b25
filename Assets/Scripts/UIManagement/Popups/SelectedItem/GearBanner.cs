/*
 * Fills pictures and labels from one piece of gear. Construct has to run before Build, which needs
 * the asset manager to look up the background for the piece's rarity. Build can be called again
 * for another piece, as the popup does when it pages.
 */
using System.Globalization;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Pawns.Equipments;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.UIManagement.Popups.SelectedItem;

/// <summary>Introduces a piece of gear in the colour of its rarity: picture, name, slot, stars and set.</summary>
public sealed class GearBanner : Component
{
    private AssetManager _assetManager = null!;

    [Authored(Required = true)] private LoadableImage itemIcon = null!;
    [Authored(Required = true)] private Label itemName = null!;
    [Authored(Required = true)] private PawnEquipmentSprite equipmentSprite = null!;
    [Authored(Required = true)] private Image equipmentBg = null!;
    [Authored(Required = true)] private Image rarityGlow = null!;
    [Authored(Required = true)] private Label equipmentRarityName = null!;
    [Authored(Required = true)] private StarsContainer starsContainer = null!;
    [Authored(Required = true)] private PawnEquipmentSetSprite setIcon = null!;
    [Authored(Required = true)] private Label setName = null!;

    public void Construct(AssetManager assetManager) => _assetManager = assetManager;

    public void Build(EquipmentItemEntity piece)
    {
        itemIcon.SetSprite(piece.Sprite);
        itemName.Text = piece.Name;
        equipmentSprite.PawnEquipmentSlot = piece.Slot;
        starsContainer.ActivateStars(piece.Stars);

        var rarity = piece.Rarity!;
        equipmentBg.Sprite = _assetManager.References.ItemRarityConfigRecord.FindRarityRecordByID(rarity.Id).SetBackgroundSprite;
        rarityGlow.Color = rarity.ItemGlowColor;
        // Raises the first letter of each word, so "very rare" becomes "Very Rare". A word
        // entirely in capitals is left as it is.
        equipmentRarityName.Text = CultureInfo.InvariantCulture.TextInfo.ToTitleCase(rarity.TitleKey);
        equipmentRarityName.Color = rarity.ItemGlowColor;

        var set = piece.FirstSet();
        // A piece without a set hides the icon and empties the name, so nothing of the piece shown
        // before stays visible.
        setIcon.Object.SetActive(set is not null);
        setName.Text = set is null ? "" : $"{set.Name} Set";
        // The icon gets the piece only if there is a set to draw; otherwise it is hidden and keeps
        // its old value.
        if (set is not null) setIcon.EquipmentItemEntity = piece;
    }
}
