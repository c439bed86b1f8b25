using System;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.CameraService;
using Tarnwick.Core;
using Tarnwick.Core.Loading;
using Tarnwick.Core.Scenes;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Levels;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Components;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Worlds;

/// <summary>Switches between the active level and the map, behind the cover of clouds. The map's scene is loaded once and then only shown and hidden.</summary>
public sealed partial class WorldManager : Component, IGameGate
{
    private const string RequestId = nameof(WorldManager);

    private ILogger _logger = null!;
    private AssetManager _assetManager = null!;
    private CameraManager _cameraManager = null!;
    private LevelManager _levelManager = null!;
    private PlayerSpawner _playerSpawner = null!;
    private PlayerPlaceService _playerPlace = null!;
    private SceneManager _sceneManager = null!;
    private UIManager _uiManager = null!;
    private WorldService _worldService = null!;
    private SessionSteps _sessionSteps = null!;
    private CityTransition? _cover;
    private CancellationTokenSource? _toggle;

    public event Action? OnStartOpen;

    /// <summary>The map's scene is shown, but still covered.</summary>
    public event Action? OnOpenComplete;

    public event Action? OnStartClose;

    /// <summary>Null until the map's scene has loaded. The first level waits for that.</summary>
    public World World { get; private set; } = null!;

    public bool Toggling => _toggle is not null;

    bool IGameGate.Open => World is not null;

    private AssetReference WorldScene => _assetManager.Content.WorldScene;

    private Player Player => _playerSpawner.Player!;

    public void Construct(
        ILogger logger, AssetManager assetManager, CameraManager cameraManager, LevelManager levelManager, PlayerSpawner playerSpawner,
        SceneManager sceneManager, UIManager uiManager, WorldService worldService, SessionSteps sessionSteps, PlayerPlaceService playerPlace)
    {
        (_logger, _assetManager, _cameraManager, _levelManager, _playerSpawner) = (logger, assetManager, cameraManager, levelManager, playerSpawner);
        (_sceneManager, _uiManager, _worldService, _sessionSteps, _playerPlace) = (sceneManager, uiManager, worldService, sessionSteps, playerPlace);
    }

    /// <summary>Never throws: after a failure the level is back, and the request is told.</summary>
    public Task OpenAsync(WorldManagerOpenRequest request, CancellationToken canceller) =>
        ToggleAsync("open", token => ShowMapAsync(request, token), request.OnFailure, canceller);

    /// <summary>Never throws. Without <paramref name="initialCamera"/> the view returns to the camera that was live before the map.</summary>
    public Task CloseAsync(CancellationToken canceller, VirtualCamera? initialCamera = null)
    {
        if (initialCamera.IsAlive()) (_levelCamera, _levelFov) = (initialCamera, _levelFov ?? initialCamera.FieldOfView);
        return ToggleAsync("close", ShowLevelAsync, onFailure: null, canceller);
    }

    /// <summary>Gives the level and the player back at once, and ends a switch that is under way.</summary>
    public void CloseImmediately()
    {
        if (Toggling) _cover?.CloseImmediately();
        CancelToggle();
        if (World.State is WorldState.Opening or WorldState.Opened) World.Close();
        if (_sceneManager.Enabled(WorldScene)) _sceneManager.Disable(WorldScene);
        if (_levelManager is { Loaded: true, Active: { } level }) ShowScene(level);
        ResetLevelCamera();
        if (_cameraManager.VirtualCamera == World.VirtualCamera) _cameraManager.VirtualCamera = _cameraManager.FreeLookCamera;
        ReleasePlayerAndNpcs();
        // Otherwise a run that starts from the map has taken the player over already.
        if (_playerPlace.Destination is PlayerPlace.Map)
        {
            if (_levelManager is { Loaded: true, Active: { } below }) _playerPlace.Arrive(LevelManager.PlaceOf(below));
            else _playerPlace.Leave(PlayerPlace.Street);
        }
        if (World.State != WorldState.Closed) World.Closed();
    }

    protected override void Starting() => _sessionSteps.Run("The city map could not be loaded", LoadWorldAsync).Forget();

    private async Task LoadWorldAsync(CancellationToken canceller)
    {
        await _sceneManager.Load(new SceneLoadRequest { AssetReference = WorldScene }, canceller);
        _sceneManager.Disable(WorldScene);
        World = _sceneManager.Get(WorldScene).GetComponentFromRoot<World>() ?? throw new ContentException($"{WorldScene.Id} needs a World on a root");
    }

