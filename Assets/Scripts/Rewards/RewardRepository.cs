/*
 * Builds a gacha entity from its asset record, its shop offers, a quota and the pity limits of the
 * config, and caches it. Each refresh of the system then patches the pity counters of the cached
 * entities in place. Rolls go straight to the server, and new counters arrive only with a refresh,
 * which the reward service requests after a roll.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Economy.Misc;
using Tarnwick.Gacha;
using Tarnwick.Quotas;
using Tarnwick.Server.Rewards;
using Tarnwick.Shop;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Rewards;

/// <summary>Mirrors the server's roll rules and pity counters into one entity for each gacha.</summary>
public sealed class RewardRepository(
    RewardSystem system, ShopOfferRepository offers, QuotasRepository quotas, ILogger logger, AssetManager assetManager, RewardMapper rewardMapper,
    RewardConfigMapper configMapper) : IInitialize, IDisposable
{
    private readonly Dictionary<string, GachaEntity> _entities = [];

    /// <summary>
    /// Mapped on the first read and reused from then on.
    /// </summary>
    public RewardConfig Config => field ??= configMapper.Map(system.Config ?? new RewardSystemConfig());

    public void Initialize() => system.OnRefresh += OnSystemRefresh;

    public void Dispose() => system.OnRefresh -= OnSystemRefresh;

    /// <summary>Logs the reason and returns null when the gacha's data is incomplete.</summary>
    public GachaEntity? Get(string id)
    {
        // Only complete entities are cached, so a failed lookup is repeated, and logged again, at
        // the next call.
        if (_entities.TryGetValue(id, out var entity)) return entity;
        if (!assetManager.Database.TryGet<GachaRecord>(id, out var record)) return Fail($"Gacha record {id} was not found in asset database.");
        // Offers that aren't found drop out here, which the length checks below rely on: 3 ids
        // with 2 offers found is a failure.
        ShopOfferEntity[] found = [.. record.ShopOfferId.Select(offer => offers.Get(new ShopOfferId(offer))).OfType<ShopOfferEntity>()];
        // Must come before the last offer is read, as an empty array has none.
        if (found.Length == 0) return Fail($"Gacha {id} has no offers defined.");
        if (found.Length < record.ShopOfferId.Length) return Fail($"Gacha {id} names an offer that the store doesn't have.");
        // The quota of the last offer stands for the whole gacha.
        if (found[^1].Quota is not { } quota) return Fail($"The last offer of gacha {id} has no quota.");
        entity = new GachaEntity(record, found, CreatePity(id), quotas.Get(quota));
        Patch(entity);
        return _entities[id] = entity;
    }

    public async Task<Reward> RollAsync(string shopOfferId, CancellationToken canceller) => rewardMapper.Map(await system.RollAsync(shopOfferId, canceller));

    public Task RefreshAsync(bool includeConfig, CancellationToken canceller) => system.RefreshAsync(includeConfig, canceller);

    private void OnSystemRefresh()
    {
        foreach (var entity in _entities.Values) Patch(entity);
    }

    private void Patch(GachaEntity entity)
    {
        // Without counters for this gacha, or for one of its rarities, the earlier values stay.
        if (!system.Pity.TryGetValue(entity.Id, out var counters)) return;
        foreach (var (rarity, pity) in entity.Pity)
            if (counters.TryGetValue(rarity.Id, out var counter)) pity.Patch((int)counter);
    }

    private Dictionary<Rarity, Pity> CreatePity(string id)
    {
        // Each rarity with a limit gets its own new counter object, which Patch updates later.
        if (Config.Pity.TryGetValue(id, out var limits)) return limits.ToDictionary(limit => limit.Key, limit => new Pity(limit.Value));
        logger.Error($"Pity limits for {id} not found in config.");
        // Missing limits don't fail the gacha; it just has no pity to patch.
        return [];
    }

    private GachaEntity? Fail(string message)
    {
        logger.Error(message);
        return null;
    }
}
