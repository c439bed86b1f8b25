/*
 * Restarts the game in one place after another and checks that the player comes back within 25 m
 * of it and can take a step.
 */
using System.Numerics;

namespace Tarnwick.Tests.Levels;

public sealed class StartingPlaceTests : GameTest
{
    [Fact]
    public void AReturningPlayerStartsInTheQuarterWhereHeWas()
    {
        Play("after the ending");
        string[] places = ["Wharf/Workshop", "Quarry/BusStop", "ClockSquare/Cafe", "DuckIsland/Chest", "ScrapYard", "Market"];
        foreach (var place in places)
        {
            Teleport($"Places/{place}");
            Seconds(1);
            RestartGame();
            Assert.InRange(Vector3.Distance(PlayerPosition, PositionOf($"Places/{place}")), 0, 25);
            // He stands free.
            WalkTo(PlayerPosition + Vector3.UnitX, within: 0.8f);
        }
        // The loop ended at the Market, so that is where he must be after his death too.
        PlayerPawn.Kill();
        Seconds(8);
        Assert.InRange(Vector3.Distance(PlayerPosition, PositionOf("Places/Market")), 0, 25);
    }
}
