using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading;
using Corvane.Traits.Modifiers;
using Engine;
using Tarnwick.Ads;
using Tarnwick.Core.Registries;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Currencies;
using Tarnwick.Economy.Items.Resources;
using Tarnwick.Levels;
using Tarnwick.Pawns;
using Tarnwick.Players;

namespace Tarnwick.Core;

/// <summary>Fast ways through the game for those who build and test it. <see cref="DebugShortcuts"/> has the keys.</summary>
public sealed class DebugManager : Component
{
    private const string ONE_TAP_MODE_STAT_MODIFIER_ID = "OneTapMode";
    private const float KillRadius = 5;

    private readonly Modifier _oneTapModifier = new(ModifierType.Constant, ValueType.Integer, 10000);

    [Authored] private float slowDownSpeed = 0.1f;
    [Authored] private float fastForwardSpeed = 3;

    private ILogger _logger = null!;
    private GameManager _gameManager = null!;
    private LevelManager _levelManager = null!;
    private PlayerSpawner _playerSpawner = null!;
    private ItemRepository _itemRepository = null!;
    private AdsManager _adsManager = null!;
    private CancellationToken _sessionCanceller;
    private IDebugObjectives? _objectives;
    private IDebugHeists? _heists;

    /// <summary>Whether the settings offer the debug screen. The keys work without it.</summary>
    public static bool DebugEnabled => PlexoraConfig.remoteConfig.debugPanelEnabled;

    /// <summary>While the debug screen is open only two keys work.</summary>
    public bool ShortcutsDisabled { get; private set; }

    public bool OneTapModeEnabled => PlayerPawn?.Entity.Traits.Damage?.Modifiers.Values.Contains(_oneTapModifier) == true;

    public bool AdsEnabled => _adsManager.AdBreaksEnabled;

    private bool Paused => _gameManager.State == GameManager.GameState.Paused;

    /// <summary>None unless the player stands in a level.</summary>
    private Pawn? PlayerPawn => _levelManager.Active is null ? null : _playerSpawner.Player?.Pawn;

    public void Construct(
        ILogger logger, GameManager gameManager, LevelManager levelManager, PlayerSpawner playerSpawner, ItemRepository itemRepository,
        AdsManager adsManager, CancellationToken sessionCanceller, IDebugObjectives? objectives = null, IDebugHeists? heists = null)
    {
        _logger = logger;
        _gameManager = gameManager;
        _levelManager = levelManager;
        _playerSpawner = playerSpawner;
        _itemRepository = itemRepository;
        _adsManager = adsManager;
        _sessionCanceller = sessionCanceller;
        _objectives = objectives;
        _heists = heists;
    }

    /// <summary>Forgets all that this device knows, and quits. The next start is that of a new guest.</summary>
    public static void ResetProgress()
    {
        Preferences.DeleteAll();
        Preferences.Set(RegistryConstants.NEW_GUEST, 1);
        Preferences.Save();
        Credentials.Forget();
        Tweens.KillAll();
        App.Quit();
    }

    public void ToggleShortcuts(bool enable) => ShortcutsDisabled = !enable;

    public void LoadLevel(LevelRecord? levelRecord)
    {
        if (levelRecord is null)
        {
            _logger.Error("The level record is null");
            return;
        }
        _levelManager.Load(new LoadLevelRequest(levelRecord), LevelLoadingSettings.None);
        _logger.Info($"Loading level: {levelRecord.Id}");
    }

    /// <summary>Returns false at the first level.</summary>
    public bool LoadPreviousLevel(IReadOnlyList<LevelRecord> levelRecords) =>
        LoadNeighbour(levelRecords, -1, "The first level of the collection has already been loaded");

    /// <summary>Returns false at the last level.</summary>
    public bool LoadNextLevel(IReadOnlyList<LevelRecord> levelRecords) =>
        LoadNeighbour(levelRecords, 1, "The last level of the collection has already been loaded");

    public void RestartLevel() => _levelManager.Restart();

    public bool GetFastForwardState() => Same(Paused ? _gameManager.PreviousTimeScale : Time.Scale, fastForwardSpeed);

    /// <summary>A paused game stays so, and goes on at the new speed.</summary>
    public void ToggleFastForward()
    {
        var speed = GetFastForwardState() ? 1 : fastForwardSpeed;
        if (Paused) _gameManager.PreviousTimeScale = speed;
        else _gameManager.SetTimeScale(speed);
    }

    public void ToggleSlowMotion()
    {
        if (!Paused) _gameManager.SetTimeScale(Same(Time.Scale, slowDownSpeed) ? 1 : slowDownSpeed);
    }

    /// <summary>One hit of the player finishes anybody and anything.</summary>
    public void ToggleOneTapMode()
    {
        if (PlayerPawn?.Entity.Traits is not { } traits) return;
        var enable = !OneTapModeEnabled;
        foreach (var modifiers in (ModifierCollection?[])[traits.Damage?.Modifiers, traits.ResourceDamage?.Modifiers])
        {
            if (enable) modifiers?.Add(ONE_TAP_MODE_STAT_MODIFIER_ID, _oneTapModifier);
            else modifiers?.RemoveAll(ONE_TAP_MODE_STAT_MODIFIER_ID);
        }
    }

    public void KillNearbyEnemies()
    {
        if (PlayerPawn is not { } player) return;
        foreach (var pawn in _levelManager.Active!.Object.Scene!.GetAll<Pawn>())
        {
            var near = Vector3.Distance(pawn.Transform.Position, player.Transform.Position) <= KillRadius;
            if (near && pawn != player && pawn.Object.ActiveInHierarchy && pawn.Alive) pawn.Kill();
        }
    }

    public void CompleteActiveObjective()
    {
        if (_objectives is null) WarnOfMissing("objectives");
        else _objectives.CompleteTracked(_sessionCanceller);
    }

    public void EnableAds() => _adsManager.Enable();

    public void DisableAds() => _adsManager.Disable();

    public void OpenHeistPopup(string heistId, Action? onLoad)
    {
        if (_heists is null) WarnOfMissing("heists");
        else _heists.OpenStartPopup(heistId, onLoad);
    }

    /// <summary>Resources, then currencies.</summary>
    public IEnumerable<IItemEntity> GetInventoryItems() =>
        _itemRepository.GetAll<ResourceItemRecord>().Concat(_itemRepository.GetAll<CurrencyItemRecord>()).OfType<IItemEntity>();

    /// <summary>Does nothing: the terminal that started the game is its console.</summary>
    public void ToggleIngameConsole() { }

    /// <summary>To the console itself, since the game's log drops warnings.</summary>
    internal static void WarnOfMissing(string what) => Log.Warning($"[DebugManager] This game has no {what}");

    private static bool Same(float a, float b) => Math.Abs(a - b) < Math.Max(1e-6f * Math.Max(Math.Abs(a), Math.Abs(b)), 8 * float.Epsilon);

    /// <summary>From a level that isn't in the list the way leads to its first.</summary>
    private bool LoadNeighbour(IReadOnlyList<LevelRecord> levels, int step, string atTheEnd)
    {
        if (_levelManager.Active is not { } active) return false;
        var at = levels.ToList().FindIndex(level => level.Id == active.Entity.Id);
        var wanted = at < 0 ? 0 : at + step;
        var exists = wanted >= 0 && wanted < levels.Count;
        if (exists) LoadLevel(levels[wanted]);
        else _logger.Warning(atTheEnd);
        return exists;
    }
}
