/*
 * Follows the player between the street, the drone's view, the map and a run, and checks that
 * screens, music, markers and cameras fit the place he is in. The tests press the real buttons and
 * call Arrive after each move, because a move takes time and the next press should normally wait
 * for its end. One test breaks that order on purpose and presses during the move. The others
 * compare what is shown before and after a detour.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading;
using Engine;
using Tarnwick.Audio;
using Tarnwick.CameraService;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;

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
        // A move raises the event twice: at its start, when the destination is noted, and at its
        // end, when the place reached is noted.
        Place.OnChanged += () => way.Add(Place.OnTheWay ? $"to {Place.Destination}" : $"{Place.Current}");
        List<AudioStateService.Context> music = [];
        Get<AudioStateService>().OnContextChange += music.Add;

        Press("Town/Overview");
        // Asked for when the player has just left, this task must stay open through every later
        // place until he is back in the street.
        var story = Place.WaitForStreet(CancellationToken.None);
        Seconds(0.5f);
        Assert.Null(Shown("UI/Buttons/Mail"));
        Arrive(PlayerPlace.Drone);
        Press("OverviewScreen/Map");
        Arrive(PlayerPlace.Map);
        // The run starts from the map and is played to its end, so leaving it must lead back to
        // the map and not to the street.
        RunPlayer.Start("heist-depot");
        RunPlayer.CompleteObjectives();
        Press("Run/Leave");
        Press("Window/Finish");
        Press("Buttons/Claim");
        Arrive(PlayerPlace.Map);
        Press("OverviewScreen/Map");
        Arrive(PlayerPlace.Drone);
        // The drone's view is the last stop before the street, and even there the story has to
        // wait.
        Assert.False(story.IsCompleted);
        Press("OverviewScreen/Close");
        Arrive(PlayerPlace.Street);

        // Six moves give twelve entries. A doubled or missing event would show here, as would a
        // wrong order.
        Assert.Equal("to Drone, Drone, to Map, Map, to Run, Run, to Map, Map, to Drone, Drone, to Street, Street", string.Join(", ", way));
        // One change of music for each of the six moves. The map plays City both before and after
        // the run.
        Assert.Equal("Drone, City, HeistLevel, City, Drone, MainLevel", string.Join(", ", music));
        Wait(story);
    }

    /// <summary>A press that comes while the player is on the way must not lead him to a second place.</summary>
    [Fact]
    public void WhoeverPressesOnDuringAMoveStillArrivesInTheStreet()
    {
        Play("chapter 5");
        // Standing 1.8 in front of the stand brings up its Draw button, which the loop then tries
        // to hit while the camera comes back.
        Teleport(PositionOf("Places/DrawStand") - Vector3.UnitZ * 1.8f);
        WaitFor("Showcase/Draw");
        // The four delays hit the way back to the street at different moments, early and late.
        foreach (var seconds in (float[])[0.1f, 0.35f, 0.7f, 1.2f])
        {
            Press("Town/Overview");
            Arrive(PlayerPlace.Drone);
            Press("OverviewScreen/Close");
            Seconds(seconds);
            // The button may not be there yet at the shorter delays, and then there is nothing to
            // click. Whatever the click does, the player must end in the street.
            if (Shown("Showcase/Draw") is not null) Click(Middle("Showcase/Draw"));
            Arrive(PlayerPlace.Street);
        }

        Press("Town/Overview");
        Arrive(PlayerPlace.Drone);
        Press("OverviewScreen/Map");
        Arrive(PlayerPlace.Map);
        Swipe(Window.Size / 2, Window.Size * new Vector2(0.9f, 0.7f));
        Press("OverviewScreen/Map");
        Seconds(0.2f);
        // The click comes 0.2 seconds into the move from the map to the drone. It must not open
        // the gear screen, so the overview has to be the active screen on arrival.
        Click(Middle("OverviewScreen/Gear"));
        Arrive(PlayerPlace.Drone);
        Assert.IsType<OverviewScreen>(Get<ScreenManager>().Active);
        Press("OverviewScreen/Close");
        Arrive(PlayerPlace.Street);
        // Arriving is not enough: the player must also be able to walk again.
        WalkTo("Places/Market");
    }

    [Fact]
    public void TheStreetLooksTheSameAfterAVisitToTheMap()
    {
        Play("chapter 6; story before c6-square; object c6-enemy-001 1; feature all");
        Teleport(new Vector3(6, 0, -83));
        Seconds(1);
        // Seven arrows and the ferry's indicator are the picture that must come back unchanged
        // after the visit to the map.
        Assert.Equal((7, true), Look());
        Press("Town/Overview");
        Arrive(PlayerPlace.Drone);
        Press("OverviewScreen/Map");
        Arrive(PlayerPlace.Map);
        // The markers of the street had hidden some of theirs.
        Assert.All(FindAll<Transform>().Where(shown => shown.Name.StartsWith("ObjectiveArrow", StringComparison.Ordinal)), arrow =>
            Assert.True(arrow.Children[0].Object.ActiveSelf));
        Press("OverviewScreen/Map");
        Arrive(PlayerPlace.Drone);
        Press("OverviewScreen/Close");
        Arrive(PlayerPlace.Street);
        Seconds(1);
        Assert.Equal((7, true), Look());

        // Used before and after the visit, so both pictures are taken in the same way. Arrows are
        // found by the start of their names, and the ferry counts as seen only if its indicator is
        // shown.
        static (int Arrows, bool Ferry) Look() =>
            (FindAll<Transform>().Count(shown => shown.Name.StartsWith("ObjectiveArrow", StringComparison.Ordinal)), Shown("ToIsland/*/Indicator") is not null);
    }

    [Fact]
    public void TheShopGivesBackWhatItCovered()
    {
        Play("everything open");
        Press("Town/Overview");
        Arrive(PlayerPlace.Drone);
        ClickAt(new Vector3(22.5f, 0, 11.5f));
        Press("Bakery/*/Menu/Manage");
        Seconds(1);
        // The bakery's window covers the overview, so the shop opens on top of a screen that has
        // itself hidden something.
        Assert.Null(Shown("OverviewScreen/Close"));
        VisitTheShop();
        // Coming back from the shop must restore the state of the bakery's window, with the
        // showcase camera on and touch control off, and not that of the open overview.
        Assert.Same(Get<CameraManager>().ShowcaseCamera, Get<CameraManager>().VirtualCamera);
        Assert.False(Get<TouchCameraControls>().Enabled);
        Press("BusinessComponents/*/Close");
        // Touch control returns only when the window itself closes.
        RunUntil(() => Get<TouchCameraControls>().Enabled);

        Press("OverviewScreen/Map");
        Arrive(PlayerPlace.Map);
        ClickDistrict("Docks");
        Press("Location_heist-depot/Panel/Content");
        Seconds(1);
        // All texts on the map with the location's card open. The same list after the shop shows
        // that the card was neither closed nor changed.
        var card = Texts();
        VisitTheShop();
        Assert.Equal(card, Texts());

        static void VisitTheShop()
        {
            Press("Resources/cur-money/Plus");
            // Going back before the shop is the active screen would leave some other screen. The
            // pause after OpenPrevious lets its animation end before the caller looks.
            RunUntil(() => Get<ScreenManager>().Active is ShopScreen);
            Seconds(1);
            Get<ScreenManager>().OpenPrevious(animate: true);
            Seconds(1.5f);
        }
    }

    /// <summary>
    /// Turns a point of the world into a pixel of the window and clicks there, dropping the depth.
    /// The point must be in the camera's view and not covered by a button.
    /// </summary>
    private static void ClickAt(Vector3 place)
    {
        var pixel = Get<CameraManager>().WorldCamera.WorldToScreen(place);
        Click(new Vector2(pixel.X, pixel.Y));
    }

    /// <summary>
    /// Asks for the end of the move as well as the right place, so that the next press does not
    /// fall into a move still running.
    /// </summary>
    private static void Arrive(PlayerPlace place) => RunUntil(() => !Place.OnTheWay && Place.Current == place);
}
