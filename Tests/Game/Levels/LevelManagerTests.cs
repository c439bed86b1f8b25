/*
 * Runs the level manager in a started game against small levels written as text. The constructor
 * puts their records and scenes into a content copy before the game starts. Enter() signs in,
 * waits for the first chapter and only then listens to the manager's events, so the recorded list
 * begins with what the test itself causes. Load() asks for a level and Arrive() plays on until it
 * can be played. Most checks compare the recorded order, the kept level objects or the errors
 * taken from the log.
 */
using System.Collections.Generic;
using System.Numerics;
using System.Threading;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Core;
using Tarnwick.Core.Login;
using Tarnwick.Levels;
using Tarnwick.LoadingScreens;
using Tarnwick.Npcs;
using Tarnwick.Npcs.Spawner;
using Tarnwick.Players;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.Tests.Levels;

public sealed class LevelManagerTests : PlayTest
{
    private const string Home = "lvl-main-c1";

    private readonly ContentCopy _content = new();
    private readonly List<string> _heard = [];

    /// <summary>
    /// The base doesn't start the game, so that a test can still change the content before Start.
    /// </summary>
    public LevelManagerTests() : base(start: false)
    {
        AddLevel("Yard", LevelScene("Yard"));
        AddLevel("Roof", LevelScene("Roof"));
        // This scene has no LevelInstaller, which makes its load fail.
        AddLevel("Bare", """<Scene parent="Game"><Object name="Nothing" /></Scene>""");
        // The record is called MixedUp but the installer in its scene names the record of Roof, so
        // the installer finds no arguments for itself.
        AddLevel("MixedUp", LevelScene("Roof"));
        _content.Open();
    }

    /// <summary>
    /// Looked up at each use, so no test holds on to a manager from before a sign-out.
    /// </summary>
    private static LevelManager Levels => Container("Game")!.Get<LevelManager>();

    private static Vector3 PlayerPlace => Container("Game")!.Get<PlayerSpawner>().Player!.Pawn.Transform.Position;

    [Fact]
    public void OfLoadsAskedForMeanwhileOnlyTheLastFollows()
    {
        Enter();
        Load("Yard");
        Load("Bare");
        Load("Roof");
        Arrive("Roof");
        // Yard was begun at once and is unloaded without ever being "loaded". Bare was replaced by
        // Roof while it waited and leaves no trace.
        Assert.Equal(["load Yard", $"unload {Home}", "load Roof", "unload Yard", "loaded Roof"], _heard);
    }

    [Fact]
    public void ALevelIsKeptWithItsCameraUntilItIsGivenUp()
    {
        Enter();
        var (home, profiles) = (Levels.Active!, Container("Game")!.Get<CameraManager>().Profiles);
        var wish = new CameraFreeLookProfile(1, new CameraFreeLookProfileRecord());
        profiles.AddFreeLook(wish);
        Load("Yard");
        Arrive("Yard");
        // The level that was left is switched off but kept, and its camera wish no longer counts.
        Assert.False(home.Entity.Enabled);
        Assert.NotSame(wish.Record, profiles.ActiveFreeLook);

        profiles.AddFreeLook(wish);
        // With UnloadCached the way back gives up Yard, while home returns as the same object.
        Levels.Load(home.Entity.ToLoadRequest(() => { }), LevelLoadingSettings.UnloadCached);
        Arrive(Home);
        Assert.Same(home, Levels.Active);
        Assert.True(home.Entity.Enabled);
        Assert.Same(wish.Record, profiles.ActiveFreeLook);
        Assert.False(Levels.Cached("Yard"));
        Assert.Null(Container("Yard"));
    }

    [Fact]
    public void ARestartMakesTheLevelAnewOnceAndTheSpawnPointOutlivesTheSession()
    {
        Enter();
        Load("Yard");
        Arrive("Yard");
        var old = Levels.Active!;
        // The scene lists two spawn points, Level and Gate. The number 7 is beyond both, and the
        // player is still expected at X = 5, where Gate stands.
        old.SetPlayerSpawnPoint(7);
        _heard.Clear();
        Levels.Restart();
        // The second call comes while the first restart is pending and must not add another load.
        Levels.Restart();
        Arrive("Yard");
        Assert.Equal(["load Yard", "unload Yard", "loaded Yard"], _heard);
        Assert.False(old.IsAlive() || Levels.Restarting);
        Assert.Equal(5, PlayerPlace.X, 1);

        // A new session must still know the spawn point that was set in the old one.
        Wait(Login.LogOutAsync(default));
        SignIn();
        Load("Yard");
        Arrive("Yard");
        Assert.Equal(5, PlayerPlace.X, 1);
    }

    [Fact]
    public void EachRunGetsANewTimerAndItsAlarmEndsWithIt()
    {
        Enter();
        var heist = new LoadHeistLevelRequest { Id = "Yard", SceneAssetReference = "Scenes/Levels/Yard", Duration = 120, AlarmDuration = 30 };
        var supervisor = Container("Game")!.Get<Supervisor>();
        Levels.Load(heist, LevelLoadingSettings.None);
        Arrive("Yard");
        var first = Container("Yard")!.Get<ICityLevelEntity>().Timer!;
        // The token is taken now, because the restart replaces the container it comes from.
        var alarm = Container("Yard")!.Get<CancellationTokenSource>(LevelInstaller.ALARM_CTS_ID).Token;
        // The timer covers both parts: 120 + 30 = 150 seconds.
        Assert.Equal(150, (first.CompleteAt - first.StartedAt).TotalSeconds, 1);

        Levels.Restart();
        Arrive("Yard");
        Assert.True(alarm.IsCancellationRequested);
        Assert.DoesNotContain(first, supervisor.Timers);
        Assert.Contains(Assert.IsType<HeistLevelEntity>(Levels.Active!.Entity).Timer, supervisor.Timers);

        // Without a duration there is no timer at all, even though AlarmDuration is still 30.
        Levels.Load(heist with { Duration = 0 }, LevelLoadingSettings.None);
        Arrive("Yard");
        Assert.False(supervisor.TryGet("Yard", out _));
    }

