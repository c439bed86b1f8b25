/*
 * Puts each objective type through the same life: work done before it starts, two loads of the
 * level, the remaining work, and a second objective that begins when all is done. The theory takes
 * its types from the constants of ObjectiveType and looks up in Kinds how to do one piece of work
 * for each. Small helpers carry out that work through the game's services or the markers in the
 * street, and Do gives each step time to take effect. A separate test checks that two objectives
 * of one type can be stopped independently.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Businesses;
using Tarnwick.Chests;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Interactions.Constructions;
using Tarnwick.Interactions.PickupNodes;
using Tarnwick.Levels;
using Tarnwick.Npcs.Spawner;
using Tarnwick.Objectives;
using Tarnwick.Pawns.Combat;
using Tarnwick.ResourceNodes;
using Tarnwick.Server.Objectives;
using Tarnwick.Workshops;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Locations.Heists;
using static Tarnwick.Objectives.ObjectiveType;

namespace Tarnwick.Tests.Objectives;

public sealed class ObjectiveKindTests : GameTest
{
    private const string Town = "lvl-main-c1";

    /// <summary>
    /// One row for each objective type; a constant without a row makes its case fail at the lookup.
    /// EarlySteps is how often the step runs before the loads, and Saved adds to the saved game.
    /// For ITEM, scrap starts at 0 and one heap brings the 6 that are due early, so two more heaps
    /// reach the target of 18. For BUSINESS no step runs early, yet 1 is due, because the save
    /// already holds the bakery at level 1. The steps are lambdas, so they look up their objects
    /// when they run.
    /// </summary>
    private static readonly Dictionary<string, Kind> Kinds = new()
    {
        [PICKUP_NODE] = new(3, Early: 1, "c1-coins", null, () => Next<PickupNode>("c1-coins", coin => coin.Available).Pickup(PlayerPawn.Interactor)),
        [RESOURCE_NODE] = new(3, Early: 1, "c1-wood", null, () => Next<ResourceNode>("c1-wood", tree => tree.Standing).Damage(Blow)),
        [KILL] = new(4, Early: 1, "c1-yard", null, () => Next<NpcSpawner>("c1-yard", spawner => spawner.Available).Npcs.Single().Pawn.Damage(Blow)),
        [CHEST] = new(2, Early: 1, "c1-chest", null, () => Next<Chest>("c1-chest").Open(), EarlySteps: 0),
        [ITEM] = new(18, Early: 6, "c1-scrap", new ItemObjectiveRequirementsPayload { ItemId = "res-scrap" },
            () => Next<ResourceNode>("c1-scrap", heap => heap.Standing).Damage(Blow), Saved: "have res-scrap 0"),
        [BUSINESS] = new(2, Early: 1, "c1-bakery", null, () => Wait(Get<BusinessService>().UpgradeInstantAsync(Bakery, default)),
            EarlySteps: 0, Saved: "business bus-bakery 1 parts=2"),
        [BUSINESS_COMPONENT] = new(4, Early: 3, "c1-oven", new BusinessComponentObjectiveRequirementsPayload { ComponentId = "bc-oven" },
            () => Wait(Get<BusinessService>().ComponentUpgradeAsync(Bakery, Bakery.Components.Values.First(part => part.Id.RecordId == "bc-oven"), default)),
            Saved: "business bus-bakery 2 parts=2"),
        [CONSTRUCTION] = new(1, Early: 0, "c1-bridge", new ConstructionObjectiveRequirementsPayload { CompleteAllStages = true }, BuildStage),
        [TOOL_CRAFTING] = new(3, Early: 2, "c1-tool", new ToolCraftingObjectiveRequirements { ToolId = "to-tool" }, CraftTool),
        [WORKSHOP] = new(3, Early: 2, null, null, () => Get<WorkshopService>().Get().Upgrade()),
        [VEHICLE] = new(4, Early: 2, null, new VehicleObjectiveRequirementsPayload { VehicleId = "veh-ventura" },
            () => Wait(Get<ItemUpgradeService>().UpgradeAsync(Held<VehicleItemEntity>("veh-ventura"), default)), Saved: "business bus-diner 1"),
        [CHANGE_EQUIPMENT] = new(1, Early: 0, null, null, WearNext),
        [REACH_POWER] = new(30, Early: 10, null, null, WearNext),
        [VISIT_LEVEL] = new(1, Early: 0, null, new VisitLevelObjectiveRequirementsPayload { Levels = ["elsewhere", Town] }, Reload),
        [DISTRICT] = new(1, Early: 0, null, new DistrictObjectiveRequirementPayload { CityId = "city-0", DistrictId = "city-0-dis-1" },
            () => Wait(Get<WorldService>().ClaimDistrictAsync("city-0", "city-0-dis-1", default)), EarlySteps: 0, Saved: "heist heist-depot heist-sidings"),
        [HEIST] = new(1, Early: 0, null, new HeistObjectiveRequirements { CityId = "city-0", DistrictId = "city-0-dis-1", HeistId = "heist-depot" },
            WinTheDepot, EarlySteps: 0),
    };

    /// <summary>
    /// Reads the values of the public constants by reflection, so a new objective type joins the
    /// theory by itself.
    /// </summary>
    public static TheoryData<string> Types => [.. typeof(ObjectiveType).GetFields().Select(constant => (string)constant.GetValue(null)!)];

    /// <summary>
    /// Built anew at each use, so that the blow comes from the pawn of the level now loaded. The
    /// damage is meant to fell a tree, a heap or an enemy in one hit, which makes one step one
    /// piece of work.
    /// </summary>
    private static DamageContext Blow => new(PlayerPawn, 10_000);
    private static BusinessEntity Bakery => Get<BusinessRepository>().Get("bus-bakery")!;

    /// <summary>
    /// Early is the progress due after the early steps, and it must be the same after both loads:
    /// work that is counted again on a restart would show as a higher number in the second round.
    /// </summary>
    [Theory]
    [MemberData(nameof(Types))]
    public void EarlyWorkCountsOnceAndTheRestCompletesTheObjective(string type)
    {
        var kind = Kinds[type];
        // The row's own commands come last, so they follow the common ones; ITEM relies on this to
        // put the 60 pieces of scrap back to 0.
        Play("have cur-money 9000; have cur-goldcoin 500; have res-wood 60; have res-scrap 60; have res-stone 60; have res-planks 9; have res-steel 9;"
            + $"gear eq-street-head; gear eq-street-torso; gear eq-street-feet; gear eq-street-legs; {kind.Saved}");
        var manager = Get<ObjectiveTrackerManager>();
        // The server passes over the reports of an objective without a collection, whatever id it borrows. Only a pickup's trigger needs a real one.
        var objective = type == PICKUP_NODE ? Get<ObjectiveService>().Get("c1-coins")! : Invent();
        for (var i = 0; i < kind.EarlySteps; i++) Do(kind.Step);
        for (var load = 0; load < 2; load++)
        {
            // Tracking is stopped before the reload and started by hand after it, so the objective
            // meets a fresh level and has to find the early work there. The pickup's objective is
            // a real one and is not started by hand.
            manager.StopAll();
            Reload();
            if (type != PICKUP_NODE) manager.Start(objective, Markers(kind.Markers));
            Seconds(1.5f);
            Assert.Equal((kind.Early, false), (objective.Progress, objective.Completed));
        }
        // Stops at the first step that completes the objective. Four is the upper limit: KILL,
        // with 1 of 4 done early, needs three, and a construction needs one for each stage still
        // to be built.
        for (var i = 0; i < 4 && !objective.Completed; i++) Do(kind.Step);
        Assert.True(objective.Completed, $"The progress is {objective.Progress}.");
        // A completed objective must leave the tracker by itself, without a call to Stop.
        Assert.False(manager.Tracking.ContainsKey(objective.Id));

        // An objective that only begins now finds all its work done, unless it asks for a deed that leaves no trace.
        Reload();
        var late = Invent();
        Do(() => manager.Start(late, Markers(kind.Markers)));
        // Equipping something and visiting a level count only while the objective is tracked, so a
        // late start finds nothing for them.
        Assert.Equal(type is not (CHANGE_EQUIPMENT or VISIT_LEVEL), late.Completed);

        // All invented objectives share one id; only type, target and requirements differ between
        // the kinds.
        ObjectiveEntity Invent() =>
            new("Sprites/Icons/Star", kind.Target) { Id = "c1-yard", Catalogue = ObjectiveCatalogues.MAIN, Type = type, Requirements = kind.Requirements };
    }

    [Fact]
    public void StoppingAnObjectiveLeavesAnotherOfItsKindRunning()
    {
        Play("gear eq-street-head");
        var manager = Get<ObjectiveTrackerManager>();
        ObjectiveEntity first = new("Sprites/Icons/Star", 1) { Id = "first", Type = CHANGE_EQUIPMENT };
        ObjectiveEntity second = new("Sprites/Icons/Star", 1) { Id = "second", Type = CHANGE_EQUIPMENT };
        manager.Start(first, []);
        manager.Start(second, []);
        // The second one is stopped after both have started, so a stop that went by type rather
        // than by objective would also silence the first.
        manager.Stop(second);

        Do(WearNext);

        Assert.Equal((true, false), (first.Completed, second.Completed));
    }

    /// <summary>
    /// Three seconds pass after the step, as the progress is not expected to be there at once.
    /// </summary>
    private static void Do(Action step)
    {
        step();
        Seconds(3);
    }

    /// <summary>
    /// Finds the markers in the loaded level that carry a record with this id. Kinds without
    /// markers pass null and are started with what matches that, so their progress has to come from
    /// elsewhere.
    /// </summary>
    private static IEnumerable<Objective> Markers(string? id) => FindAll<Objective>().Where(marker => marker.Records.Any(record => record.Id == id));

    /// <summary>
    /// Takes the first marker's component that still has work in it. Without the filter the first
    /// one is returned whatever its state, and if none fits, First throws and the test fails there.
    /// </summary>
    private static T Next<T>(string id, Func<T, bool>? open = null) where T : Component =>
        Markers(id).Select(marker => marker.Object.Get<T>()!).First(open ?? (_ => true));

    private static T Held<T>(string id) => (T)Get<Inventory>().Entity.Find(id)!;

    private static void Reload()
    {
        // Loading has to finish before the wait for the street.
        Get<LevelManager>().Restart();
        RunUntil(() => Get<LevelManager>().Loaded);
        WaitForStreet();
    }

    private static void WearNext()
    {
        var equipment = Get<EquipmentService>();
        // Puts on the first owned piece that is not worn yet, so repeated calls go through
        // different pieces. It throws once all are worn; the four given by the theory's save are
        // enough for the steps of REACH_POWER, one early and up to two later.
        Wait(equipment.EquipAsync(Get<Inventory>().Entity.Items.OfType<EquipmentItemEntity>().Except(equipment.GetEquippedItems()).First(), default));
    }

    private static void CraftTool()
    {
        Wait(Get<ItemUpgradeService>().StartAsync(Held<ToolItemEntity>("to-tool"), default));
        // The crafting takes time, so the clock is moved on a minute between the start and the
        // claim.
        SkipTime(TimeSpan.FromMinutes(1));
        Wait(Get<ItemUpgradeService>().ClaimAsync(Held<ToolItemEntity>("to-tool"), default));
    }

    // The run's objectives are claimed before the run ends, so their catalogues have started over when the server checks them.
    private static void WinTheDepot()
    {
        var (id, world, objectives) = (new HeistId("heist-depot", "city-0-dis-1", "city-0"), Get<WorldService>(), Get<ObjectiveService>());
        // The heist must be known before it is started, and its two objectives are then completed
        // and claimed in turn while it runs.
        Assert.True(Get<WorldRepository>().TryGet(id, out var heist));
        Wait(world.StartHeistAsync(heist, default));
        foreach (var objective in (ObjectiveEntity[])[objectives.Get("warehouse-loot")!, objectives.Get("warehouse-chest")!])
        {
            Wait(objectives.Complete(objective, default));
            Wait(objectives.Claim(objective, default));
        }
        Wait(world.CompleteHeistAsync(id, bonus: false, default));
    }

    /// <summary>
    /// Builds one stage: unlocks the site, pays in each required item by its index and lets the
    /// building time pass. The next call deals with the stage that is active then.
    /// </summary>
    private static void BuildStage()
    {
        var site = Next<Construction>("c1-bridge");
        site.Unlock();
        // Unlock does not return the result, so the entity is watched until the site counts as
        // unlocked and can be filled.
        RunUntil(() => site.Entity.Unlocked);
        for (var i = 0; i < site.Entity.ActivePart!.RequiredItems.Length; i++) Wait(site.FillAsync(i, default));
        SkipTime(TimeSpan.FromMinutes(1));
    }

    /// <param name="Early">The progress that is due after the early steps.</param>
    /// <param name="Markers">The objective of the first chapter whose markers are borrowed.</param>
    /// <param name="Step">One piece of the work.</param>
    private sealed record Kind(
        int Target, int Early, string? Markers, IObjectiveRequirementsPayload? Requirements, Action Step, int EarlySteps = 1, string Saved = "");
}
