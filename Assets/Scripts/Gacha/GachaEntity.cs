/*
 * Joins a gacha's authored record with its live shop offers, pity counters and free-roll quota.
 */
using System.Collections.Generic;
using Engine;
using Tarnwick.Economy.Misc;
using Tarnwick.Quotas;
using Tarnwick.Shop;

namespace Tarnwick.Gacha;

public sealed class GachaEntity(GachaRecord record, ShopOfferEntity[] offers, IReadOnlyDictionary<Rarity, Pity> pity, QuotaEntity quota)
{
    public string Id => record.Id;

    public IReadOnlyList<ShopOfferEntity> Offers => offers;

    /// <summary>
    /// The positions follow GachaRecord.ShopOfferId: single, bulk, free. A shorter array would
    /// throw on access, not at construction.
    /// </summary>
    public ShopOfferEntity SingleOffer => offers[0];

    public ShopOfferEntity BulkOffer => offers[1];

    public ShopOfferEntity FreeOffer => offers[2];

    public IReadOnlyDictionary<Rarity, Pity> Pity => pity;

    /// <summary>Limits the free rolls.</summary>
    public QuotaEntity Quota => quota;

    public string TitleKey => record.TitleKey;

    public Color Color => record.Color;

    public AssetReference Sprite => record.Sprite;

    public AssetReference OpenSprite => record.OpenSprite;

    public AssetReference ChestTemplate => record.ChestTemplate;
}

/// <summary>The progress towards a guaranteed rarity, which comes with draw number <see cref="Limit"/> at the latest.</summary>
public sealed class Pity(int limit)
{
    public int Counter { get; private set; }

    public int Limit => limit;

    /// <summary>
    /// Takes the new total, not an increment: Patch(7) after Patch(5) leaves 7.
    /// </summary>
    public void Patch(int counter) => Counter = counter;
}
