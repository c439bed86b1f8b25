/*
 * Measures frame rates and loading times, level by level. The public methods fill a queue, and one
 * process works through it: load a level, wait for OnLoaded, sample some points, write the line,
 * go home. Events steer it from outside: a failed load or the player's death kills the process and
 * starts a new one on what is left in the queue. The current level is the shared mark of a run in
 * progress, and the handlers for loaded levels, failures and deaths check it before they act.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Corvane.ProcessManagement;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.GameSettings;
using Tarnwick.Levels;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Combat;
using Tarnwick.Players;
using Tarnwick.ResourceNodes;
using Tarnwick.Utility;

namespace Tarnwick.E2E.Statistic;

/// <summary>
/// Plays heists without a player: stands at some of their resource nodes, counts frames, and adds a line for each level
/// to benchmark.txt. A driver from outside starts it and watches <see cref="BenchmarkStatus"/>.
/// </summary>
public sealed class BenchmarkTest : Component
{
    /// <summary>
    /// The driver compares BenchmarkStatus with these numbers, so they must stay as they are.
    /// </summary>
    public const int Requested = 0;
    public const int RunningAllLevels = 1;
    public const int Finished = 2;

    /// <summary>
    /// Pause and Resume must pass the same name, since Stop lifts the pause by it.
    /// </summary>
    private const string PauseRequest = "BenchmarkTest";

    private readonly ProcessHandle _benchmarkSequence = new("BenchmarkTest/BenchmarkSequence");
    private readonly FrameCounter _frames = new();
    private readonly List<int> _averageFpsPoints = [];
    private readonly Queue<LevelRecord> _levelsLeft = [];
    /// <summary>
    /// Replaced on each measured load, then used up by TakePlace.
    /// </summary>
    private List<ResourceNode> _levelResources = [];
    private int _pointAmount = 5;
    private float _pointDelay = 5;
    private LevelRecord? _currentLevel;
    private bool _levelLoaded;
    private bool _isSingle;
    /// <summary>
    /// Set at every load, on the clock that OnLoaded reads again to get the loading time.
    /// </summary>
    private double _loadStart;
    private float _levelTimer;

    private AssetManager _assetManager = null!;
    private ProcessManager _processManager = null!;
    private LevelManager _levelManager = null!;
    private QualitySettingsManager _quality = null!;
    private PlayerSpawner _playerSpawner = null!;
    private GameManager _gameManager = null!;
    private Lazy<DebugManager> _debugManager = null!;

    [Authored(Required = true)] public TestStatistic TestStatistic { get; set; } = null!;

    public int BenchmarkStatus { get; private set; }

    private Pawn? Pawn => _playerSpawner.Player?.Pawn;

    public void Construct(
        Lazy<DebugManager> debugManager, AssetManager assetManager, ProcessManager processManager, LevelManager levelManager,
        QualitySettingsManager quality, PlayerSpawner playerSpawner, GameManager gameManager)
    {
        _debugManager = debugManager;
        _assetManager = assetManager;
        _processManager = processManager;
        _levelManager = levelManager;
        _quality = quality;
        _playerSpawner = playerSpawner;
        _gameManager = gameManager;
    }

    /// <summary>How many places of a level are sampled, and for how many real seconds each.</summary>
    public void Setup(int pointAmount, float pointDelay) => (_pointAmount, _pointDelay) = (pointAmount, pointDelay);

    /// <summary>A name that no heist has starts nothing.</summary>
    public void SingleLevelBenchmark(string levelName)
    {
        // A single run stays at this status until it ends. With an unknown name it stays so for
        // good, since no process starts to set Finished.
        BenchmarkStatus = Requested;
        if (_assetManager.Content.HeistLevels.FirstOrDefault(level => level.Id == levelName) is { } found) Start([found], single: true);
    }

    public void LevelsBenchmarkStart()
    {
        BenchmarkStatus = RunningAllLevels;
        Start(_assetManager.Content.HeistLevels, single: false);
    }

    protected override void Enabling()
    {
        _levelManager.OnLoad += OnLoad;
        _levelManager.OnLoaded += OnLoaded;
        _levelManager.OnLoadFailed += OnLoadFailed;
        _playerSpawner.OnSpawned += OnSpawned;
        // The player may have spawned before this was enabled, and then no event would come for
        // it.
        if (_playerSpawner.Player is { } player) OnSpawned(player);
    }

    protected override void Disabling()
    {
        _levelManager.OnLoad -= OnLoad;
        _levelManager.OnLoaded -= OnLoaded;
        _levelManager.OnLoadFailed -= OnLoadFailed;
        _playerSpawner.OnSpawned -= OnSpawned;
        if (Pawn is { } pawn) pawn.OnDeath -= OnDeath;
        Stop();
        // The process that would have reported the end has just been killed, so the status is set
        // here.
        BenchmarkStatus = Finished;
    }

    protected override void Updating() => _frames.Step();

    private void Start(IEnumerable<LevelRecord> levels, bool single)
    {
        _isSingle = single;
        // What an earlier run left over is dropped: a new request replaces the old one.
        _levelsLeft.Clear();
        foreach (var level in levels) _levelsLeft.Enqueue(level);
        RunLevelsLeft();
    }

    private void RunLevelsLeft()
    {
        // Kills the running process first, so that two never take from the same queue. The queue
        // itself is kept, which lets the run go on with the next level.
        Stop();
        _processManager.Run(_benchmarkSequence, PlayLevels());
    }

    private void Stop()
    {
        _processManager.Kill(_benchmarkSequence);
        // The process may have been killed between its own Pause and Resume, which would leave the
        // game paused.
        _gameManager.Resume(PauseRequest);
        // The rate is thrown away; the call is there to switch the counter off and empty it.
        _frames.TakeSample();
        _averageFpsPoints.Clear();
        _currentLevel = null;
    }

    private IEnumerator PlayLevels()
    {
        // The level leaves the queue before it is played, so a restart never repeats it. On an
        // empty queue the field becomes null and the loop ends.
        while (_levelsLeft.TryDequeue(out _currentLevel))
        {
            (_levelLoaded, _levelTimer) = (false, 0);
            // The flag and the timer are cleared before the load is asked for, because OnLoaded
            // sets both and the loop below waits for the flag.
            _debugManager.Value.LoadLevel(_currentLevel);
            while (!_levelLoaded) yield return null;
            yield return new WaitSeconds(2);
            for (var i = 0; i < _pointAmount; i++) yield return SamplePoint();
            WriteReport();
            _currentLevel = null;
            GoHome();
            yield return new WaitSeconds(5);
        }
        BenchmarkStatus = Finished;
    }

    private IEnumerator SamplePoint()
    {
        Heal();
        yield return new WaitSeconds(2);
        _gameManager.Pause(PauseRequest);
        yield return null;
        var pawn = Pawn;
        if (pawn is not null)
        {
            // One unit above the node's own position.
            pawn.Teleport(TakePlace() + Vector3.UnitY, pawn.Transform.Rotation);
            _frames.Counting = true;
            yield return null;
        }
        // Comes before the check for a missing pawn, so that the pause is lifted on both ways out.
        _gameManager.Resume(PauseRequest);
        if (pawn is null) yield break;
        Heal();
        yield return new WaitRealSeconds(_pointDelay);
        // The rate covers all frames since counting was switched on: 300 frames in 5 seconds give
        // 60.
        _averageFpsPoints.Add(_frames.TakeSample());
    }

    private Vector3 TakePlace()
    {
        // With more points than nodes, the rest are sampled at this fixed place.
        if (_levelResources.Count == 0) return Vector3.One;
        var node = _levelResources[Rng.Range(0, _levelResources.Count)];
        // A node is taken only once, so the points of a level differ.
        _levelResources.Remove(node);
        return node.Transform.Position;
    }

    private void Heal() => Pawn?.Heal(new HealInfo(800));

    private void GoHome() => _debugManager.Value.LoadLevel(_assetManager.Content.MainLevels.FirstOrDefault());

    private void WriteReport()
    {
        var rates = _averageFpsPoints;
        // Without samples the line gets 10000, -1 and 0. Rates of 58, 60 and 61 give 58, 61 and a
        // mean of 60, rounded from 59.67.
        var (min, max, mean) = rates.Count == 0 ? (10000, -1, 0) : (rates.Min(), rates.Max(), (int)Math.Round(rates.Average()));
        // The invariant format keeps the decimal point the same on every system. The current level
        // must still be set here.
        TestStatistic.SaveCustomStatistic("benchmark", FormattableString.Invariant(
            $"level:{_currentLevel!.Id};loading_time:{_levelTimer};min_fps:{min};max_fps:{max};avg_fps:{mean};memory:{TestStatistic.Memory};\n"));
        rates.Clear();
    }

    private void OnLoad(LoadLevelEventArgs args) => _loadStart = Time.RealNow;

    private void OnLoaded(Level level)
    {
        // Other levels load too, such as home after a report, and must not count as the one being
        // measured.
        if (level.Entity.Id != _currentLevel?.Id) return;
        _levelResources = level.Object.Scene!.GetAll<ResourceNode>();
        _levelTimer = (float)(Time.RealNow - _loadStart);
        _quality.Set(DeviceInfo.QualityLevel.High);
        _levelLoaded = _frames.Counting = true;
    }

    private void OnLoadFailed(ILoadLevelRequest request)
    {
        // The failed level is already out of the queue, so this goes on with the next and writes
        // no line for it.
        if (request.Id == _currentLevel?.Id) RunLevelsLeft();
    }

    private void OnSpawned(Player player)
    {
        // Removing first keeps a single subscription when the same pawn is reported twice;
        // removing one that isn't there does nothing.
        player.Pawn.OnDeath -= OnDeath;
        player.Pawn.OnDeath += OnDeath;
    }

    /// <summary>The level is given up: trying it again could end the same way for ever.</summary>
    private void OnDeath(ITarget? killer)
    {
        if (_currentLevel is null) return;
        // Must come before RunLevelsLeft, which clears the samples and the level. A single run
        // reports the points it got so far; a full run writes nothing for this level.
        if (_isSingle) WriteReport();
        GoHome();
        RunLevelsLeft();
    }
}
