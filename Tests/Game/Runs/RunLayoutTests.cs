/*
 * Runs each location twice: once played to win with the gear a player typically has, and once left
 * idle until it is lost. The helpers of RunPlayer start a run and play its objectives, and Run
 * then holds the outcome. The idle run also serves to inspect the level, because nobody changes it
 * meanwhile. A separate test walks into the riot to see that the flag cannot be missed.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Interactions.PickupNodes;
using Tarnwick.Objectives;
using Tarnwick.ResourceNodes;
using static Workbench.RunPlayer;

namespace Tarnwick.Tests.Runs;

/// <summary>Plays the shipped levels of heists and riots.</summary>
public sealed class RunLayoutTests : GameTest
{
    /// <summary>
    /// Saved games are commands parted by semicolons, so the rows below can append what a location
    /// needs, such as the heist before heist-garden.
    /// </summary>
    private const string Docks = "gear to-tool level=2; gear eq-street-head worn; gear eq-street-torso worn; gear eq-street-hands worn";

    private const string BankRow = "district city-0-dis-1; gear to-tool level=3; gear eq-street-head level=3 rarity=rare worn; "
        + "gear eq-street-torso level=4 worn; gear eq-street-hands level=4 worn; gear eq-street-feet level=3 worn; gear eq-street-legs level=3 worn";

    private const string MarketHill = "district city-0-dis-1 city-0-dis-2; gear to-tool level=3; gear eq-street-head level=5 rarity=rare worn; "
        + "gear eq-street-torso level=6 rarity=rare worn; gear eq-street-hands level=6 rarity=rare worn; gear eq-street-feet level=4 worn; "
        + "gear eq-street-legs level=5 worn; gear eq-street-badge level=4 worn";

    private const string MagpieHeights = "district city-0-dis-1 city-0-dis-2 city-0-dis-3; gear to-tool level=4; "
        + "gear eq-street-head level=7 rarity=epic worn; gear eq-street-torso level=7 rarity=epic worn; gear eq-street-hands level=7 rarity=rare worn; "
        + "gear eq-street-feet level=6 rarity=rare worn; gear eq-street-legs level=6 worn; gear eq-street-badge level=6 worn";

    private const string EpicStreet = "district city-0-dis-1 city-0-dis-2 city-0-dis-3; gear to-tool level=5; "
        + "gear eq-street-head level=10 rarity=epic worn; gear eq-street-torso level=10 rarity=epic worn; gear eq-street-hands level=10 rarity=epic worn; "
        + "gear eq-street-feet level=10 rarity=epic worn; gear eq-street-legs level=10 rarity=epic worn; gear eq-street-badge level=10 rarity=epic worn";

    /// <summary>A place on the map, and a saved game with the gear that a player typically has there.</summary>
    public static TheoryData<string, string> Layouts => new()
    {
        { "heist-depot", Docks },
        { "heist-sidings", Docks },
        { "heist-branch", BankRow },
        { "heist-freight", BankRow },
        { "heist-cellar", MarketHill },
        { "raid-vault", MarketHill },
        { "heist-vault", MagpieHeights },
        { "raid-freight", MagpieHeights },
        { "heist-garden", MarketHill + "; heist heist-cellar" },
        { "heist-nest", MagpieHeights + "; heist heist-vault" },
        { "raid-nest", EpicStreet + "; district city-0-dis-4" },
        { "riot", MarketHill + "; riot city-0-dis-3" },
    };

    [Theory]
    [MemberData(nameof(Layouts))]
    public void ItIsWonBeforeTheAlarmWithTypicalGear(string location, string savedGame)
    {
        Play("feature all; " + savedGame);
        Start(location);
        PlayObjectives();
        // Winning is not enough: a run finished after the alarm fails here, as the gear would be
        // too weak or the way too long.
        Assert.Equal((true, false), (Run.Succeeded, Run.AlarmTriggered));
    }

    [Theory]
    [MemberData(nameof(Layouts))]
    public void ItNeedsTheHammerOnItsCardAndIsClosedAllRoundAndLostByStandingIdle(string location, string savedGame)
    {
        Play("feature all; " + savedGame);
        Start(location);

        // No hammer opens what waits for a crowbar.
        var pieces = FindAll<ResourceNode>().Where(node => node.Name != "Barrier");
        // The card must name the highest level among the nodes, so levels 1 and 3 ask for 3. A
        // location without such nodes is expected to say 1.
        Assert.Equal(pieces.Select(node => node.Level).DefaultIfEmpty(1).Max(), Location(location).SuggestedToolLevel);

        // The floor reaches past all fences, so a gap in them opens a path to its rim.
        var (floor, path) = (Find<BoxCollider>("Level/Floor"), new NavigationPath());
        // Stays 0.3 m inside the rim so that the points lie on the floor: one 40 m wide gives 19.7
        // m to each side.
        var half = floor.Size / 2 - new Vector3(0.3f);
        // Tries the four corners and the middles of the four sides. The centre is left out, since
        // it may well be reachable.
        Assert.DoesNotContain(
            from x in (int[])[-1, 0, 1] from z in (int[])[-1, 0, 1] where (x, z) != (0, 0) select floor.Transform.Position + half * new Vector3(x, 0, z),
            Leads);

        // Fifteen seconds of standing still must neither advance an objective nor end the run, so
        // the start is out of harm's way.
        Seconds(15);
        Assert.All(Run.ObjectiveEntities, objective => Assert.Equal(0, objective.Progress));
        Assert.False(Run.Ended);
        // The 15 seconds already spent are taken off. With 60 s for the run and 30 s for the
        // alarm, 75 are skipped and the total comes to 90.
        SkipTime(TimeSpan.FromSeconds(Run.Duration + Run.AlarmDuration - 15));
        RunUntil(() => Run.Busted);

        // Starts from walkable ground within 1 m of the player. Only a complete path counts,
        // because a partial one merely ends at the fence. The path object is shared and
        // overwritten by each call.
        bool Leads(Vector3 point) =>
            Navigation.Sample(PlayerPosition, 1, out var here) && Navigation.CalculatePath(here, point, path) && path.Status == PathStatus.Complete;
    }

    [Fact]
    public void NobodyGetsIntoTheRiotWithoutTakingTheFlagWhichTheStoryCounts()
    {
        Play("everything open; riot city-0-dis-3");
        Start("riot");
        // Keeps the entity rather than the pickup, so that its state can still be read after the
        // flag is taken.
        var flag = Find<PickupNode>("Pickups/Flag").Entity;
        Assert.False(flag.Collected);

        // This way keeps to the very side of the gap in the barricade.
        Teleport(new Vector3(5.6f, 0, -13));
        // Walks from z -13 to -7 instead of teleporting, because he has to pass through the gap
        // for the flag to be taken.
        WalkTo(new Vector3(6, 0, -7));
        RunUntil(() => flag.Collected);
        // Taking the flag is all he has done, so the story's objective must count it without the
        // riot being won.
        RunUntil(() => Get<ObjectiveService>().Get("c5-riot")!.Completed);
    }
}
