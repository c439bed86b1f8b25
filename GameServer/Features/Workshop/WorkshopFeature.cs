/*
 * Runs the workshop from crafting to claiming to upgrading. Make takes the cost, starts a timer in
 * JobTimers and puts its id into a slot; Claim empties the slot, finishes that timer and grants
 * output and experience; Upgrade trades full experience and a cost for the next level. These
 * methods reach WorkshopState through Open, which refuses while the feature is locked, and the
 * limits of the current level come from LevelOf. The lines for saved games use the same state and
 * the same Make.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using GameServer.Features.ItemUpgrades;
using GameServer.Features.Story;
using GameServer.Features.Timers;
using GameServer.SavedGames;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.Workshops;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Workshops;

namespace GameServer.Features.Workshop;

/// <summary>The player's one workshop: its slots craft on timers, and claimed crafts earn the experience for its next level.</summary>
internal sealed class WorkshopFeature(
    WorkshopData data, JobTimers timers, Costs costs, Items items, Wallet wallet, Rewards.Rewards rewards, IEnumerable<IBusinessLevels> businesses)
    : IFeature, ISavedGameLines
{
    private const string Feature = "workshop";
    private const string TimerSystem = "Workshop";

    public void Register(ProcedureMap procedures)
    {
        // A locked workshop is reported as null. The question must come before Payload, whose call
        // of Open would refuse the whole request.
        procedures.List<ListRequest, WorkshopRefreshResponse>(Rpc.GET, (call, request) => new WorkshopRefreshResponse
        {
            Config = request.IncludeConfig ? data.Config : null,
            Workshop = FeatureUnlocks.IsUnlocked(call, Feature) ? Payload(call) : null,
        });
        procedures.Action<WorkshopMakeRequest, WorkshopMakeResponse>(Rpc.MAKE, Make);
        procedures.Action<WorkshopClaimRequest, WorkshopClaimResponse>(Rpc.CLAIM, Claim);
        procedures.Action(Rpc.UPGRADE, Upgrade);
    }

    public void Register(SavedGame game)
    {
        game.Add("workshop LEVEL [experience=N] [slots=N]", (call, line) =>
        {
            // Open refuses here as well, so a saved game must unlock the workshop feature in an
            // earlier line.
            var workshop = Open(call);
            workshop.Level = Math.Clamp(line.Number(), 1, data.Config.Levels.Length);
            // The level must be set before this, because it decides the cap on the experience.
            workshop.Experience = Math.Min(line.NumberOption("experience") ?? 0, LevelOf(workshop).Experience);
            // The line gives the total number of slots, but only those beyond the first ones are
            // stored: with an InitialSize of 2, slots=4 becomes 2 bought slots.
            if (line.NumberOption("slots") is { } slots) workshop.BoughtSlots = Math.Max(0, slots - data.Config.InitialSize);
        });
        // The count of used slots serves as the next slot number, which fits slots filled from 0
        // upwards. The craft goes through Make, so its input is paid and its limits hold.
        game.Add("craft RECIPE AMOUNT", (call, line) =>
            Make(call, new WorkshopMakeRequest { Slot = Open(call).Slots.Count, Recipe = line.Id(data.Config.Recipes.Keys), Amount = line.Number() }));
    }

    private WorkshopMakeResponse Make(Call call, WorkshopMakeRequest request)
    {
        var workshop = Open(call);
        if (request.Slot < 0 || request.Slot >= data.Size(workshop) || workshop.Slots.ContainsKey(request.Slot)) throw new Refusal("This slot is not free.");
        // Only ids from the config's recipes can pass, so the lookup below finds its entry.
        if (!AvailableRecipes(call).Contains(request.Recipe)) throw new Refusal("This recipe is not available.");
        if (request.Amount < 1 || request.Amount > LevelOf(workshop).MakeLimit) throw new Refusal("The workshop can't make this amount at once.");

        var recipe = data.Config.Recipes[request.Recipe];
        costs.Pay(call, recipe.Input, request.Amount);
        // The id is a new GUID because timers of all kinds share one map. The cast drops
        // fractions: one craft of 10 seconds at speed 4 takes 2, and JobTimers.Start raises
        // anything below 1 to 1 second.
        var timer = timers.Start(call, TimerSystem, Guid.NewGuid().ToString("N"), (long)(request.Amount * recipe.Duration / LevelOf(workshop).Speed));
        workshop.Slots[request.Slot] = new WorkshopPayload.Slot { Recipe = request.Recipe, Amount = request.Amount, TimerId = timer.Id };
        return new WorkshopMakeResponse { Timer = timer };
    }

    private WorkshopClaimResponse Claim(Call call, WorkshopClaimRequest request)
    {
        var workshop = Open(call);
        if (!workshop.Slots.Remove(request.Slot, out var slot)) throw new Refusal("This slot is empty.");

        // Refuses while the timer runs. One that was completed early through TimerFeature counts
        // as done, and its entry is deleted here.
        timers.Finish(call, slot.TimerId);
        var recipe = data.Config.Recipes[slot.Recipe];
        // Experience beyond what the level needs is lost: at 90 of 100, a claim worth 20 ends at
        // 100. It doesn't raise the level, which only Upgrade does.
        workshop.Experience = Math.Min(workshop.Experience + recipe.Experience * slot.Amount, LevelOf(workshop).Experience);
        var reward = rewards.Grant(call, Enumerable.Repeat(recipe.Output, (int)slot.Amount));
        return new WorkshopClaimResponse { Reward = reward, Items = items.TellChanges(call), Wallet = wallet.Balances(call) };
    }

    private WorkshopUpgradeResponse Upgrade(Call call)
    {
        var workshop = Open(call);
        if (workshop.Level >= data.Config.Levels.Length) throw new Refusal("The workshop is at its top level.");
        if (workshop.Experience < LevelOf(workshop).Experience) throw new Refusal("The workshop needs more experience.");
        // Each listed business must reach its level, but one source that reports it is enough. The
        // entry is that of the current level, not of the next.
        foreach (var (business, needed) in data.Config.UpgradeBusinessRequirements[workshop.Level - 1])
            if (!businesses.Any(source => source.Level(call, business) >= needed)) throw new Refusal($"This upgrade needs {business} at level {needed}.");

        // The cost is that of the level being left, so it must be paid before the level rises.
        // Experience then starts again at 0.
        costs.Pay(call, LevelOf(workshop).Cost);
        (workshop.Level, workshop.Experience) = (workshop.Level + 1, 0);
        return new WorkshopUpgradeResponse { Items = items.TellChanges(call), Wallet = wallet.Balances(call) };
    }

    private WorkshopPayload Payload(Call call)
    {
        var workshop = Open(call);
        return new WorkshopPayload
        {
            Level = workshop.Level,
            Experience = workshop.Experience,
            Slots = workshop.Slots,
            Size = data.Size(workshop),
            AvailableRecipes = [.. AvailableRecipes(call)],
        };
    }

    /// <summary>A recipe of level 0 needs its blueprint, which is the item with the recipe's id.</summary>
    private IEnumerable<string> AvailableRecipes(Call call) => data.Config.Recipes
        .Where(recipe => recipe.Value.Level > 0 ? recipe.Value.Level <= Open(call).Level : items.Knows(recipe.Key) && items.Count(call, recipe.Key) > 0)
        .Select(recipe => recipe.Key);

    /// <summary>
    /// Levels count from 1 and the list from 0, so Level must stay between 1 and the number of
    /// levels.
    /// </summary>
    private WorkshopConfig.Level LevelOf(WorkshopState workshop) => data.Config.Levels[workshop.Level - 1];

    private static WorkshopState Open(Call call) =>
        FeatureUnlocks.IsUnlocked(call, Feature) ? call.State<WorkshopState>() : throw new Refusal("The workshop is not open yet.");
}

internal sealed class WorkshopState : IPlayerState
{
    public static string Name => "workshop";

    /// <summary>
    /// Starts at 1, since LevelOf would read before the start of the list at 0.
    /// </summary>
    public int Level { get; set; } = 1;

    public long Experience { get; set; }

    /// <summary>
    /// Slots beyond InitialSize. It is also the index of the next offer in SlotOffers.
    /// </summary>
    public int BoughtSlots { get; set; }

    /// <summary>
    /// Keyed by slot number, counted from 0. A free slot has no entry.
    /// </summary>
    public Dictionary<int, WorkshopPayload.Slot> Slots { get; set; } = [];
}
