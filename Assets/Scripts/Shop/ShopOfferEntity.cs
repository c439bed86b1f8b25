using System;
using System.Collections.Generic;
using Corvane.Utility;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Shop;

/// <summary>One offer of the server's store, with the player's state of it. It is made once and changed in place.</summary>
public sealed class ShopOfferEntity(ShopOfferId id)
{
    public ShopOfferId Id => id;
    public string OfferName { get; init; } = "";

    /// <summary>The product id in the platform's store. It is empty for offers that aren't sold there.</summary>
    public string Sku { get; init; } = "";
    public ShopProductType ProductType { get; init; }
    public ShopOfferType OfferType { get; init; }

    /// <summary>The price in a currency of the game, or null.</summary>
    public ItemContainer? Cost { get; init; }
    public ShopOfferAppearance Appearance { get; init; }
    public ShopOfferProperties Properties { get; init; }
    public ShopOfferId? FirstOfferId { get; init; }
    public ShopOfferId? NextOfferId { get; init; }
    public ShopOfferId? PreviousOfferId { get; init; }

    /// <summary>The free chest that is shown beside a bundle.</summary>
    public ShopOfferId? DailyOfferId { get; init; }

    /// <summary>The single packs that a bundle consists of.</summary>
    public IReadOnlyList<ShopOfferId> OfferPacks { get; init; } = [];
    public string? Quota { get; init; }

    /// <summary>The seconds that a timed offer lasts, or that any other offer cools down after a purchase.</summary>
    public int Duration { get; init; }
    public ShopOfferCategoryRecord? ScreenCategory { get; init; }
    public RewardDefinition RewardDefinition { get; init; } = new();

    /// <summary>The guaranteed part of the reward.</summary>
    public Reward Reward { get; init; } = new([]);

    public bool PreviousOfferClaimed => Previous is { Claimed: true };
    public bool Unlocked { get; set; }
    public DateTime ClaimedAt { get; private set; }
    public bool Claimed => ClaimedAt != default;

    /// <summary>The countdown of <see cref="Duration"/> while it runs.</summary>
    public Timer? Timer { get; internal set; }

    /// <summary>The tab of the module that lists the offer.</summary>
    public string ShopCategory { get; private set; } = "";

    internal ShopOfferEntity? Previous { get; set; }

    public bool Available() => !(OfferType is ShopOfferType.OneTime && Claimed) && Appearance switch
    {
        ShopOfferAppearance.Silent or ShopOfferAppearance.Popup or ShopOfferAppearance.Special => Unlocked,
        ShopOfferAppearance.Timed => Timer is { Completed: false },
        ShopOfferAppearance.OnDemand => false,
        ShopOfferAppearance.Chained => PreviousOfferClaimed,
        _ => true,
    };

    /// <summary>Tells whether the shop screen may show the offer on a card.</summary>
    public bool Visible() => Appearance is not ShopOfferAppearance.Timed && Available();

    public bool SequenceFirstOffer() => PreviousOfferId is null && NextOfferId is not null;

    public void SetClaimed(DateTime time) => ClaimedAt = time;

    public void SetShopCategory(string category) => ShopCategory = category;

    /// <summary>An offer that the server lists is unlocked. A request without a timer leaves the running one alone.</summary>
    public void Patch(ShopOfferPatchRequest request)
    {
        Unlocked = true;
        ClaimedAt = request.ClaimedAt == 0 ? default : request.ClaimedAt.FromUnixTimestamp();
        Timer = request.Timer ?? Timer;
    }
}

public readonly record struct ShopOfferPatchRequest(Timer? Timer, long ClaimedAt);

/// <summary>The timed or special offers that share one button.</summary>
public sealed class ShopOfferCategory(ShopOfferCategoryRecord category)
{
    public ShopOfferCategoryRecord Category => category;
    public List<ShopOfferEntity> Offers { get; } = [];
}
