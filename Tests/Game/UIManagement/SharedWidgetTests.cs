/*
 * Puts shared widgets into a running game and checks that they stay inside the window, keep off
 * other controls and survive being interrupted, hidden or used again. Among them are hints,
 * tooltips, indicators, timers, tabs, objective tiles, transitions, speech bubbles and the
 * character preview. Each test starts from the saved game that the constructor loads. The first
 * one changes the window size, which is noted beforehand and restored in Dispose. AssertInside
 * does the geometry for widgets at the window's edge, and ReloadLevel waits out a change of level.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Gallery.Views;
using Tarnwick.CameraService;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Objectives;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.BlackBars;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.CelebrationHeaders;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Components.StarProgressBar;
using Tarnwick.UIManagement.ExpressionPopups;
using Tarnwick.UIManagement.Hints;
using Tarnwick.UIManagement.Indicators;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Popups.Sorry;
using Tarnwick.UIManagement.Tabs;
using static Gallery.Views.WidgetViews;

namespace Tarnwick.Tests.UIManagement;

public sealed class SharedWidgetTests : GameTest
{
    /// <summary>
    /// Field initialisers run before the constructor body, so this is the size from before the game
    /// starts.
    /// </summary>
    private readonly Vector2 _sizeBefore = Window.Size;

    public SharedWidgetTests() => Play(WidgetViews.SavedGame);

    [Fact]
    public void HintsTooltipsFloatingTextsAndIndicatorsStayInsideTheWindow()
    {
        var (hint, target) = (Load<HintUI>(), new SceneObject("Target").Transform);
        var indicator = Get<ScreenSpaceIndicatorFactory>().Create(new(target, "Sprites/Icons/Wood", InsideBoundsBehaviour.Hide));
        // One upright and one wide window, as a widget that fits the first may stick out of the
        // second.
        foreach (var (width, height) in ((int, int)[])[(540, 960), (1920, 1080)])
        {
            Window.Resize(width, height);
            Frames(2);
            // Shares of the window: corners, places near the edges, the middle, and a last one
            // well outside. In the upright window (0.5, 0.98) is the point (270, 940.8).
            foreach (var share in (Vector2[])[new(0, 0), new(1, 1), new(0.5f, 0.98f), new(0.03f, 0.5f), new(0.97f, 0.3f), new(0.5f, 0.5f), new(-1, 2)])
            {
                var point = new Vector3(share * Window.Size, 0);
                // Each pivot type is tried at each point, since a side that has room at one edge
                // has none at the opposite one.
                foreach (var pivot in Enum.GetValues<HintPivotType>())
                {
                    hint.Show(new HintUIRequest("Gathering", "What one hit takes from a tree, a rock or scrap.", point, 894, HintPivotType: pivot));
                    Seconds(0.2f);
                    AssertInside(hint.RectTransform);
                }
                Get<InfoPopupFactory>().CreateUI(new InfoPopupRequest("not enough resources", point));
                var tooltip = Open("UI/Kit/Tooltip").Get<Tooltip>()!;
                tooltip.Transform.Position = point;
                tooltip.Show(TooltipType.Persistent, "The server is back at noon.");
                Seconds(0.35f);
                AssertInside(tooltip.RectTransform);
                AssertInside(Find<InfoPopup>("InfoPopups/InfoPopup").RectTransform);
                // Clears the floating text away, so that the search for an InfoPopup finds the new
                // one in the next round.
                Get<InfoPopupFactory>().ReturnToPool();
            }
            foreach (var name in (string[])["Gear", "Pause", "Buttons/Mail"])
            {
                var button = Find<Button>(name);
                foreach (var pivot in Enum.GetValues<HintPivotType>())
                {
                    // No point is given here, so the hint takes its place from the button.
                    hint.Show(new HintUIRequest("Gathering", "What one hit takes from a tree, a rock or scrap.", HintPivotType: pivot, Button: button));
                    Seconds(0.3f);
                    AssertInside(hint.RectTransform);
                    var (spot, bubble, tip) = (button.RectTransform.GetScreenRect(), hint.RectTransform.GetScreenRect(), hint.Transform.Position.AsVector2());
                    Assert.False(spot.Overlaps(bubble), $"the hint covers {name}");
                    // The hint may stand above, below or beside the button, so its tip has to line
                    // up with the button's centre on one axis alone, to within a pixel.
                    Assert.True(MathF.Min(MathF.Abs(spot.Center.X - tip.X), MathF.Abs(spot.Center.Y - tip.Y)) < 1, $"the hint points past {name}");
                }
                hint.Hide();
            }

            // The last target is straight behind the camera, where the projection would put it into the middle of the window.
            var camera = Get<CameraManager>().CameraTransform;
            foreach (var way in (Vector3[])[camera.Right, -camera.Right, camera.Up, -camera.Forward])
            {
                // The target lies 100 units off to one side and 10 ahead. For the last direction
                // that makes 10 - 100 = -90, which is 90 units behind the camera.
                target.Position = camera.Position + camera.Forward * 10 + way * 100;
                Seconds(0.3f);
                Assert.True(indicator.Shown);
                AssertInside(indicator.RectTransform);
            }
            foreach (var obstacle in FindAll<IndicatorObstacle>())
            {
                var middle = obstacle.RectTransform.ToWorldPoint(new Vector3(obstacle.RectTransform.Rect.Center, 0)).AsVector2();
                // Doubles the way from the window's centre to the obstacle, so the obstacle lies
                // on the straight line to the target. In the wide window an obstacle at (1800,
                // 1000) gives (2640, 1460).
                var beyond = Window.Size / 2 + (middle - Window.Size / 2) * 2;
                target.Position = Get<CameraManager>().WorldCamera.ScreenToRay(beyond).At(10);
                Seconds(0.5f);
                // The position is turned into the obstacle's own coordinates, so the margin of 80
                // is measured in its units, not in pixels.
                Assert.True(obstacle.RectTransform.TryFromScreen(indicator.Transform.Position.AsVector2(), out var point));
                Assert.False(obstacle.RectTransform.Rect.Grow(80).Contains(point), $"The indicator covers {obstacle.Object.Name}.");

                // A target right beside a button still shows, and the indicator must not lie on it.
                target.Position = Get<CameraManager>().WorldCamera.ScreenToRay(middle).At(10);
                Seconds(0.5f);
                Assert.False(indicator.InSight);
                // The ratio turns pixels into display units, so the same limit of 180 holds for
                // both window sizes. A hidden indicator passes as well.
                var apart = Vector2.Distance(indicator.Transform.Position.AsVector2(), middle) * Get<UIManager>().ScreenToDisplayRatio.Y;
                Assert.True(!indicator.Shown || apart > 180, $"The indicator covers its target behind {obstacle.Object.Name}.");
            }

            // A counter that pops in begins with no size, and must not push the indicators away.
            var counter = FindAll<IndicatorObstacle>()[0].RectTransform;
            var (place, scale) = (indicator.Transform.Position, counter.LocalScale);
            counter.LocalScale = Vector3.Zero;
            Frames(1);
            Assert.True(Vector3.Distance(place, indicator.Transform.Position) < 3);
            // Given back its size, because the next window size uses the same counter as an
            // obstacle.
            counter.LocalScale = scale;

            // Ten units straight ahead is in plain view, where an indicator created with Hide must
            // vanish.
            target.Position = camera.Position + camera.Forward * 10;
            Frames(2);
            Assert.False(indicator.Shown);
        }
    }

    [Fact]
    public void ALongFloatingTextStaysUntilItIsRead()
    {
        foreach (var text in (string[])["Locked", "Locked until the owl's hut stands"])
            Get<InfoPopupFactory>().CreateUI(new InfoPopupRequest(text, new Vector3(Window.Size / 2, 0)));
        // By now the short text has gone and the long one is still up, so the time on show must
        // depend on the text.
        Seconds(2.6f);
        Assert.Equal(["Locked until the owl's hut stands"], Texts("InfoPopups"));
    }

    [Fact]
    public void TimersRecoverFromALostConnection()
    {
        ShowTimers();
        var (bar, completions) = (Find<TimerProgressBar>("Times/Bar"), 0);
        var color = bar.FillImage.Color;
        bar.OnCompleted += () => completions++;
        // 25 hours are 1 day and 1 hour. The extra 30 seconds keep the display from dropping to
        // the next lower hour during the test.
        bar.Timer = Find<TimerUI>("Times/Label").Timer = Get<Supervisor>().Create(null, 25 * 3600 + 30);
        Seconds(0.5f);
        Assert.Equal(("1d:01h", "Ends in 1d:01h"), (bar.Title!.Text, Text("Label/Time")));

        using (new Offline())
        {
            Seconds(0.5f);
            // Offline, the bar is filled completely and recoloured, and the times are hidden.
            Assert.Equal((1, null, null, "No Internet"), (bar.FillImage.FillAmount, Shown("Times/Bar/Text"), Shown("Label/Time"), Text("Running/Title")));
            Assert.NotEqual(color, bar.FillImage.Color);
        }
        // The full bar shown while offline must not have counted as a completion. Colour and title
        // are back, and the fill is near 0, as a few seconds out of 90030 have passed.
        Assert.Equal((color, "Planks", 0), (bar.FillImage.Color, Text("Running/Title"), completions));
        Assert.InRange(bar.FillImage.FillAmount, 0, 0.01f);

        bar.Timer = Get<Supervisor>().Create(null, 2);
        // Twice the length of the timer, to show that it stops at zero and reports its end once.
        Seconds(4);
        Assert.Equal(("0m:00s", 1, 1), (Text("Times/Bar/Text"), bar.FillImage.FillAmount, completions));
    }

    [Fact]
    public void TabsStarsAndSearchButtonsWorkWhileTheGameIsPaused()
    {
        ShowTimers();
        Get<GameManager>().Pause("Test");
        var (group, changes) = (Find<TabGroup>("InventoryTabs"), 0);
        group.OnTabChanged += () => changes++;
        Press("InventoryTabs/Resources");
        // Pressing the selected tab again is no change. The next tab is locked, so the press shows
        // a notice and the selection stays, which leaves changes at 1.
        Press("InventoryTabs/Resources");
        Press("InventoryTabs/Crew");
        Seconds(0.4f);
        Assert.Equal((1, 1, null, "Locked"), (group.SelectedTabIndex, changes, Shown("Times/Pages"), Text("Crew/Notice/Text")));
        Assert.Equal([285, 325, 285], group.Tabs.Select(tab => tab.RectTransform.Size.X));
        group.Tabs[2].Unlock();
        group.SelectNextTab();
        // With the third tab unlocked, the first step goes there and the second wraps round to the
        // first tab.
        group.SelectNextTab();
        Assert.Equal([true, false, false], group.Tabs.Select(tab => tab.Selected));
        Assert.NotNull(Shown("Times/Pages"));

        // The value goes down too, so a full star must become a partial one again.
        var stars = Find<StarProgressBar>();
        // A star takes 5 shards. 25 fill all five, and 7 fill one and leave 2 / 5 = 0.4 for the
        // next.
        foreach (var (shards, fills) in ((int, float[])[])[(25, [1, 1, 1, 1, 1]), (7, [1, 0.4f, 0, 0, 0])])
        {
            stars.SetProgress(shards);
            Assert.Equal(fills, stars.Transform.Children.Select(star => star.Find("Fill")!.Get<Image>()!.FillAmount));
        }

        var search = Open("UI/Kit/SearchableItem").Get<SearchableItem>()!;
        search.ItemId = new ItemId("cur-ticket");
        // The button blocks itself during a search and must come back although the game is paused.
        search.Search();
        Assert.False(search.Get<Button>()!.Interactable);
        Seconds(0.3f);
        Assert.True(search.Get<Button>()!.Interactable);
    }

    [Fact]
    public void AnObjectiveTileFollowsOnlyItsCurrentObjective()
    {
        var (header, ends) = (Open("UI/Kit/CelebrationHeader").Get<CelebrationHeader>()!, 0);
        var (wood, stone) = (new ObjectiveEntity("Sprites/Icons/Wood", 10), new ObjectiveEntity("Sprites/Icons/Stone", 5));
        header.SetObjectives([stone, wood]);
        // Wood moves into the first tile, which showed stone before. The tile must let go of
        // stone, or the update of stone below would overwrite "10/10".
        header.SetObjectives([wood]);
        wood.Complete(DateTime.UnixEpoch);
        stone.Update(2);
        Assert.Equal(("10/10", true, null), (Text("First/Body/Progress"), Shown("First/Body/Tick") is not null, Shown("Tiles/Second")));
        // Completion is not final: 10 - 3 = 7 takes the tick away again.
        wood.Update(-3);
        Assert.Equal(("7/10", null), (Text("First/Body/Progress"), Shown("First/Body/Tick")));

        header.OnCelebrated += () => ends++;
        for (var i = 0; i < 2; i++)
        {
            // The second call starts the celebration over. There is no end after 4 seconds in all
            // and a single one by 5.5, so one celebration lasts between 2 and 3.5 seconds.
            header.Celebrate();
            Seconds(2);
        }
        Assert.Equal((0, true), (ends, Shown("Party") is not null));
        Seconds(1.5f);
        Assert.Equal((1, false, null), (ends, header.Celebrating, Shown("Party")));
    }

    [Fact]
    public void CoversAndWorldLabelsCanBeCutShortAndUsedAgain()
    {
        var clouds = Load<CityTransition>();
        var opening = clouds.OpenAsync(default);
        Seconds(0.2f);
        clouds.CloseImmediately();
        // The task of an opening that was cut short must end as cancelled. If it stayed open, its
        // caller would wait for nothing.
        Assert.ThrowsAny<OperationCanceledException>(() => Wait(opening));
        // Two full rounds show that neither the early close nor a normal one spoils the next
        // opening.
        for (var i = 0; i < 2; i++)
        {
            opening = clouds.OpenAsync(default);
            Seconds(0.3f);
            Assert.Equal((false, true), (opening.IsCompleted, clouds.Toggling));
            Wait(opening);
            Wait(clouds.CloseAsync(default));
            Assert.Equal((false, false, false), (clouds.Object.ActiveSelf, clouds.Opened, clouds.Toggling));
        }

        // A bubble can be read whole when its speaker stands at the window's edge, and stays over one who stands before the player. It returns
        // to its pool when he is switched off.
        var (speaker, words) = (new SceneObject("Speaker"), new ExpressionPopupSettings { Text = "Don't spend it all at once, love!", HideAfter = 60 });
        var camera = Get<CameraManager>().WorldCamera;
        // Starts at the player and moves right in steps of 0.1 until the speaker stands at 95
        // percent of the window's width, wherever the camera is.
        speaker.Transform.Position = PlayerPosition;
        while (camera.WorldToScreen(speaker.Transform.Position).X < Window.Width * 0.95f) speaker.Transform.Position += camera.Transform.Right * 0.1f;
        var bubble = Get<ExpressionPopupFactory>().CreateExpressionPopup(speaker.Transform, words);
        Seconds(1.5f);
        // The child is the part that gets shifted to stay readable, while the bubble's own object
        // keeps to the speaker.
        Assert.InRange(((RectTransform)bubble.Transform.Children.Single()).GetScreenRect().Max.X, 0, Window.Width);
        // Three units from the player towards the camera. The height is dropped before
        // normalising, so the speaker stays on the ground and the distance is exactly 3.
        speaker.Transform.Position = PlayerPosition - Vector3.Normalize(camera.Transform.Forward with { Y = 0 }) * 3;
        Seconds(1.5f);
        // There is room on all sides here, so the child must be back at its own place.
        Assert.True(Vector3.Distance(bubble.Transform.Position, bubble.Transform.Children.Single().Position) < 0.05f);
        speaker.SetActive(false);
        Frames(2);
        // Getting the same object proves that it went back to the pool. Its 60 seconds were not
        // over, so switching the speaker off must have done it.
        Assert.Same(bubble, Get<ExpressionPopupFactory>().CreateExpressionPopup(PlayerPawn.Transform, words));

        // A popup may bring the camera so close that the bubble would fill the window.
        OpenPopup<SorryPopup>();
        Seconds(0.5f);
        Assert.False(bubble.Object.ActiveSelf);
        Get<ScreenManager>().Active!.Popups.CloseAll(animate: false);
        // Puts a bubble up again, so that the level change below has one to clear away.
        Get<ExpressionPopupFactory>().CreateExpressionPopup(PlayerPawn.Transform, words);

        // The next user of a timed bar does not get the handlers of the last one.
        var (ends, timed) = (0, Get<ProgressBarFactory>().CreateTimed(default));
        timed.OnCompleted += _ => ends++;
        // Adds 10 where a completion adds 1, so the final sum tells the two apart: 1 means one
        // completion and no cancellation.
        timed.OnCanceled += _ => ends += 10;
        timed.StartProgress(0.2f);
        Seconds(0.5f);
        Assert.Same(timed, Get<ProgressBarFactory>().CreateTimed(default));
        // This second use is still running when the level is reloaded. Had it kept the old
        // handlers, its end could add to the sum.
        timed.StartProgress(60);
        var bars = Load<BlackBars>();
        bars.Show(BlackBarTheme.Default);

        ReloadLevel();
        Assert.Equal((1, false, false, false), (ends, bars.Object.ActiveSelf, bubble.Object.ActiveSelf, timed.Object.ActiveSelf));
    }

    [Fact]
    public void TheCharacterPreviewSurvivesAnEarlyCloseAndTurnsWithADrag()
    {
        var panel = Open("UI/Kit/CharacterPreview").Get<CharacterPreviewPanel>()!;
        panel.OnTargetSet += panel.Get<PreviewRotator>()!.SetPreview;
        for (var i = 0; i < 2; i++)
        {
            panel.OnOpen();
            // Closing straight after opening must stop the preview that is on its way. A target
            // that turned up later would belong to a closed panel.
            panel.OnClosed();
            Seconds(0.3f);
            Assert.Null(panel.Target);
        }
        panel.OnOpen();
        RunUntil(() => panel.Target is not null);
        var facing = panel.Target!.Transform.Forward;
        Swipe(Window.Size / 2, Window.Size / 2 + new Vector2(60, 0));
        // A dot product of 0.9 is an angle of about 26 degrees, so the drag of 60 pixels must turn
        // the figure further than that.
        Assert.True(Vector3.Dot(facing, panel.Target.Transform.Forward) < 0.9f);
    }

    public override void Dispose()
    {
        // Restored while the game still runs, since other tests work with the same window.
        Window.Resize((int)_sizeBefore.X, (int)_sizeBefore.Y);
        base.Dispose();
    }

    private static void ReloadLevel()
    {
        var loaded = false;
        // The callback, not the return of Load, tells when the level is there.
        Get<ChapterLevel>().Load(() => loaded = true);
        RunUntil(() => loaded);
    }

    /// <summary>
    /// Works from the centre of the rect, because its pivot may lie elsewhere. The half size is
    /// scaled to the window and cut by one pixel as tolerance: 200 wide at scale 1.5 gives 149, so
    /// the centre must keep at least 149 from either side.
    /// </summary>
    private static void AssertInside(RectTransform rect)
    {
        var centre = rect.ToWorldPoint(new Vector3(rect.Rect.Center, 0));
        var half = rect.Size / 2 * rect.WorldScale.X - Vector2.One;
        Assert.InRange(centre.X, half.X, Window.Size.X - half.X);
        Assert.InRange(centre.Y, half.Y, Window.Size.Y - half.Y);
    }
}
