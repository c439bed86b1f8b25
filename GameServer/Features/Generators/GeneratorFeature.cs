/*
 * Works out idle income from timestamps when a player lists or claims it. Group must run first: it
 * settles riots, resets the daily speed-ups and matches the generators to the districts held, so
 * that the handlers see the present state. Claim then turns each generator's elapsed time into
 * whole units and grants them. A free claim restarts the clocks, while a paid one grants a full
 * storage and leaves them running.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using GameServer.Features.World;
using GameServer.SavedGames;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.RewardGenerators;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.RewardGenerator;

namespace GameServer.Features.Generators;

/// <summary>The idle income. Each claimed district has a generator, which produces until its group's storage is full.</summary>
internal sealed class GeneratorFeature(GeneratorData data, Districts districts, Riots riots, Rewards.Rewards rewards, Costs costs, Items items, Wallet wallet)
    : IFeature, ISavedGameLines
{
    private const long Day = 24 * 60 * 60;

    public void Register(ProcedureMap procedures)
    {
        procedures.List<RewardGeneratorRefreshRequest, RewardGeneratorRefreshResponse>(Rpc.LIST, (call, request) => new RewardGeneratorRefreshResponse
        {
            Config = request.IncludeConfig ? data.Config : null,
            Groups = data.Config.Groups.Keys.ToDictionary(id => id, id => Group(call, id)),
        });
        procedures.Action<RewardGeneratorClaimRequest, RewardGeneratorClaimResponse>(Rpc.CLAIM, Claim);
    }

    public void Register(SavedGame game) => game.Add("income SECONDS", (call, line) =>
    {
        // Moving the clocks back makes the generators look as if they had run for SECONDS.
        var since = call.Now - line.Number();
        foreach (var id in data.Config.Groups.Keys) Restart(Group(call, id), since);
    });

    private RewardGeneratorClaimResponse Claim(Call call, RewardGeneratorClaimRequest request)
    {
        if (!data.Config.Groups.TryGetValue(request.GroupId, out var definition)) throw ServerError.BadInput("There is no such group of generators.");
        var (group, full) = (Group(call, request.GroupId), definition.MaxGenerationDuration);
        if (request.IsPaid)
        {
            // The use is counted before the test: with MaxRushes at 3, the third rush brings the
            // count to 3 and passes, and the fourth is refused.
            if (++group.RushedClaimsUsed > definition.MaxRushes) throw new Refusal("No speed-up is left for today.");
            costs.Pay(call, definition.RushCost);
        }
        // A paid claim counts the full duration whatever the clocks say. A free one counts the
        // time since ClaimedAt, held between 0 and that duration.
        var units = group.Generators.Values
            .SelectMany(generator => Units(generator, request.IsPaid ? full : Math.Clamp(call.Now - generator.ClaimedAt, 0, full))).ToList();
        // A claim that yields nothing must not restart the clocks, or claiming often would keep a
        // generator from ever finishing a period.
        if (!request.IsPaid && units.Count > 0) Restart(group, call.Now);
        return new RewardGeneratorClaimResponse { Reward = rewards.Grant(call, units), Items = items.TellChanges(call), Wallet = wallet.Balances(call) };
    }

    private IEnumerable<RewardPayload> Units(RewardGeneratorPayload generator, long seconds)
    {
        var definition = data.Config.Generators[generator.DefinitionId];
        // Integer division drops an unfinished period: 1500 seconds at a period of 600 give 2
        // units.
        return Enumerable.Repeat(definition.Reward, (int)(seconds / definition.GenerationPeriod));
    }

    /// <summary>The group as it is now, with the generators of the districts that the player holds.</summary>
    private RewardGeneratorGroupPayload Group(Call call, string id)
    {
        riots.Settle(call);
        var groups = call.State<GeneratorState>().Groups;
        if (!groups.TryGetValue(id, out var group)) groups[id] = group = new RewardGeneratorGroupPayload { ClaimedAt = call.Now };
        // Resets fall on multiples of a day, not 24 hours after the last use. At 200000 seconds
        // the next one is (2 + 1) * 86400 = 259200.
        if (group.NextResetAt <= call.Now) (group.RushedClaimsUsed, group.NextResetAt) = (0, (call.Now / Day + 1) * Day);
        var sources = data.Server.Districts[id];
        // The generators are rebuilt from the districts held now. One that was running keeps its
        // clock, a new one starts when its district was claimed, and that of a lost district
        // disappears with its uncollected income.
        group.Generators = districts.Claimed(call).Where(district => sources.ContainsKey(district.Id)).ToDictionary(district => district.Id, district =>
            new RewardGeneratorPayload
            {
                DefinitionId = sources[district.Id],
                ClaimedAt = group.Generators.TryGetValue(district.Id, out var running) ? running.ClaimedAt : district.ClaimedAt,
            });
        return group;
    }

    private static void Restart(RewardGeneratorGroupPayload group, long time)
    {
        group.ClaimedAt = time;
        group.Generators = group.Generators.ToDictionary(generator => generator.Key, generator => generator.Value with { ClaimedAt = time });
    }
}

internal sealed class GeneratorState : IPlayerState
{
    public static string Name => "generators";

    public Dictionary<string, RewardGeneratorGroupPayload> Groups { get; set; } = [];
}
