using System.Collections.Generic;
using System.Linq;
using System.Text.Json;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using GameServer.Features.Nodes;
using GameServer.Features.Objectives;
using GameServer.Features.Rewards;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Worlds;

namespace GameServer.Features.World;

/// <summary>The player's one run: a heist, a raid or a riot. Its loot stays in the trunk until the run is ended.</summary>
internal sealed class Runs(WorldData data, RunObjectives objectives, Rewards.Rewards rewards, Items items, Wallet wallet) : IService
{
    public static readonly string[] HeistCatalogues = ["heist", "chest"];
    public static readonly string[] RiotCatalogues = ["riot"];

    private const int MostChests = 20;
    private const int VehicleSlot = 2;

    /// <summary>The seconds that a run gets on top of its clock, for loading and for late reports.</summary>
    private const int Grace = 60;

    public long LongestHeist => data.Config.Heist.Duration + data.Config.Heist.AlarmDuration + Grace;
    public long LongestRiot => data.Config.Riot.Duration + data.Config.Riot.AlarmDuration + Grace;

    /// <summary>Starts a heist or a raid. Like every start, it replaces an older run and that run's loot.</summary>
    public void StartHeist(Call call, string location, string level, IReadOnlyDictionary<string, JsonElement>? properties) =>
        Start(call, location, level, HeistCatalogues, LongestHeist).Chests = ChestVariants.Of(properties);

    public void StartRiot(Call call, RiotPayload riot) => Start(call, riot.Id, riot.LevelId, RiotCatalogues, LongestRiot);

    /// <summary>The run in that level, while it can still gather loot.</summary>
    public static Run? Gathering(Call call, string level) =>
        call.State<RunState>().Run is { Ended: false } run && run.Level == level && call.Now <= run.ClosesAt ? run : null;

    /// <summary>The objectives of this location's run are done, but the run hasn't been ended.</summary>
    public bool AwaitsClaim(Call call, string location) =>
        call.State<RunState>().Run is { Ended: false } run && run.Location == location && objectives.AllDone(call, run.Level, run.Catalogues);

    /// <summary>Loads a node's yield, as far as it fits.</summary>
    public void Load(Run run, ResourcesPayload yield)
    {
        foreach (var (id, amount) in yield.Items ?? [])
            Haul.Add(run.Loot.Items, id, RunRules.Fitting((int)amount, Weight(id), run.Capacity, CarriedWeight(run.Loot)));
        foreach (var (id, amount) in yield.Currencies ?? []) Haul.Add(run.Loot.Currencies, id, amount);
    }

    /// <summary>Rolls a chest into the loot, however full the trunk is.</summary>
    public RewardPayload OpenChest(Call call, string level, string chestId, int variant, RewardDefinitionPayload contents)
    {
        var run = Gathering(call, level) ?? throw new Refusal("No run is open.");
        if (!run.Chests.TryGetValue(chestId, out var variants) || variant < variants.Min || variant > variants.Max || ++run.ChestsOpened > MostChests)
            throw new Refusal("There is no such chest in this run.");
        var found = rewards.Draw(call, contents);
        run.Loot.Add(found);
        return rewards.Describe(call, found);
    }

    /// <summary>
    /// Gives the loot. A run with unfinished objectives is bought back, whatever the client says: it costs gold and loses its gear.
    /// Ending the same run again gives and costs nothing.
    /// </summary>
    public (bool Won, RewardPayload? Reward) End(Call call, string location, bool withBonus, bool boughtBack)
    {
        if (call.State<RunState>().Run is not { } run || run.Location != location) throw new Refusal("This run is not open.");
        if (run.Ended) return (false, null);
        var (loot, won) = (run.Loot, !boughtBack && objectives.AllDone(call, run.Level, run.Catalogues));
        if (!won)
        {
            wallet.Take(call, "cur-goldcoin", RunRules.KEEP_RESOURCES_COST);
            loot.Pieces.Clear();
        }
        if (withBonus) (loot.Items, loot.Currencies) = (WithBonus(loot.Items), WithBonus(loot.Currencies));
        call.State<RunState>().Run = new Run { Location = location, Ended = true };
        return (won, rewards.Grant(call, loot));
    }

    private Run Start(Call call, string location, string level, string[] catalogues, long seconds)
    {
        objectives.Reset(call, level, catalogues);
        return call.State<RunState>().Run =
            new Run { Location = location, Level = level, Catalogues = catalogues, ClosesAt = call.Now + seconds, Capacity = Capacity(call) };
    }

    private int Capacity(Call call) => call.State<EquipmentState>().Slots.TryGetValue(VehicleSlot, out var id) && items.Find(call, id) is { } vehicle
        ? (int)items.Payload(id, vehicle).Stats.GetValueOrDefault("veh-capacity")
        : 0;

    private int Weight(string id) => (int)items.Definition(id).NumericProperties.GetValueOrDefault("weight");

    private int CarriedWeight(Haul loot) => loot.Items.Sum(line => (int)line.Value * Weight(line.Key)) + loot.Pieces.Values.Sum(piece => Weight(piece.Id));

    private static Dictionary<string, long> WithBonus(Dictionary<string, long> lines) =>
        lines.ToDictionary(line => line.Key, line => (long)RunRules.WithBonus((int)line.Value));
}

internal sealed class RunState : IPlayerState
{
    public static string Name => "run";

    public Run? Run { get; set; }
}

internal sealed class Run
{
    /// <summary>The id of the heist, raid or riot.</summary>
    public string Location { get; set; } = "";
    public string Level { get; set; } = "";
    public string[] Catalogues { get; set; } = [];

    /// <summary>After this time it gathers nothing more, but it can still be ended.</summary>
    public long ClosesAt { get; set; }
    public bool Ended { get; set; }

    public int Capacity { get; set; }
    public Haul Loot { get; set; } = new();
    public Dictionary<string, TouchedNode> Nodes { get; set; } = [];
    public Dictionary<string, ChestVariants> Chests { get; set; } = [];
    public int ChestsOpened { get; set; }
}
