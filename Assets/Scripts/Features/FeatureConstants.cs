namespace Tarnwick.Features;

/// <summary>The ids of the features that the story unlocks one by one.</summary>
public static class FeatureConstants
{
    public const string ADS = "ads";
    public const string SHOP = "shop";
    public const string WORKSHOP = "workshop";
    public const string REWARD_PASS = "reward-pass";
    public const string TOOL_BOOSTER = "tool-booster";
    public const string DRONE = "drone";
    public const string WORLD = "world";
    public const string GACHA = "gacha";
    public const string RAIDS = "raids";
}