    [Fact]
    public void PeopleWhoMovedStandStillWhileAnybodyAsks()
    {
        Enter();
        Load("Yard");
        Arrive("Yard");
        var level = Levels.Active!;
        var (walker, guard) = (Add(NpcStateType.Dynamic), Add(NpcStateType.Static));
        level.DisableNpcs("Map");
        level.DisableNpcs("Drone");
        // Askers are known by name and not counted, so one EnableNpcs("Drone") undoes both calls.
        level.DisableNpcs("Drone");
        level.EnableNpcs("Map");
        // Map has let go but Drone still asks, so the walker stays put.
        Assert.Equal(NpcStateType.Static, walker.State);
        level.EnableNpcs("Drone");
        // Each gets back the state he had before, so the guard doesn't start to walk.
        Assert.Equal((NpcStateType.Dynamic, NpcStateType.Static), (walker.State, guard.State));

        Npc Add(NpcStateType state)
        {
            var spawner = Assert.Single(level.Objects.NpcSpawners);
            var record = Content.Get<NpcRecord>("Records/Npcs/Enemies/Npc_Guard");
            var npc = spawner.Spawn(new NpcSpawnerSpawnRequest { Record = record, SpawnPoint = spawner.Transform, State = state });
            RunUntil(() => npc.PawnSpawned, "the NPC");
            return npc;
        }
    }

    [Theory]
    [InlineData("Bare", "LevelInstaller not found in scene: Scenes/Levels/Bare")]
    [InlineData("MixedUp", "No level args found")]
    public void AFailedLoadSaysSoAndLeadsBackToTheChapter(string level, string error)
    {
        Enter();
        Load(level);
        Arrive(Home);
        Assert.Equal("Something went wrong", Notice);
        Assert.Contains(TakeErrors(), line => line.Message.Contains(error));
        // A failed load must not block the manager for the next one.
        Load("Yard");
        Arrive("Yard");
    }

    [Fact]
    public void WhenTheChapterItselfFailsThePlayerIsAsked()
    {
        // This has to come before Start, as the sign-in leads straight into this chapter.
        _content["Scenes/Levels/ChapterOne"] = """<Scene parent="Game" />""";
        Start(Server.Address);
        RunUntil(() => Login.State == LoginState.Ready, "the sign-in");
        Wait(Login.LogInAsGuestAsync(default));
        RunUntil(() => Notice is not null, "the question");
        // These frames give a repeated attempt time to show itself. One error means that nothing
        // is tried again before the player answers.
        Frames(60);
        Assert.Single(TakeErrors());

        Container("Root")!.Get<ConfirmationPopup>().OnClickConfirm();
        // The errors were taken above, so a new one proves that confirming led to a second try.
        RunUntil(() => TakeErrors().Count > 0, "the second try");
        RunUntil(() => Notice is not null, "the question again");
    }

    public override void Dispose()
    {
        _content.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// Level and Gate are the spawn points, and Gate also carries the only NPC spawner. The floor
    /// is 2 m thick with its centre at -1, so its top lies at height 0.
    /// </summary>
    private static string LevelScene(string name) => $"""
        <Scene parent="Game">
          <Object name="Level">
            <Level playerSpawnPoints="#Level, #Gate" /><LevelObjects />
            <LevelInstaller record="Records/Levels/{name}" level="#Level" objects="#Level" />
          </Object>
          <Object name="Gate" position="5 0 0"><NpcSpawner /></Object>
          <Object name="Floor" layer="Ground" position="0 -1 0"><BoxCollider size="20 2 20" /></Object>
        </Scene>
        """;

    private static void Load(string name) =>
        Levels.Load(new LoadLevelRequest(Content.Get<LevelRecord>($"Records/Levels/{name}")), LevelLoadingSettings.None);

    /// <summary>
    /// The id alone isn't enough: the level must have finished loading and the loading screen must
    /// be gone.
    /// </summary>
    private static void Arrive(string id) =>
        RunUntil(() => Levels.Loaded && Levels.Active!.Entity.Id == id && !Container("Root")!.Get<LoadingScreen>().Visible, $"play in {id}");

    private void AddLevel(string name, string scene)
    {
        _content[$"Records/Levels/{name}"] = $"""<LevelRecord id="{name}" sceneAssetReference="Scenes/Levels/{name}" />""";
        _content[$"Scenes/Levels/{name}"] = scene;
    }

    private void Enter()
    {
        Start(Server.Address);
        SignIn();
        Arrive(Home);
        Levels.OnLoad += args => _heard.Add($"load {args.Request.Id}");
        Levels.OnUnload += level => _heard.Add($"unload {level.Entity.Id}");
        Levels.OnLoaded += level => _heard.Add($"loaded {level.Entity.Id}");
    }
}
