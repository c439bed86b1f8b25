/*
 * Plays through construction sites, the tool bench and the workshop, mostly by pressing what a
 * player would press. Play seeds the state a test starts from, SkipTime or a restart with time
 * away lets timed work finish, and RunUntil or WaitFor holds the test until the game has caught
 * up. Several tests look at work that finishes while its site is out of view: on another screen,
 * on the map, after a restart or while the level is reloaded. BuildBridge gives two of them the
 * same half-finished bridge.
 */
using System;
using System.Linq;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Interactions.Constructions;
using Tarnwick.Interactions.Stations;
using Tarnwick.Levels;
using Tarnwick.Npcs;
using Tarnwick.Objectives;
using Tarnwick.Players;
using Tarnwick.ResourceNodes;
using Tarnwick.Shop;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups.Businesses;
using Tarnwick.UIManagement.Screens;
using Tarnwick.UIManagement.Screens.Workshop;
using Tarnwick.Utility.Showcases;
using Tarnwick.Workshops;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants;

namespace Tarnwick.Tests.Works;

public sealed class WorksTests : GameTest
{
    private static WorkshopService Workshops => Get<WorkshopService>();

    /// <summary>
    /// The last visual part is the finished model. The bridge is looked up on each read, so this
    /// also holds after a restart has replaced the scene.
    /// </summary>
    private static bool Lowered => Find<Construction>("Bridge").VisualParts[^1].ActiveSelf;

