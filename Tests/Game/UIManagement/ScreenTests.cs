/*
 * Loads, opens, closes and unloads screens through ScreenManager and checks which one is active,
 * which changes were reported and whether time runs. The constructor writes extra scenes into a
 * content copy, opens it and then starts the game, and Dispose takes both down in reverse order.
 * Open asks for a screen whether it has arrived or not, while the helper Load waits for it.
 * _changes notes each switch as closed>opened, with an empty side where there was no screen.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Cutscenes;
using Tarnwick.LoadingScreens;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups.Sorry;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Tests.UIManagement;

/// <summary>With two more screens that pause the game, A and B, a scene without a screen, and a component that takes its time to get ready.</summary>
public sealed class ScreenTests : GameTest
{
    private readonly ContentCopy _content = new();
    private readonly List<string> _changes = [];

    public ScreenTests()
    {
        string[] ids = ["A", "B", "Broken"];
        // Broken is valid content without a screen in it, so its load fails because no UIScreen is
        // found, not because the scene is missing.
        foreach (var id in ids) _content[$"Scenes/Screens/{id}"] = id == "Broken" ? """<Scene parent="Game" />""" : ScreenScene(id);
        _content["UI/Components/SlowComponent"] = """<Rect name="Slow"><SlowComponent /></Rect>""";
        // The template above names SlowComponent, which lives in the test assembly. Its type must
        // be registered before the game reads that template.
        ContentTypes.Add(typeof(SlowComponent).Assembly);
        _content.Open();
        Play();
        // Subscribed after the start, so the opening of the first screen is not in the list.
        Screens.OnActiveChanged += change => _changes.Add($"{change.Closed?.Object.Name}>{change.Opened?.Object.Name}");
    }

    private static bool SidePanels => Get<UIManager>().HUDButtonManager.Object.ActiveSelf;

    private static ScreenManager Screens => Get<ScreenManager>();

    private static LoadingScreen Cover => Get<LoadingScreen>();

    [Fact]
    public void TheWayBackLeadsThroughTheScreensThatWereLeft()
    {
        var (a, b) = (Load("A"), Load("B"));
        Assert.False(a.Object.ActiveSelf);
        Open("A");
        Open("B");
        Seconds(1);
        Assert.Equal((false, true, 0f, false), (a.Object.ActiveSelf, b.Object.ActiveSelf, Time.Scale, SidePanels));

        // Two steps lead from B over A to the gameplay screen. The third finds nothing further
        // back and must change nothing, so _changes ends with four entries.
        for (var i = 0; i < 3; i++) Screens.OpenPrevious(animate: true);
        Assert.Equal(["GameplayScreen>A", "A>B", "B>A", "A>GameplayScreen"], _changes);
        // The pause lasts until A has finished its closing animation.
        Assert.Equal(0, Time.Scale);
        Seconds(1);
        Assert.Equal((1f, true), (Time.Scale, SidePanels));

        // Without a screen to go back to, the way leads to the street.
        Screens.CloseAll();
        Open("A");
        Screens.OpenPrevious(animate: true);
        Assert.IsType<GameplayScreen>(Screens.Active);

        // An unknown id fails with its asset key as the message. A known id that nobody has loaded
        // fails with a different exception.
        Assert.Equal("AssetKey_UIScreen_C", Assert.Throws<KeyNotFoundException>(() => Open("C")).Message);
        Assert.Contains("has not been loaded yet", Assert.Throws<InvalidOperationException>(() => Open("Broken")).Message);
    }

    [Fact]
    public void AScreenThatWasOpenedWhileLoadingIsActiveOnceItIsThere()
    {
        Screens.Load<UIScreen>("A");
        // Opening a screen that is still loading closes the current one at once. Until A arrives
        // there is no active screen, hence two separate changes.
        Open("A");
        Assert.Null(Screens.Active);
        RunUntil(() => Screens.Active is { ScreenOpened: true }, "the screen");
        var a = Screens.Active!;
        Assert.Equal(["GameplayScreen>", ">A"], _changes);

        // One that is left before it has arrived never opens.
        Screens.Load<UIScreen>("B");
        Open("B");
        Open("Gameplay");
        // Load waits for B to arrive, and B must stay closed because the gameplay screen was asked
        // for after it.
        Assert.Equal((false, false), (a.ScreenOpened, Load("B").ScreenOpened));
    }

    [Fact]
    public void AFailedLoadIsToldLeadsBackAndIsTriedAgain()
    {
        Exception? failure = null;
        Screens.Load<UIScreen>("Broken", _ => Assert.Fail("loaded"), told => failure = told);
        Open("Broken");
        RunUntil(() => failure is not null, "the failure");
        Assert.StartsWith("No UIScreen found", failure!.Message);
        // The gameplay screen must already be open again when the failure is told.
        Assert.True(Screens.Active is GameplayScreen { ScreenOpened: true });

        // No Load comes first this time. Open must start the failed load again by itself, which
        // the count of two errors confirms.
        Open("Broken");
        RunUntil(() => Screens.Active is not null, "the second failure");
        Frames(2);
        Assert.Equal(2, TakeErrors().Count(error => error.Message.Contains("No UIScreen found")));
    }

    [Fact]
    public void UnloadingTheActiveScreenClosesItWithItsPause()
    {
        Load("A");
        Open("A");
        Screens.OpenPopup<SorryPopup>(default);
        WaitFor("Sorry");
        // Screen and popup both pause the game. Unloading must release both pauses and clear the
        // active screen and its key.
        Screens.Unload("A");
        Assert.Equal((null, null, 1f, "A>"), (Screens.Active, Screens.ActiveAssetKey, Time.Scale, _changes[^1]));

        Load("A");
        Open("A");
        Assert.True(Screens.Active!.IsAlive());
    }

    [Fact]
    public void AScreenThatIsSwitchedOffHalfwayEndsItsClose()
    {
        var a = Load("A");
        var (once, always) = (0, 0);
        a.OnClosed += () => once++;
        a.OnClosedPersistent += () => always++;
        for (var i = 0; i < 2; i++)
        {
            Open("A");
            Screens.Close("A", animate: true);
            Assert.Equal((true, 0f), (a.Toggling, Time.Scale));
            // Switching the object off cuts the animation short, so the close has to end within
            // this call. Otherwise the screen would stay between open and closed, and time would
            // stand still.
            a.Object.SetActive(false);
            Assert.Equal((false, 1f), (a.Toggling, Time.Scale));
        }
        // An OnClosed handler is dropped after the first close, and an OnClosedPersistent handler
        // is kept for the second.
        Assert.Equal((1, 2), (once, always));
    }

    [Fact]
    public void DuringACutsceneTheLoadingScreenLiftsOverNoScreen()
    {
        var cutscene = new SceneObject("Cutscene").Add<Cutscene>();
        cutscene.Enabled = false;
        Cover.ShowInstant();
        Get<CutsceneHandler>().Play(cutscene);
        // While a cutscene plays, lifting the cover must not open a screen.
        Cover.Hide();
        Assert.Equal((null, false), (Screens.Active, SidePanels));

        // With no screen active, the popup is hosted by the empty screen.
        Screens.OpenPopup<SorryPopup>(default);
        WaitFor("EmptyScreen/Sorry");
    }

    [Fact]
    public void AllWhoAskForAComponentShareItsLoad()
    {
        var (ui, ready) = (Get<UIManager>(), 0);
        // The first request starts the load, the second comes when the component exists but is not
        // ready, and the third when it is. The first two are answered by BecomeReady and the third
        // at once, which makes 3.
        ui.PreloadUIComponent<SlowComponent>(() => ready++);
        RunUntil(() => ui.GetUIComponent<SlowComponent>() is not null, "the component");
        ui.PreloadUIComponent<SlowComponent>(() => ready++);
        Assert.Equal(0, ready);

        ui.GetUIComponent<SlowComponent>()!.BecomeReady();
        ui.PreloadUIComponent<SlowComponent>(() => ready++);
        Assert.Equal(3, ready);
    }

    public override void Dispose()
    {
        // The game goes down before the content it reads from.
        base.Dispose();
        _content.Dispose();
    }

    private static string ScreenScene(string id) => $"""
        <Scene parent="Game">
          <Use template="UI/Kit/Canvas" name="{id}">
            <CanvasGroup /><ClipPlayer clips="Clips/UI/ViewOpen, Clips/UI/ViewClose" />
            <EmptyScreen canvasGroup="#." animationHandler="#." /><UIScreenInstaller />
          </Use>
        </Scene>
        """;

    private static void Open(string id) => Screens.Open<UIScreen>(id, animate: true);

    private static UIScreen Load(string id)
    {
        UIScreen? screen = null;
        Screens.Load<UIScreen>(id, loaded => screen = loaded);
        RunUntil(() => screen is not null, id);
        return screen!;
    }
}

/// <summary>
/// Says nothing when it is preloaded, so a test decides with BecomeReady when it counts as loaded.
/// </summary>
public sealed class SlowComponent : UIManagerComponent
{
    public override event Action? OnLoaded;

    public override void OnPreload() { }

    public void BecomeReady() => OnLoaded?.Invoke();
}
