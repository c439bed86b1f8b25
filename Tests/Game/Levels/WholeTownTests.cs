/*
 * Walks the fully opened town to prove that its places can be reached and its edges cannot be
 * crossed. The constructor loads the town for each test with the bars still standing; tests that
 * need free passage call RemoveBars first.
 */
using System.Linq;
using Engine;

namespace Tarnwick.Tests.Levels;

/// <summary>The town with every street open and the things of the later chapters on their places.</summary>
public sealed class WholeTownTests : TownTests
{
    public WholeTownTests()
    {
        Play(WholeTown.Opened);
        WholeTown.Enter();
    }

    [Fact]
    public void ThePlayerCanWalkToEveryPlace()
    {
        RemoveBars();
        // The island is left out of the first round and visited after a teleport to its ferry
        // arrival.
        var island = Markers("DuckIsland");
        // Most markers lie under the thing that stands on them.
        foreach (var place in Markers().Except(island)) Visit(place, within: 2.4f);
        Teleport("DuckIsland/FerryArrival");
        foreach (var place in island) Visit(place, within: 1.2f);
    }

    [Fact]
    public void NoWayLeadsPastTheBarsOrOutOfTown()
    {
        Assert.DoesNotContain(["Quarry/Fight", "ClockSquare/Fight", "DuckIsland/FerryArrival"], (string place) => Leads(PositionOf(place)));
        Assert.False(Leads(PositionOf("Wharf/ShedDoors") with { X = 26 }), "the shed is open");
        Teleport("ClockSquare/Fight");
        Assert.False(Leads(PositionOf("ClockSquare/Tinsel")), "the tower's steps are open");

        // With the bars gone, the outer edge alone must hold, seen from the town and then from the
        // island.
        RemoveBars();
        AssertClosed();
        Teleport("DuckIsland/FerryArrival");
        AssertClosed();
    }

    [Fact]
    public void NoQuarterHidesThePlayerOften()
    {
        RemoveBars();
        Assert.All(["Wharf", "Quarry", "ClockSquare"], (string quarter) => AssertSeldomHidden(Root("Floor").Transform.Find(quarter)!.Object, leastPlaces: 150));
    }

    private static void RemoveBars()
    {
        Root("Bars").SetActive(false);
        Frames(1);
        // The mesh is built after the bars are off, as one built before would still have their
        // gaps.
        Find<NavigationMesh>().Build();
    }
}
