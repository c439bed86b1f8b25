/*
 * Serves the list, progress, unlock and claim procedures of reward passes, and keeps a player's
 * side of them in PassState. Progress goes through Advance, which caps a reported number by what
 * PassMeasures counts; Claim runs it first, then marks levels and has Prizes grant them. Unlock
 * looks for a tier's offer among the recorded store purchases. Describe builds the reply from the
 * game data and the player's state without changing either. Tiers and levels are stored by
 * zero-based index, so reordering them in the data changes what stored claims and unlocks refer
 * to.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Rewards;
using GameServer.Features.Store;
using GameServer.SavedGames;
using Tarnwick.Server.RewardPass.Payloads;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.RewardPass;

namespace GameServer.Features.Passes;

/// <summary>Reward passes. A level that was reached once stays reached, and a paid tier opens once its offer is bought.</summary>
internal sealed class Passes(PassData data, PassMeasures measures, Prizes prizes) : IFeature, ISavedGameLines
{
    /// <summary>A tier advertises the sum of its prizes in this currency.</summary>
    private const string FundCurrency = "cur-goldcoin";

    public void Register(ProcedureMap procedures)
    {
        procedures.List<RewardPassListRequest, RewardPassListResponse>(Rpc.LIST, (call, request) =>
        {
            var (ids, cursor) = Pages.Take(data.Server.Passes.Keys, request.Limit, request.Cursor);
            return new RewardPassListResponse { Passes = ids.ConvertAll(id => Describe(call, id)), Cursor = cursor };
        });
        // The reply carries the progress that was kept, which can be lower or higher than the
        // number the client sent.
        procedures.Action<RewardPassPayloadSetProgress, RewardPassPayloadSetProgress>(Rpc.SET_PROGRESS, (call, request) =>
            new() { Progress = request.Progress.ToDictionary(pass => pass.Key, pass => Advance(call, pass.Key, pass.Value)) });
        procedures.Action<RewardPassPayloadUnlock, RewardPassPayload>(Rpc.UNLOCK, Unlock);
        procedures.Action<RewardPassPayloadClaim, RewardPassPayload>(Rpc.CLAIM, Claim);
    }

    public void Register(SavedGame game) => game.Add("pass ID LEVELS [claimed=LEVELS]", (call, line) =>
    {
        var id = line.Id(data.Server.Passes.Keys);
        var owned = Own(call, id);
        owned.Progress = line.Number();
        // The option is a count from the first level on, for the first tier only: claimed=3 marks
        // levels 0, 1 and 2 of tier 0.
        owned.Claimed[0] = [.. Enumerable.Range(0, line.NumberOption("claimed") ?? 0)];
    });

    /// <summary>
    /// The measured count can fall, for instance when worn equipment is taken off, so the maximum
    /// with the stored value keeps reached levels. Reported 7, measured 5 and stored 6 gives 6.
    /// </summary>
    private int Advance(Call call, string id, int reported)
    {
        // Find throws for an unknown pass before Own could create an entry for it.
        var reached = Math.Min(reported, measures.LevelsReached(call, Find(id)));
        return Own(call, id).Progress = Math.Max(Own(call, id).Progress, reached);
    }

    private RewardPassPayload Unlock(Call call, RewardPassPayloadUnlock request)
    {
        foreach (var index in request.Tiers)
        {
            var tier = Find(request.Id).Tiers.ElementAtOrDefault(index) ?? throw ServerError.BadInput("There is no such tier.");
            // A tier without an offer is open anyway through IsOpen, so it needs no entry in
            // Unlocked.
            if (tier.Offer is null) continue;
            if (call.State<StoreState>().Purchases.Values.All(purchase => purchase.OfferId != tier.Offer)) throw new Refusal("This tier was not bought.");
            Own(call, request.Id).Unlocked.Add(index);
        }
        return Describe(call, request.Id);
    }

    /// <summary>Rewards that are claimed already are skipped, so that the player can repeat a claim whose reply was lost.</summary>
    private RewardPassPayload Claim(Call call, RewardPassPayloadClaim request)
    {
        // Reporting int.MaxValue leaves the measured count as the only cap, so a claim works
        // without an earlier progress report.
        var progress = Advance(call, request.PassId, int.MaxValue);
        var (pass, owned) = (Find(request.PassId), Own(call, request.PassId));
        foreach (var tier in request.Tiers)
        {
            if (!IsOpen(pass, owned, tier.TierId)) throw new Refusal("This tier is locked.");
            owned.Claimed.TryAdd(tier.TierId, []);
            foreach (var level in tier.Rewards)
            {
                // Progress is a count and level an index: progress 3 allows levels 0 to 2. The cap
                // by Levels.Count keeps the index valid when the stored progress exceeds the
                // pass's levels.
                if (level < 0 || level >= Math.Min(progress, pass.Levels.Count)) throw new Refusal("This level is not reached.");
                // Add returns false for a level that is in the set already, which is what prevents
                // a second grant.
                if (owned.Claimed[tier.TierId].Add(level)) prizes.Grant(call, pass.Levels[level].Prizes[tier.TierId]);
            }
        }
        return Describe(call, request.PassId);
    }

    private RewardPassPayload Describe(Call call, string id)
    {
        var pass = Find(id);
        // A pass the player has not touched is shown from a temporary object, so that listing adds
        // nothing to the state. Own, in contrast, stores what it creates.
        var owned = call.State<PassState>().Passes.GetValueOrDefault(id) ?? new OwnedPass();
        return new RewardPassPayload
        {
            Id = id,
            Title = pass.Title,
            Description = pass.Description,
            Progress = owned.Progress,
            Metadata = new RewardPassPayloadMetadata
            {
                RequiredItems = pass.RequiredItems,
                TierTotalFund = Map(pass.Tiers, (_, index) => pass.Levels.Sum(level => level.Prizes[index] is { Id: FundCurrency } gold ? gold.Amount : 0)),
                BonusPercentageByTier = Map(pass.Tiers, (tier, _) => tier.BonusPercentage),
                LevelsUnlockedByTier = Map(pass.Tiers, (_, _) => pass.Levels.Count),
            },
            Requirements = Map(pass.Levels, (level, _) => level.Needs),
            Tiers = Map(pass.Tiers, (tier, index) => new RewardPassPayloadTier
            {
                Id = tier.Title.ToLowerInvariant(),
                Title = tier.Title,
                Description = "",
                Unlocked = IsOpen(pass, owned, index),
                Rewards = Map(pass.Levels, (level, number) => new RewardPassPayloadTier.RewardContainer
                {
                    Claimed = owned.Claimed.GetValueOrDefault(index)?.Contains(number) == true,
                    Reward = prizes.Describe(level.Prizes[index]),
                }),
            }),
        };
    }

    private PassData.Pass Find(string id) => data.Server.Passes.GetValueOrDefault(id) ?? throw ServerError.BadInput("There is no such pass.");

    /// <summary>
    /// An index outside the pass yields null, which does not match the pattern, so it counts as
    /// locked unless it is in Unlocked.
    /// </summary>
    private static bool IsOpen(PassData.Pass pass, OwnedPass owned, int tier) =>
        pass.Tiers.ElementAtOrDefault(tier) is { Offer: null } || owned.Unlocked.Contains(tier);

    /// <summary>
    /// It doesn't check the id; callers validate it first, or the state would gain entries for
    /// passes that don't exist.
    /// </summary>
    private static OwnedPass Own(Call call, string id)
    {
        var passes = call.State<PassState>().Passes;
        return passes.GetValueOrDefault(id) ?? (passes[id] = new OwnedPass());
    }

    private static Dictionary<int, TValue> Map<T, TValue>(List<T> list, Func<T, int, TValue> value) =>
        list.Index().ToDictionary(entry => entry.Index, entry => value(entry.Item, entry.Index));
}

internal sealed class PassState : IPlayerState
{
    public static string Name => "passes";

    public Dictionary<string, OwnedPass> Passes { get; set; } = [];
}

internal sealed class OwnedPass
{
    /// <summary>
    /// The number of levels reached, not the index of the last one.
    /// </summary>
    public int Progress { get; set; }

    /// <summary>The indexes of the paid tiers that are open.</summary>
    public HashSet<int> Unlocked { get; set; } = [];

    /// <summary>The claimed levels of each tier.</summary>
    public Dictionary<int, HashSet<int>> Claimed { get; set; } = [];
}
