/*
 * Holds names only, as string constants and as enums grouped by occasion. The lookup goes by text:
 * AudioEventContainer finds a key in a case-sensitive dictionary, and EventByKey throws for one it
 * lacks. A renamed enum member therefore needs the same change in the container's record.
 */
namespace Tarnwick.Audio.Definitions;

/// <summary>The sounds that code can ask for. Each name is a key of a container in Content/Audio, which says how it sounds.</summary>
public static class Sounds
{
    /// <summary>
    /// The text is written out, so renaming the constant itself leaves the key as it was.
    /// </summary>
    public const string BaseballBatHit = "BaseballBatHit";

    /// <summary>The sound of a resource whose record names no other.</summary>
    public const string Wood = "Wood";

    /// <summary>
    /// InputFeedback.HintClose.ToString() gives "HintClose"; its number, 9, is no part of that
    /// text.
    /// </summary>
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

    public enum InventoryFeedback
    {
        Select = 0,
        Deselect = 1,
        Equip = 2,
        Unequip = 3,
        BoostAttempt = 4,
        BoostSuccess = 5,
        ToolBoosted = 6,
    }

    public enum InteractionsFeedback
    {
        OnEnter = 0,
        OnExit = 1,
        OnEnterStation = 2,
        OnExitStation = 3,
        OnFillAny = 4,
        OnFillLast = 5,
        OnActionStart = 6,
        OnActionComplete = 7,
        OnClaim = 8,
        OnClaimCash = 9,
        OnPickUp = 10,
    }

    public enum Gacha
    {
        DropChest = 0,
        OpenChestAttempt = 1,
        ChestOpenSuccess = 2,
        ChestOpenFail = 3,
        ChestItem = 4,
        ChestClose = 5,
    }

    public enum GameFeedback
    {
        ObjectiveProgress = 0,
        ObjectiveComplete = 1,
        ObjectiveCameraStart = 2,
        ObjectiveCameraEnd = 3,
        EnterHeist = 4,
        HeistAlarm = 5,
        EnterCity = 6,
        EnterCityEnd = 7,
        CarStageUpgrade = 8,
        LocationClaim = 9,
        LocationClaimed = 10,
        DistrictClaimed = 11,
    }

    /// <summary>
    /// Start, Next and End are common words, and a container keeps just the first of two equal
    /// keys, so other sounds in the same container need different names.
    /// </summary>
    public enum TutorialDialogoue
    {
        Start = 0,
        Next = 1,
        Skip = 2,
        End = 3,
    }
}
