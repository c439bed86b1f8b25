#if DEBUG
using System.IO;
using System.Numerics;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Core.Registries;
using Tarnwick.E2E.Statistic;
using Tarnwick.Levels;
using Tarnwick.Pawns;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Tests.Core;

public sealed class DeveloperToolsTests : PlayTest
{
    private readonly Container _game;
    private readonly DebugManager _tools;
    private readonly LevelManager _levels;
    private readonly ScreenManager _screens;

    public DeveloperToolsTests() : base(changeContent: AddHeists, dataFolder: Directory.CreateTempSubdirectory("data").FullName)
    {
        SignIn();
        _game = Container("Game")!;
        (_tools, _levels, _screens) = (_game.Get<DebugManager>(), _game.Get<LevelManager>(), _game.Get<ScreenManager>());
        RunUntil(() => _screens.Active is GameplayScreen, "the gameplay screen");
    }

    private Pawn Player => _game.Get<PlayerSpawner>().Player!.Pawn;

    [Fact]
    public void SpeedsOutlastAPause()
    {
        Hit(Key.Keypad1);
        Assert.Equal(0.1f, Time.Scale);
        Hit(Key.Keypad1);
        Hit(Key.LeftCtrl, Key.F);
        Assert.Equal(1, Time.Scale);

        var game = _game.Get<GameManager>();
        game.Pause("test");
        Hit(Key.F);
        Hit(Key.Keypad1);
        Assert.Equal((0f, true), (Time.Scale, _tools.GetFastForwardState()));
        game.Resume("test");
        Assert.Equal(3, Time.Scale);
    }

    [Fact]
    public void KeysStepThroughAListOfLevelsAndStopAtItsEnds()
    {
        foreach (var (key, level) in new[] { (Key.Digit4, "bank"), (Key.Digit3, "bank"), (Key.Digit4, "mint"), (Key.Digit4, "mint"), (Key.Digit3, "bank") })
        {
            Hit(Key.LeftShift, key);
            RunUntil(() => _levels.Loaded, level);
            Assert.Equal(level, _levels.Active!.Entity.Id);
        }
    }

    [Fact]
    public void UnderTheDebugScreenShiftRRestartsTheLevelAndElsewhereTheWholeGame()
    {
        Hit(Key.Keypad0);
        RunUntil(() => _tools.ShortcutsDisabled, "the debug screen");
        Hit(Key.Keypad0);
        RunUntil(() => _screens.Active is GameplayScreen && !_tools.ShortcutsDisabled, "the way back");
        Hit(Key.Keypad0);
        RunUntil(() => _tools.ShortcutsDisabled, "the debug screen");
        Hit(Key.R);
        Assert.False(_levels.Restarting);
        Hit(Key.LeftShift, Key.R);
        Assert.Equal((true, false), (_levels.Restarting, App.IsQuitting));
        RunUntil(() => _levels.Loaded, "the restart");

        RunUntil(() => !_tools.ShortcutsDisabled, "all keys");
        Hit(Key.LeftShift, Key.R);
        Assert.True(App.IsQuitting);
        Assert.False(Preferences.Has(RegistryConstants.AUTH_TOKEN));
        // The guest's account hangs on it.
        Assert.Empty(Directory.GetFiles(App.DataFolder, "*.key"));
    }

    [Fact]
    public void OneTapModeComesAndGoesWithoutATrace()
    {
        var damage = Player.Entity.Traits.Damage!;
        var usual = damage.Value;
        Hit(Key.Keypad5);
        Assert.Equal(usual + 10000, damage.Value);
        Hit(Key.Keypad5);
        Assert.Equal(usual, damage.Value);
    }

    [Fact]
    public void OnlyThoseNearThePlayerAreKilled()
    {
        Pawn[] thugs = [Thug(4.9f), Thug(5.1f)];
        _tools.KillNearbyEnemies();
        Assert.Equal((false, true, true), (thugs[0].Alive, thugs[1].Alive, Player.Alive));

        Pawn Thug(float away)
        {
            var (record, assets) = (Content.Get<PawnRecord>("Records/Pawns/Thug"), _game.Get<AssetManager>());
            var place = new SceneObject("Thug", _levels.Active!.Transform).Transform;
            place.Position = Player.Transform.Position + Vector3.UnitX * away;
            return _game.Get<PawnFactory>().Create(new CreatePawnRequest(
                new PawnId(record.Id, $"{away}"), assets.References.PlayerPawn, record, assets.Content.PawnSkins[0].Key, place, place));
        }
    }

    [Fact]
    public void TheBenchmarkGoesOnAfterADeathAndReportsEachLevelThatItFinished()
    {
        Scenes.OnLoaded += scene =>
        {
            if (scene.Name == "mint") new SceneObject("Safe", scene.Roots[0].Transform).AddBareNode().Transform.Position = new Vector3(9, 0, 9);
        };
        var benchmark = _tools.Get<BenchmarkTest>()!;
        benchmark.Setup(2, 0.5f);
        benchmark.LevelsBenchmarkStart();
        RunUntil(() => _levels.Active?.Entity.Id == "bank" && _game.Get<GameManager>().State == GameManager.GameState.Paused, "the first stop");
        Player.Kill();
        RunUntil(() => _levels.Active?.Entity.Id == "mint" && Vector3.Distance(Player.Transform.Position, new Vector3(9, 0, 9)) < 2,
            "the node of the second heist");
        RunUntil(() => benchmark.BenchmarkStatus == BenchmarkTest.Finished, "the end");

        var report = File.ReadAllLines(Path.Combine(App.DataFolder, "benchmark.txt"));
        Assert.Matches(@"^level:mint;loading_time:[\d.]+;min_fps:60;max_fps:60;avg_fps:60;memory:[\d.]+;$", Assert.Single(report));
        Assert.Equal((1f, false), (Time.Scale, _levels.Active!.Entity.Id == "mint"));
    }

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(App.DataFolder, true);
    }

    private static void AddHeists(ContentCopy content)
    {
        foreach (var heist in (string[])["bank", "mint"])
        {
            content[$"Records/Levels/{heist}"] = $"""<LevelRecord id="{heist}" sceneAssetReference="Scenes/Levels/{heist}" />""";
            content[$"Scenes/Levels/{heist}"] = $"""
                <Scene parent="Game">
                  <Object name="Level"><Level playerSpawnPoints="#Level" /><LevelObjects />
                    <LevelInstaller record="Records/Levels/{heist}" level="#Level" objects="#Level" /></Object>
                  <Object name="Floor" layer="Ground" position="0 -1 0"><BoxCollider size="40 2 40" /></Object>
                </Scene>
                """;
        }
        content.Edit("Records/AssetContent", record => record.SetAttributeValue("heistLevels", "Records/Levels/bank, Records/Levels/mint"));
    }

    private static void Hit(params Key[] keys)
    {
        foreach (var key in keys) Input.Press(key);
        Frames(1);
        foreach (var key in keys) Input.Release(key);
        Frames(1);
    }
}
#endif
