/*
 * Checks the first point a way sends the player to and whether it needs a ride, for six pairs of
 * places in a saved town whose jetty is built. A null first point means the sign aims at the goal
 * itself.
 */
using System.Numerics;
using Tarnwick.Worlds;

namespace Tarnwick.Tests.Levels;

public sealed class WayTests : GameTest
{
    private static readonly Vector3 ParkGate = new(20, 0, -5.6f), BehindTheDiner = new(-14, 0, 17.6f), Bridge = new(2, 0, -52), Jetty = new(6, 0, -80);

    [Fact]
    public void ASignPointsToThePlaceItselfUnlessABridgeOrAFerryLeadsThere()
    {
        Play("chapter 2; story before c2-island; construction jetty town-jetty built=1");
        var (workshop, island) = (PositionOf("Workshop/Saw"), PositionOf("DuckIsland/Secret"));
        foreach (var (from, goal, first, ride) in ((Vector3, Vector3, Vector3?, bool)[])
        [
            (ParkGate, workshop, Bridge, false), (ParkGate, island, Bridge, true), (workshop, island, Jetty, true),
            (Bridge, workshop, null, false), (BehindTheDiner, ParkGate, null, false), (BehindTheDiner, Bridge, null, false),
        ])
        {
            var way = new Way(Get<WayFinder>());
            way.Follow(from, goal);
            Assert.True((way.First is null) == (first is null) && way.NeedsRide == ride, $"from {from} to {goal}: {way.First}, {way.NeedsRide}");
            // Only the direction counts, not the exact point: a dot product above 0.9 allows about
            // 25 degrees between the expected and the found heading. Without a first point there
            // is nothing to compare, so 1 passes.
            var agreement = first is null ? 1 : Vector3.Dot(Vector3.Normalize(first.Value - from), Vector3.Normalize(way.First!.Value - from));
            Assert.True(agreement > 0.9f, $"from {from} to {goal}: {way.First}");
        }
    }
}
