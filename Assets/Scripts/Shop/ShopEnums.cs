using System;

namespace Tarnwick.Shop;

/// <summary>Decides when an offer is available and where the player meets it.</summary>
public enum ShopOfferAppearance
{
    Always = 0,

    /// <summary>When it is triggered, only a spark flies to the shop button.</summary>
    Silent = 1,

    /// <summary>When it is triggered, its popup opens.</summary>
    Popup = 2,

    /// <summary>It has a side button while its countdown runs, and never a card.</summary>
    Timed = 3,

    /// <summary>It has a side button once it was triggered.</summary>
    Special = 4,

    /// <summary>It is listed nowhere, and only opens when it is triggered.</summary>
    OnDemand = 5,

    /// <summary>It is available once the offer before it was claimed.</summary>
    Chained = 6,
}

public enum ShopOfferType
{
    OneTime = 0,
    Reoccurring = 1,

    /// <summary>It can be bought again when its cool-down or its module's period has ended.</summary>
    Refreshing = 2,
    Pack = 3,
}

public enum ShopProductType
{
    Consumable = 0,
    NonConsumable = 1,
    Subscription = 2,

    /// <summary>It costs a currency of the game.</summary>
    Virtual = 3,
    Free = 4,
    WatchAd = 5,
}

public enum ShopModuleType
{
    Default = 0,
    Sequential = 1,
    Random = 2,
    Pack = 3,
}

[Flags]
public enum ShopOfferProperties
{
    None = 0,
    UnlockedAtStart = 1,
    ShowBreadcrumb = 2,
}
