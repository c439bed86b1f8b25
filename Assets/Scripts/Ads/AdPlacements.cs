namespace Tarnwick.Ads;

/// <summary>Every place in the game that shows an advert. The remote configuration can switch each one off by this id.</summary>
public static class AdPlacements
{
    public const string BusinessUpgradeSkip = "rew_business_upgrade_skip";
    public const string UniversalStationSkip = "rew_universal_station_skip";
    public const string StationResourceSkip = "rew_station_resource_skip";
    public const string StationToolSkip = "rew_station_tool_skip";
    public const string ConstructionSkip = "rew_construction_skip";
    public const string HeistBonusLoot = "rew_heist_completed_collect_items_popup";
    public const string RiotBonusLoot = "rew_riot_completed_collect_items_popup";
    public const string RaidBonusLoot = "rew_raid_completed_collect_items_popup";
    public const string ToolDamageBooster = "rew_tool_damage_booster";
    public const string ShopResource = "rew_rewarded_shop_resource";
    public const string GameplayBreak = "int_gameplay";
}
