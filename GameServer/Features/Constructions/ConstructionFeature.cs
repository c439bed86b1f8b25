/*
 * Runs building sites through their cycle: Fill takes goods until the current part has all it
 * needs and starts a timer, and Complete ends that timer, marks the part as built and grants its
 * reward. The next part can then be filled. The handlers get a site from Find, which may make one
 * that is not stored yet, so they write it back to ConstructionSites themselves. An empty TimerId
 * means that nothing is being built, and a ConstructedAt of 0 that a part is unbuilt.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using GameServer.Features.Rewards;
using GameServer.Features.Timers;
using GameServer.SavedGames;
using Tarnwick.Server.Constructions;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Timers.Payloads;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Constructions;

namespace GameServer.Features.Constructions;

/// <summary>Building sites. Each part is filled with goods, then built on a timer.</summary>
internal sealed class ConstructionFeature(ConstructionData data, JobTimers timers, Items items, Wallet wallet, Rewards.Rewards rewards)
    : IFeature, ISavedGameLines
{
    private const string TimerSystem = "Construction";
    private const int Unlocked = 1;
    /// <summary>
    /// The highest state that a client may set; Update and Complete skip anything outside 0 to 7.
    /// </summary>
    private const int AllStates = 7;
    private const int LongestId = 128;

    // The server doesn't know which sites a level has, so it limits their number to more than the game contains.
    private const int MostSites = 200;

    public void Register(ProcedureMap procedures)
    {
        // JobTimers also serves other systems, so the list keeps only timers that carry this
        // system's name.
        procedures.List<ListRequest, ConstructionRefreshResponse>(Rpc.LIST, (call, request) => new ConstructionRefreshResponse
        {
            Config = request.IncludeConfig ? data.Config : null,
            Constructions = Sites(call),
            Timers = timers.All(call).Where(timer => timer.Value.System == TimerSystem).ToDictionary(),
        });
        procedures.Action<ConstructionBulkUpdateRequest, ConstructionUpdateResponse>(Rpc.UPDATE, Update);
        procedures.Action<ConstructionFillRequest, ConstructionFillResponse>(Rpc.FILL, Fill);
        procedures.Action<ConstructionBulkCompleteRequest, ConstructionCompleteResponse>(Rpc.COMPLETE, Complete);
    }

    public void Register(SavedGame game) => game.Add("construction ID INSTANCE [built=PARTS]", (call, line) =>
    {
        var site = Find(call, line.Id(data.Config.Constructions.Keys), line.Word()) ?? throw new Refusal("This site is another construction.");
        var built = Math.Min(line.NumberOption("built") ?? 0, site.Parts.Length);
        // Any time other than 0 marks a part as built. With built=2 the parts 0 and 1 are done,
        // and ActivePart returns 2.
        for (var i = 0; i < built; i++) site.Parts[i].ConstructedAt = call.Now;
        Sites(call)[site.InstanceId] = site with { State = Unlocked };
    });

    private ConstructionUpdateResponse Update(Call call, ConstructionBulkUpdateRequest request)
    {
        // An update with a bad state or a site that Find rejects is skipped, and the rest still
        // apply. The copy keeps the parts and the timer, so a change of state doesn't disturb
        // building.
        foreach (var update in request.Updates.Values)
            if (update.State is >= 0 and <= AllStates && Find(call, update.Id, update.InstanceId) is { } site)
                Sites(call)[site.InstanceId] = site with { State = update.State };
        return new ConstructionUpdateResponse { Constructions = Sites(call) };
    }

    private ConstructionFillResponse Fill(Call call, ConstructionFillRequest request)
    {
        var site = Find(call, request.Id, request.InstanceId) ?? throw ServerError.BadInput("There is no such construction.");
        var index = ActivePart(site);
        // The index is -1 once all parts are built. A set TimerId means that the current part has
        // its goods and is being built.
        if (index < 0 || site.TimerId.Length > 0) throw new Refusal("This site needs nothing now.");

        var part = data.Config.Constructions[site.Id].Parts[index];
        // The delivered goods stay with the part, so it can be filled over several calls.
        var delivered = site.Parts[index].Resources ??= new ResourcesPayload();
        // Both amounts are worked out before anything is taken, so an offer of nothing useful is
        // refused first.
        var goods = Missing(request.Resources.Items, part.Resources.Items, delivered.Items, id => items.Count(call, id));
        var money = Missing(request.Resources.Currencies, part.Resources.Currencies, delivered.Currencies, id => wallet.Balances(call).GetValueOrDefault(id));
        if (goods.Count + money.Count == 0) throw new Refusal("There is nothing to deliver.");

        foreach (var (id, amount) in goods) items.Take(call, id, amount);
        foreach (var (id, amount) in money) wallet.Take(call, id, amount);
        delivered.Patch(goods, money);

        Dictionary<string, TimerPayload> started = [];
        // The timer starts only when each requirement is met. Of 10 needed, 4 delivered earlier
        // and 6 now are enough; with 5 now the site keeps the goods and waits for more.
        if (part.Resources.Values.All(needed => delivered.Values.GetValueOrDefault(needed.Key) >= needed.Value))
        {
            started[site.InstanceId] = timers.Start(call, TimerSystem, site.InstanceId, part.Duration);
            // The instance id doubles as the timer's id, by which Complete finds and finishes it.
            site.TimerId = site.InstanceId;
        }

        // This also stores a site that Find has just made; without it a first delivery would be
        // lost.
        Sites(call)[site.InstanceId] = site;
        return new ConstructionFillResponse { Constructions = Sites(call), Timers = started, Items = items.TellChanges(call), Wallet = wallet.Balances(call) };
    }

    private ConstructionCompleteResponse Complete(Call call, ConstructionBulkCompleteRequest request)
    {
        foreach (var completion in request.Completions.Values)
        {
            // Completions that don't fit are skipped rather than refused, so one bad entry doesn't
            // stop the others. A repeated completion ends here too, because the first one emptied
            // TimerId.
            if (completion.State is < 0 or > AllStates || Find(call, completion.Id, completion.InstanceId) is not { TimerId.Length: > 0 } site) continue;
            if (timers.Find(call, site.TimerId) is not { } timer || !JobTimers.IsOver(call, timer)) continue;

            // The index must be read before ConstructedAt is set, since that makes the next part
            // the active one.
            var index = ActivePart(site);
            timers.Finish(call, site.TimerId);
            site.Parts[index].ConstructedAt = call.Now;
            if (data.Config.Constructions[site.Id].Parts[index].Reward is { } reward) rewards.Grant(call, reward);
            // Emptying TimerId lets Fill accept goods for the next part.
            Sites(call)[site.InstanceId] = site with { State = completion.State, TimerId = "" };
        }

        return new ConstructionCompleteResponse { Constructions = Sites(call), Items = items.TellChanges(call), Wallet = wallet.Balances(call) };
    }

    /// <summary>Returns the stored site or a new one, or null if the ids can't name one.</summary>
    private ConstructionPayload? Find(Call call, string? id, string? instanceId)
    {
        if (id is null || instanceId is not { Length: > 0 and <= LongestId } || !data.Config.Constructions.TryGetValue(id, out var definition)) return null;
        // Sites are keyed by instance id alone, so one instance can't be used for two
        // constructions.
        if (Sites(call).TryGetValue(instanceId, out var site)) return site.Id == id ? site : null;
        // The limit applies to new sites only, as stored ones have returned above.
        if (Sites(call).Count >= MostSites) return null;

        // The new site is not stored here; the caller does that once its request succeeds. The
        // array's default elements serve as unbuilt parts.
        return new ConstructionPayload { Id = id, InstanceId = instanceId, TimerId = "", Parts = new ConstructionPayload.Part[definition.Parts.Length] };
    }

    /// <summary>Returns the share of an offer that is still needed and that the player owns.</summary>
    private static Dictionary<string, long> Missing(
        Dictionary<string, long>? offered, Dictionary<string, long>? needed, Dictionary<string, long>? delivered, Func<string, long> owned)
    {
        Dictionary<string, long> taken = [];
        // Going through the needs, not the offer, ignores offered goods that the part doesn't use.
        foreach (var (id, total) in needed ?? [])
        {
            // The smallest of offered, owned and still needed: 8 offered, 5 owned and 10 needed
            // with 4 delivered give min(8, 5, 6) = 5. Zero or negative results are left out, so a
            // negative offer takes nothing.
            var amount = Math.Min(Math.Min(offered?.GetValueOrDefault(id) ?? 0, owned(id)), total - (delivered?.GetValueOrDefault(id) ?? 0));
            if (amount > 0) taken[id] = amount;
        }

        return taken;
    }

    /// <summary>
    /// Parts are built in order, so the first unbuilt one is active; -1 means that none is left.
    /// </summary>
    private static int ActivePart(ConstructionPayload site) => Array.FindIndex(site.Parts, part => part.ConstructedAt == 0);

    private static Dictionary<string, ConstructionPayload> Sites(Call call) => call.State<ConstructionSites>().Sites;
}

internal sealed class ConstructionSites : IPlayerState
{
    public static string Name => "constructions";

    /// <summary>
    /// Keyed by instance id.
    /// </summary>
    public Dictionary<string, ConstructionPayload> Sites { get; set; } = [];
}

[GameData("constructions")]
internal sealed class ConstructionData : IGameData
{
    public ConstructionConfig Config { get; set; }

    public void Check(DataCheck check)
    {
        foreach (var (id, definition) in Config.Constructions)
        {
            check.That(definition.Parts.Length > 0, $"config.constructions.{id}.parts", "a construction needs a part.");
            foreach (var (index, part) in definition.Parts.Index())
            {
                var where = $"config.constructions.{id}.parts[{index}]";
                // A part without requirements could not be built: Fill would find nothing to
                // deliver and refuse before starting the timer.
                check.That(part.Duration > 0 && part.Resources.Values.Count > 0, where, "a part needs a duration and requirements.");
                check.Cost($"{where}.requirements", part.Resources);
                if (part.Reward is { } reward) check.Reward($"{where}.reward", reward);
            }
        }
    }
}
