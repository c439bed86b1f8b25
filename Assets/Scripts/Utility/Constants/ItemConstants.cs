/*
 * Names item sprites by meaning; the number in each string must stay in step with the item sheet.
 */
namespace Tarnwick.Utility.Constants;

/// <summary>Sprites of the item sheet.</summary>
public static class ItemConstants
{
    public const string TICKET = "Item_12";
    public const string COIN = "Item_15";
    public const string TIMER = "Item_31";
    public const string FUEL = "Item_33";
    public const string EXPERIENCE = "Item_40";
    public const string CAMPAIGN_COIN = "Item_48";
}