    [Fact]
    public void TheBridgeIsBuiltInTwoStagesAndCanThenBeCrossed()
    {
        // Stocks what both stages ask for: the first takes the wood, the second has two rows to
        // fill.
        Play("construction bridge town-bridge; have res-wood 18; have res-scrap 12; have res-stone 18");
        Teleport("Bridge/Zone");
        Press("Needs/First/Drop");
        Press("Bridge/*/Skip");
        PressText("FREE");
        // The text of the second stage shows that the first is over; until then the drop button
        // could still belong to the old needs.
        RunUntil(() => Texts().Contains("Mend the winch"));

        Press("Needs/First/Drop");
        // Waits until the first row is ticked before the second is filled.
        WaitFor("Needs/First/Tick");
        Press("Needs/Second/Drop");
        WaitFor("Bridge/*/Progress");
        // The second stage runs out while the game is closed, so the lowered bridge has to come
        // from the stored state.
        RestartGame(away: TimeSpan.FromMinutes(1));
        Find<ClipPlayer>("Bridge/Lowered");

        // Starts on one side and walks 15 units across. A height near 0 at the end means the
        // player was carried and did not fall.
        Teleport(new Vector3(0, 0, -42));
        WalkTo(new Vector3(0, 0, -57));
        Assert.InRange(PlayerPosition.Y, -0.1f, 0.1f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoeverWasAwayWhenTheBridgeWasFinishedStillSeesItGoDown(bool restarted)
    {
        var bridge = BuildBridge();
        // The restart passes the minute with the game closed; the other branch passes it behind
        // the settings screen.
        if (restarted) RestartGame(TimeSpan.FromMinutes(1));
        else
        {
            OpenScreen<SettingsScreen>();
            SkipTime(TimeSpan.FromMinutes(1));
            Seconds(2);
            // The entity is finished while the model still waits, so that the lowering is not
            // spent unseen.
            Assert.True(bridge.Entity.Constructed && !Lowered);
            Get<ScreenManager>().OpenPrevious(animate: true);
        }
        // The order matters: the view turns to the bridge first, the bridge is still up at that
        // moment, and then it goes down.
        RunUntil(() => Get<Showcase>().Request.Transform?.Name == "View");
        Assert.False(Lowered);
        RunUntil(() => Lowered);
    }

    [Fact]
    public void ABridgeThatIsFinishedWhileThePlayerIsOnTheMapIsThereWhenHeReturns()
    {
        var bridge = BuildBridge();
        OpenMap();
        SkipTime(TimeSpan.FromMinutes(1));
        // In contrast to the settings screen, the model may change at once here, without a
        // showcase. The objective has to complete as well.
        RunUntil(() => bridge.VisualParts[^1].ActiveSelf);
        RunUntil(() => Get<ObjectiveService>().Get("c1-bridge")!.Completed);
    }

    [Fact]
    public void ARoadThatIsFinishedWhileThePlayerIsOnTheMapIsTalkedOfWhenHeReturns()
    {
        Play("chapter 3; feature all; story before c3-road; construction road town-road built=1; have res-steel 3");
        var road = Find<Construction>("Road");
        // Fills the need directly on the construction, with no walk to the site.
        Wait(road.FillAsync(0, default));
        Press("Town/Overview");
        Press("OverviewScreen/Map");
        // Opening the map is a journey; time is skipped only after it is over, so the road is
        // finished while the player is really away.
        RunUntil(() => Get<PlayerPlaceService>() is { OnTheWay: false, Current: PlayerPlace.Map });
        SkipTime(TimeSpan.FromMinutes(1));
        RunUntil(() => road.Entity.Constructed);
        // Leaves the game time to react while the player is still on the map. The remark is looked
        // for after the way back.
        Seconds(5);
        Press("OverviewScreen/Map");
        RunUntil(() => Texts().Any(text => text is "I supervised that!" or "Time for my break!"));
    }

    [Fact]
    public void TheBenchStopsAtTheBestHammer()
    {
        // Starts one level below the best, with the means for a single upgrade.
        Play("object town-bench-zone 1; gear to-tool level=4; have cur-money 2000; have res-asphalt 6");
        Teleport("ToolBench/Zone");
        Press("ToolBench/*/Craft");
        WaitFor("ToolBench/*/Progress");
        RestartGame(away: TimeSpan.FromMinutes(1));
        Teleport("ToolBench/Zone");
        Press("ToolBench/*/Claim");
        // The new level is shown before the bench says that there is no more to gain; the craft
        // button has to be gone by then.
        RunUntil(() => Texts().Contains("Level 5"));
        RunUntil(() => Texts().Contains("Max LVL"));
        Assert.Null(Shown("ToolBench/*/Craft"));
    }

    [Fact]
    public void TheBenchShowsWhereToGetWhatIsShort()
    {
        // The upgrade takes 12 scrap, so 11 is one short. The bench must say so without asking the
        // server.
        Play("object town-bench-zone 1; have cur-money 50; have res-scrap 11");
        Teleport("ToolBench/Zone");
        Press("ToolBench/*/Craft");
        RunUntil(() => Texts().Contains("not enough scrap"));
        Assert.Empty(Relay.Calls(Rpc.ItemUpgrades.START));

        Press("Inputs/First/Item");
        RunUntil(() => Get<Showcase>().Request.Transform is not null, "the way to scrap");
        // The showcase has to point at a node that really yields scrap, not just at some place.
        Assert.Contains(Get<Showcase>().Request.Transform!.Get<ResourceNode>()!.Items, line => line.ItemId?.RecordId == "res-scrap");
    }

    [Fact]
    public void StationsAndScreenAgreeAndExperienceBuysTheNextLevel()
    {
        // The bakery is at level 2 because the workshop's next level requires it.
        Play("everything open; object town-workshop-zone 1; business bus-bakery 2; workshop 1 experience=25");
        Place("Templates/Works/Workshop", Vector3.Zero);
        Teleport("Saw/Zone");
        Press("Saw/*/Craft");
        Press("WorkshopCraft/*/Craft");
        WaitFor("Worker1/Busy");
        Press("Workshop/*/Back");
        // A running craft brings one worker into the workshop, and the claim below sends him away
        // again.
        RunUntil(() => FindAll<Npc>("Workshop/*").Count == 1, "a worker");

        SkipTime(TimeSpan.FromSeconds(20));
        Press("Saw/*/Claim");
        WaitFor("Saw/*/Craft");
        RunUntil(() => FindAll<Npc>("Workshop/*").Count == 0, "the worker to leave");

        OpenScreen<WorkshopScreen>();
        Press("Progress/Upgrade");
        Press("WorkshopUpgrade/*/Upgrade");
        RunUntil(() => Text("Level/Number") == "2");
        RestartGame();
        // Read after a restart, so both values come from what was stored. Experience is back at 0
        // because the upgrade spent it.
        Assert.Equal((2, 0), (Workshops.Get().Level, Workshops.Get().Experience));
        Assert.Contains(Workshops.Get().AvailableRecipes, recipe => recipe.Id == "rec-steel");
    }

    [Fact]
    public void TheCraftWindowFollowsTheInventory()
    {
        Play("everything open; workshop 1; have res-wood 0");
        var planks = Get<WorkshopRecipeRepository>().Get("rec-planks")!;
        OpenScreen<WorkshopScreen>().OpenRecipe(planks.Output.Items[0]);
        RunUntil(() => Shown("WorkshopCraft/*/Plus") is not null);
        // Without wood there is no batch to choose, so the slider is locked and a plus is offered
        // instead.
        Assert.False(Find<Slider>("WorkshopCraft/*/Batch").Interactable);
        // Buys past the open window. The slider must wake up from the inventory change alone, with
        // no reopening.
        Wait(Get<ShopManager>().PurchaseAsync(new ShopOfferId("offer-wood"), default));
        RunUntil(() => Find<Slider>("WorkshopCraft/*/Batch") is { Interactable: true, Value: > 1 });
    }

    [Theory]
    [InlineData("Jetty")]
    [InlineData("Road")]
    [InlineData("OwlHut")]
    [InlineData("Potholes")]
    [InlineData("Tower")]
    [InlineData("Clock")]
    public void TheSitesOfLaterChaptersAreBuiltStageByStage(string template)
    {
        Play("have res-wood 99; have res-scrap 99; have res-stone 99; have res-planks 9; have res-steel 9; have res-asphalt 9");
        var site = Place($"Templates/Works/{template}", Vector3.Zero).Get<Construction>()!;
        // The site is placed by hand and not by the story, so it is unlocked by hand too.
        site.Unlock();
        Teleport(Vector3.Zero);
        // One model more than there are parts: the first shows the site before any work. A site of
        // three parts has four models, and finishing part 0 shows model 1.
        Assert.Equal(site.Entity.Parts.Length + 1, site.VisualParts.Length);
        foreach (var (index, part) in site.Entity.Parts.Index())
        {
            // Presses one row for each required item, two at most. A part with three needs would
            // never start and the wait below would fail.
            foreach (var row in ((string[])["First", "Second"]).Take(part.RequiredItems.Length)) Press($"{template}/*/{row}/Drop");
            RunUntil(() => site.Entity.Started);
            SkipTime(TimeSpan.FromSeconds(30));
            RunUntil(() => site.VisualParts[index + 1].ActiveSelf, "the next model");
        }
    }

    [Fact]
    public void AStationCatchesUpWithWhatHappenedWhileItsLevelWasAway()
    {
        Play("everything open; object town-workshop-zone 1; workshop 2 slots=2; craft rec-planks 2");
        Place("Templates/Works/Workshop", Vector3.Zero);
        // These entities are kept across the reload on purpose: the stations placed later have to
        // update the same objects.
        var (saw, forge, level) = (Find<Station>("Saw").Entity, Find<Station>("Forge").Entity, Find<Level>());
        RunUntil(() => saw.InProgress);
        Get<LevelManager>().Restart();
        // Waits for exactly one level that is not the old one, because right after Restart the old
        // level could still be found.
        RunUntil(() => FindAll<Level>() is [var again] && again != level && Get<LevelManager>().Loaded, "the level to load again");

        SkipTime(TimeSpan.FromSeconds(20));
        // Claim and new craft go through the service while no station stands in the level to hear
        // of them.
        Wait(Workshops.ClaimAsync(Workshops.Get().Workspaces[0], default));
        Wait(Workshops.MakeAsync(new WorkshopMakeRequest(Get<WorkshopRecipeRepository>().Get("rec-steel")!, 2), default));
        Place("Templates/Works/Workshop", Vector3.Zero);
        // Planks belong to the saw and steel to the forge, so the work has to move from one to the
        // other.
        RunUntil(() => (saw.InProgress, forge.InProgress) == (false, true), "the stations to swap");
    }

    [Fact]
    public void TheWorkshopSellsASlotAndLeadsToTheBusinessThatItNeeds()
    {
        // The experience is enough for the upgrade, which leaves the bakery as the obstacle.
        Play("everything open; workshop 1 experience=50");
        OpenScreen<WorkshopScreen>();
        Press("Worker2/*/Unlock");
        Press("Buy");
        WaitFor("Worker2/Idle");

        Press("Progress/Upgrade");
        Press("WorkshopUpgrade/*/Upgrade");
        RunUntil(() => Texts().Contains("Bakery level 2 required"));
        Press("Requirements/*/Go");
        Assert.Equal("Bakery", Find<BusinessComponentsPopup>().Entity.Title);
    }

    [Fact]
    public void CraftsTakeSeparateSlotsAndClaimsOfOneSlotShareARequest()
    {
        Play("everything open; workshop 1 slots=2");
        var request = new WorkshopMakeRequest(Get<WorkshopRecipeRepository>().Get("rec-planks")!, 2);
        // Both crafts start before either is answered; they must not pick the same free slot.
        Wait(Task.WhenAll(Workshops.MakeAsync(request, default), Workshops.MakeAsync(request, default)));
        // Copied into an array, since claiming empties the list of active slots.
        var slots = Workshops.Get().ActiveWorkspaces.ToArray();
        SkipTime(TimeSpan.FromSeconds(20));

        using var impatient = new CancellationTokenSource();
        // Holds the claims so that all four overlap. It is released by hand before the wait, as
        // the claims cannot finish while held.
        var held = Relay.Hold(Rpc.Workshops.CLAIM);
        var abandoned = Workshops.ClaimAsync(slots[0], impatient.Token);
        var claims = Task.WhenAll(Workshops.ClaimAsync(slots[0], default), Workshops.ClaimAsync(slots[1], default), Workshops.ClaimAsync(slots[1], default));
        // Gives up one waiter only. The other claim of slot 0 shares its request and must still
        // succeed.
        impatient.Cancel();
        held.Dispose();
        Wait(claims);

        Assert.True(abandoned.IsCanceled);
        // Four claims make two requests, one for each slot. Each slot brings 10 experience, so 20
        // also shows that nothing was credited twice.
        Assert.Equal((2, 20), (Relay.Calls(Rpc.Workshops.CLAIM).Length, Workshops.Get().Experience));
    }

    /// <summary>
    /// Starts with the first stage built, fills both needs of the second and returns while its
    /// timer is running, so the caller decides how the time passes.
    /// </summary>
    private static Construction BuildBridge()
    {
        Play("story before c1-bridge; construction bridge town-bridge built=1; have res-scrap 12; have res-stone 18");
        Teleport("Bridge/Zone");
        Press("Needs/First/Drop");
        Press("Needs/Second/Drop");
        WaitFor("Bridge/*/Progress");
        return Find<Construction>("Bridge");
    }
}
