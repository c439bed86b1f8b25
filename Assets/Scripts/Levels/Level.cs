using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Ads;
using Tarnwick.Cutscenes;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Features;
using Tarnwick.Npcs;
using Tarnwick.Players;
using Tarnwick.Server.ObjectStates;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;
using Tarnwick.Utility;

namespace Tarnwick.Levels;

/// <summary>The scene side of a level: where the player and the car come in, and whether its people move.</summary>
public sealed class Level : Component
{
    private const string ToolBoosterFeature = "tool-booster";

    private readonly RequestSet _npcDisableRequests = new();
    private ObjectStateSystem _objectStates = null!;
    private AdsManager _adsManager = null!;
    private ScreenManager _screenManager = null!;
    private PlayerSpawner _playerSpawner = null!;
    private FeatureService _featureService = null!;
    private PlayerPlaceService _place = null!;

    /// <summary>The first one is where a new player comes in.</summary>
    [Authored(Required = true)] private IReadOnlyList<Transform> playerSpawnPoints = [];

    [Authored] public Transform? DefaultVehicleSpawnPoint { get; private set; }

    /// <summary>For vehicles that don't fit the usual place.</summary>
    [Authored] public IReadOnlyList<VehicleSpawnPoint> VehicleSpawnPoints { get; private set; } = [];

    public ILevelEntity Entity { get; private set; } = null!;
    public LevelObjects Objects { get; private set; } = null!;
    public CutsceneHandler CutsceneHandler { get; private set; } = null!;

    public string Id => Object.Scene!.Name;

    /// <summary>Off while something else has the player's whole attention.</summary>
    public bool NpcsEnabled => _npcDisableRequests.Empty;

    private string SpawnPointKey => Id + "_SpawnPoint";

    public void Construct(
        ILevelEntity entity, LevelObjects objects, CutsceneHandler cutsceneHandler, ObjectStateSystem objectStates,
        AdsManager adsManager, ScreenManager screenManager, PlayerSpawner playerSpawner, FeatureService featureService,
        PlayerPlaceService place)
    {
        (Entity, Objects, CutsceneHandler, _objectStates) = (entity, objects, cutsceneHandler, objectStates);
        (_adsManager, _screenManager, _playerSpawner, _featureService, _place) = (adsManager, screenManager, playerSpawner, featureService, place);
    }

    public void DisableNpcs(string requestId)
    {
        if (_npcDisableRequests.Add(requestId)) SetNpcs(NpcStateType.Static);
    }

    /// <summary>They move again once every id that stopped them has let them go.</summary>
    public void EnableNpcs(string requestId)
    {
        if (_npcDisableRequests.Remove(requestId)) SetNpcs(NpcStateType.Dynamic);
    }

    /// <summary>Where the player comes in from now on, in later sessions too.</summary>
    [Callable]
    public void SetPlayerSpawnPoint(int index) => _objectStates.Update(SpawnPointKey, index);

    public Transform GetPlayerSpawnPoint()
    {
        if (playerSpawnPoints.Count == 0) return Transform;
        _objectStates.TryGet(SpawnPointKey, out var index);
        return playerSpawnPoints[Math.Clamp(index, 0, playerSpawnPoints.Count - 1)];
    }

    public Transform GetVehicleSpawnPoint(string vehicleId)
    {
        var own = VehicleSpawnPoints.FirstOrDefault(point => point.VehicleRecord.Id == vehicleId)?.SpawnPoint;
        return own.IsAlive() ? own : DefaultVehicleSpawnPoint.IsAlive() ? DefaultVehicleSpawnPoint : Transform;
    }

    [Callable]
    public void EnableAds() => _adsManager.Unlock().Forget();

    [Callable]
    public void ShowRateUs() => _adsManager.ShowRateUs();

    /// <summary>The first time, it comes with a boost for free.</summary>
    [Callable]
    public void EnableToolBoosterButton()
    {
        if (!_playerSpawner.Spawned || _featureService.Unlocked(ToolBoosterFeature)) return;
        _featureService.UnlockAsync(ToolBoosterFeature, CancellationToken.None).Forget();
        if (PlexoraConfig.remoteConfig.toolBooster.enabled && !_playerSpawner.Player.Booster.Permanent) GiveFreeBoost().Forget();
    }

    private async Task GiveFreeBoost()
    {
        await _place.WaitForStreet(Lifetime);
        _screenManager.OpenPopup<FreeBoosterPopup>(default);
    }

    /// <summary>Skips NPCs that have never moved.</summary>
    private void SetNpcs(NpcStateType state)
    {
        foreach (var npc in Objects.NpcSpawners.SelectMany(spawner => spawner.Npcs))
            if (npc.IsAlive() && npc is { InitialState: NpcStateType.Dynamic, PawnSpawned: true }) npc.State = state;
    }
}
