using System.Collections.Generic;
using System.Threading;
using Tarnwick.Players;
using Workbench;
using Xunit;

namespace Tarnwick.Tests.Worlds;

public sealed class PlayerPlaceTests : GameTest
{
    private static PlayerPlaceService Place => Get<PlayerPlaceService>();

    [Fact]
    public void ItFollowsThePlayerFromTheStreetIntoARunAndBackAndTheStoryWaitsForHisReturn()
    {
        Play("everything open");
        Assert.Equal(PlayerPlace.Street, Place.Current);
        List<string> way = [];
        Place.OnChanged += () => way.Add(Place.OnTheWay ? $"to {Place.Destination}" : $"{Place.Current}");

        Press("Town/Overview");
        var story = Place.WaitForStreet(CancellationToken.None);
        Arrive(PlayerPlace.Drone);
        Press("OverviewScreen/Map");
        Arrive(PlayerPlace.Map);
        RunPlayer.Start("heist-depot");
        RunPlayer.CompleteObjectives();
        Press("Run/Leave");
        Press("Window/Finish");
        Press("Buttons/Claim");
        Arrive(PlayerPlace.Map);
        Press("OverviewScreen/Map");
        Arrive(PlayerPlace.Drone);
        Assert.False(story.IsCompleted);
        Press("OverviewScreen/Close");
        Arrive(PlayerPlace.Street);

        Assert.Equal("to Drone, Drone, to Map, Map, to Run, Run, to Map, Map, to Drone, Drone, to Street, Street", string.Join(", ", way));
        Wait(story);
    }

    private static void Arrive(PlayerPlace place) => RunUntil(() => !Place.OnTheWay && Place.Current == place);
}