    private async Task ToggleAsync(string verb, Func<CancellationToken, Task> sequence, Action? onFailure, CancellationToken canceller)
    {
        CancelToggle();
        using var toggle = _toggle = CancellationTokenSource.CreateLinkedTokenSource(canceller, Lifetime);
        try
        {
            await sequence(toggle.Token);
        }
        catch (Exception failure)
        {
            // Whoever has replaced this sequence owns the scenes and cameras now, and a session that ends needs neither.
            if (_toggle != toggle || toggle.IsCancellationRequested) return;
            HandleToggleFailure();
            onFailure.TryInvoke();
            _logger.Error($"[{nameof(WorldManager)}] Failed to {verb}:\n{failure}");
        }
        finally
        {
            if (_toggle == toggle) _toggle = null;
        }
    }

    private void CancelToggle()
    {
        var running = _toggle;
        _toggle = null;
        running?.Cancel();
    }

    // A wait may have ended just before the sequence was cancelled, so each step that changes the scenes checks the token first.
    private async Task ShowMapAsync(WorldManagerOpenRequest request, CancellationToken token)
    {
        _playerPlace.Leave(PlayerPlace.Map);
        OnStartOpen.TryInvoke();
        Player.Deactivate(RequestId);
        _levelManager.Active?.DisableNpcs(RequestId);
        RememberLevelCamera();
        var cover = await LoadCityTransition(token);
        await Task.WhenAll(ExitLevelTransition(token), cover.OpenAsync(token));

        token.ThrowIfCancellationRequested();
        Player.Pawn.DeactivateSceneObject(RequestId);
        ShowVan(false);
        request.OnHidden.TryInvoke();
        if (_levelManager.Active?.Entity.SceneAssetReference is { } scene && _sceneManager.Enabled(scene)) _sceneManager.Disable(scene);
        if (request.Refresh) await _worldService.RefreshAsync(includeConfig: false, resetRiotStartedAt: true, token);

        token.ThrowIfCancellationRequested();
        _sceneManager.Enable(WorldScene);
        World.Open();
        OnOpenComplete.TryInvoke();
        _cameraManager.VirtualCamera = World.VirtualCamera;
        if (World.ActiveCity.ClaimableDistrict is not null)
        {
            World.VirtualCameraOffset.Offset = Vector3.Zero;
            _playerPlace.Arrive(PlayerPlace.Map);
            World.Opened();
            await cover.CloseAsync(token);
            return;
        }
        if (World.IntroAvailable) World.IntroCutscene!.Play();
        await Task.WhenAll(EnterWorldTransition(token), cover.CloseAsync(token));
        token.ThrowIfCancellationRequested();
        _playerPlace.Arrive(PlayerPlace.Map);
        World.Opened();
    }

    private async Task ShowLevelAsync(CancellationToken token)
    {
        _playerPlace.Leave(PlayerPlace.Drone);
        OnStartClose.TryInvoke();
        World.Close();
        await MoveCameraAsync(World.ActiveCity.HomePosition + World.CameraOffset, cameraResetDuration, token);
        var cover = await LoadCityTransition(token);
        await Task.WhenAll(cover.OpenAsync(token), ExitWorldTransition(token));

        token.ThrowIfCancellationRequested();
        _sceneManager.Disable(WorldScene);
        ShowScene(_levelManager.Active ?? throw new InvalidOperationException("There is no level to return to."));
        if (_levelCamera.IsAlive())
        {
            // A run that started from the map has reset the camera.
            _levelCamera.Get<CameraOffset>()?.Offset = LevelLeft;
            _levelCamera.FieldOfView = World.VirtualCamera.FieldOfView;
            _cameraManager.VirtualCamera = _levelCamera;
        }
        await cover.CloseAsync(token);

        token.ThrowIfCancellationRequested();
        ReleasePlayerAndNpcs();
        World.Closed();
        await EnterLevelTransition(token);
    }

    private async Task<CityTransition> LoadCityTransition(CancellationToken token)
    {
        _cover ??= await _uiManager.UIManagerComponentLoader.LoadAsync<CityTransition>(token);
        token.ThrowIfCancellationRequested();
        return _cover;
    }

    private void HandleToggleFailure()
    {
        if (_levelCamera.IsAlive()) _cameraManager.VirtualCamera = _levelCamera;
        CloseImmediately();
    }

    private void ShowScene(Level level)
    {
        if (!_sceneManager.Enabled(level.Entity.SceneAssetReference)) _sceneManager.Enable(level.Entity.SceneAssetReference);
    }

    // It belongs to the player and not to the level's scene, so its sign would hang over the map.
    private void ShowVan(bool shown)
    {
        if (Player.Pawn.Equipment.TryGet<Vehicle>(PawnEquipmentSlot.Vehicle, out var van)) van.Object.SetActive(shown);
    }

    private void ReleasePlayerAndNpcs()
    {
        Player.Activate(RequestId);
        Player.Pawn.ActivateSceneObject(RequestId);
        ShowVan(true);
        _levelManager.Active?.EnableNpcs(RequestId);
    }
}
