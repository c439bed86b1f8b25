namespace Tarnwick.Audio.Definitions;

/// <summary>What code may ask to be heard. Content says how each of them sounds.</summary>
public static class Sounds
{
    public enum InputFeedback
    {
        Default = 0,
        SelectItem = 1,
        Success = 2,
        Unavailable = 3,
        CompletePurchase = 4,
        GrantLoot = 5,
        GrantReward = 6,
        Slider = 7,
        Hint = 8,
        HintClose = 9,
        UpgradeAvailable = 10,
        ClosePopup = 11,
    }
}
