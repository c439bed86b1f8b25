using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.SelectedItem;

/// <summary>The texts that the item popups and the boost screen have in common.</summary>
public static class GearTexts
{
    public const string Green = "#A7F42A";
    public const string MaxLevelReached = "MAX LVL REACHED";
    public const string ExperienceMaxed = "XP Maxed";

    public static string Level(int level, int maxLevel) => $"LVL {level}<alpha=#AA> /{maxLevel}";

    public static string Experience(EquipmentItemEntity piece) =>
        piece.Level == piece.MaxLevel ? ExperienceMaxed : $"XP {piece.CurrentExperience}/{piece.RequiredExperience}";

    /// <summary>Returns a green "+5", or an empty text when nothing is gained.</summary>
    public static string Gain(StatUIRecord look, float gain) => gain > 0 ? $"+{look.Format(gain)}".Color(Green) : "";
}
