using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using Tarnwick.Server.Rewards;
using Tarnwick.Utility.Constants;

namespace GameServer.Features.Rewards;

/// <summary>Counts each gacha's draws since a guaranteed rarity last came, and forces that rarity when it is due.</summary>
internal sealed class Pity(RollData data) : IFeature
{
    /// <summary>The store item property that names the gacha whose counters a purchase moves.</summary>
    public const string Property = "gacha";

    public void Register(ProcedureMap procedures) =>
        procedures.List<RewardRefreshRequest, RewardRefreshResponse>(ServerRpcConstants.Reward.LIST, (call, request) => new RewardRefreshResponse
        {
            Config = request.IncludeConfig ? data.Config : null,
            Pity = data.Config.Pity.ToDictionary(gacha => gacha.Key, IReadOnlyDictionary<string, long> (gacha) =>
                gacha.Value.Rarities.Keys.ToDictionary(rarity => rarity, rarity => call.State<PityState>().Get(gacha.Key, rarity))),
        });

    /// <summary>Counts one draw and returns its final rarity. When several rarities are due, the one with the longest wait wins.</summary>
    public string Draw(Call call, string gacha, string drawn)
    {
        var (state, rules) = (call.State<PityState>(), data.Config.Pity[gacha].Rarities);
        var due = rules.Where(rule => state.Get(gacha, rule.Key) + 1 >= rule.Value.Threshold).OrderByDescending(rule => rule.Value.Threshold);
        var result = due.FirstOrDefault().Key ?? drawn;
        foreach (var rarity in rules.Keys) state.Set(gacha, rarity, rarity == result ? 0 : state.Get(gacha, rarity) + 1);
        return result;
    }
}

internal sealed class PityState : IPlayerState
{
    public static string Name => "pity";

    /// <summary>By gacha and rarity.</summary>
    public Dictionary<string, Dictionary<string, long>> Counters { get; set; } = [];

    public long Get(string gacha, string rarity) => Counters.GetValueOrDefault(gacha)?.GetValueOrDefault(rarity) ?? 0;

    public void Set(string gacha, string rarity, long count)
    {
        Counters.TryAdd(gacha, []);
        Counters[gacha][rarity] = count;
    }
}
