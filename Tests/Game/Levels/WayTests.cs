using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Objectives;
using Tarnwick.UIManagement.Indicators;

namespace Tarnwick.Tests.Levels;

/// <summary>A player who knows nothing of the town walks where the icon at the window's edge points, or up to the arrow that he sees.</summary>
public sealed class WayTests : GameTest
{
    [Theory]
    [InlineData("chapter 2; story before c2-planks; have res-wood 18", "Workshop/Saw", 45)]
    [InlineData("chapter 2; story before c2-island; construction jetty town-jetty built=1", "DuckIsland/Secret", 60)]
    public void TheArrowLeadsOverBridgesAndFerriesToTheGoal(string savedGame, string goal, float seconds)
    {
        Play(savedGame);
        Seconds(3);
        var (place, end) = (PositionOf(goal), WallClock.UtcNow.AddSeconds(seconds));
        var middle = Window.Size * new Vector2(0.5f, 0.4f);
        while (Vector3.Distance(PlayerPosition, place) > 3)
        {
            Assert.True(WallClock.UtcNow < end, $"The player got no further than {PlayerPosition}.");
            if (TryPress("Canvas/Button")) Seconds(6);
            Swipe(middle, middle + Heading() * 200, 0.5f);
        }
    }

    private static Vector2 Heading()
    {
        if (FindAll<ScreenSpaceIndicator>().Find(icon => icon is { Shown: true, Settings.GivesWay: false }) is { } icon)
        {
            var (sin, cos) = MathF.SinCos((icon.Transform.LocalEuler.Z - 90) * Rotations.ToRadians);
            return new Vector2(cos, sin);
        }
        var camera = Get<CameraManager>().WorldCamera;
        var goal = FindAll<Objective>().First(marker => marker.Shown).Transform.Position;
        var way = camera.WorldToScreen(goal) - camera.WorldToScreen(PlayerPosition);
        return Vector2.Normalize(new Vector2(way.X, way.Y));
    }
}
