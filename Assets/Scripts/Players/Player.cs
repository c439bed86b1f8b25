using System;
using Corvane.Tickwell;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Players;

/// <summary>The one who plays: a pawn in the city that shows through houses, and the controls that lead it.</summary>
public sealed class Player : Component
{
    private const string SkinKey = "AssetKey_PawnSkin_Tarnwick";
    private const string StateRequest = nameof(PlayerStateType);
    private const string OfflineRequest = nameof(ISatellite);

    private readonly RequestSet _deactivateRequests = new();
    private readonly RequestSet _disableSilhouetteRequests = new();
    private AssetManager _assetManager = null!;
    private PawnFactory _pawnFactory = null!;
    private ISatellite? _satellite;
    private PlayerStateType _state;

    [Authored(Required = true)] private PawnRecord record = null!;

    public event Action<Pawn>? OnPawnSpawned;

    /// <summary>There from the player's start on; <see cref="PlayerSpawner.Spawned"/> tells.</summary>
    public Pawn Pawn { get; private set; } = null!;

    public PlayerControls Controls { get; private set; } = null!;
    public PlayerBooster Booster { get; private set; } = null!;

    /// <summary>The pawn walks, fights or works on something.</summary>
    public bool Busy => Pawn.Movement.Moving || Pawn.Combat.InCombat || Pawn.Combat.Focus is not null;

    public bool SilhouetteEnabled => _disableSilhouetteRequests.Empty;

    public PlayerStateType State
    {
        get => _state;
        set
        {
            if (_state == value) return;
            _state = value;
            ApplyState();
        }
    }

    private int RenderLayer => SilhouetteEnabled ? _assetManager.Data.SilhouetteLayer : 0;

    public void Construct(AssetManager assetManager, PawnFactory pawnFactory, PlayerControls controls, PlayerBooster booster, ISatellite satellite) =>
        (_assetManager, _pawnFactory, Controls, Booster, _satellite) = (assetManager, pawnFactory, controls, booster, satellite);

    /// <summary>The player is free again once every id that held it has let go.</summary>
    public void Activate(string requestId)
    {
        if (_deactivateRequests.Remove(requestId)) State = PlayerStateType.Dynamic;
    }

    public void Deactivate(string requestId)
    {
        if (_deactivateRequests.Add(requestId)) State = PlayerStateType.Static;
    }

    public void EnableSilhouette(string requestId)
    {
        if (_disableSilhouetteRequests.Remove(requestId)) ApplySilhouette();
    }

    public void DisableSilhouette(string requestId)
    {
        if (_disableSilhouetteRequests.Add(requestId)) ApplySilhouette();
    }

    protected override void Starting()
    {
        if (!_assetManager.Database.TryGet<AssetKey>(SkinKey, out var skin))
            throw new InvalidOperationException($"Failed to get player pawn skin asset key with id: {SkinKey}");
        Pawn = _pawnFactory.Create(new CreatePawnRequest(new PawnId(record.Id), _assetManager.References.PlayerPawn, record, skin, Transform, Transform));
        _satellite!.OnConnected += OnConnected;
        _satellite.OnDisconnected += OnDisconnected;
        if (!_satellite.Connected) OnDisconnected();
        ApplyState();
        ApplySilhouette();
        Pawn.SkinHandler.OnChanged += changed => changed.SetRendererLayer(RenderLayer);
        Pawn.Equipment.OnChanged += OnEquipmentChanged;
        Pawn.OnRespawn += () => Pawn.ActivateSceneObject(Pawn.DeathRequest);
        OnPawnSpawned.TryInvoke(Pawn);
    }

    protected override void Destroying()
    {
        if (_satellite is null) return;
        _satellite.OnConnected -= OnConnected;
        _satellite.OnDisconnected -= OnDisconnected;
    }

    private static void SetLayer(EquipableItem? item, int layer)
    {
        if (item is not Vehicle) item?.SetRendererLayer(layer);
    }

    private void ApplyState()
    {
        if (_state == PlayerStateType.Static)
        {
            Controls.Disable(StateRequest);
            Pawn?.Movement.Disable(StateRequest);
            Pawn?.Combat.Disable(StateRequest);
        }
        else
        {
            Pawn?.Combat.Enable(StateRequest);
            Pawn?.Movement.Enable(StateRequest);
            Controls.Enable(StateRequest);
        }
    }

    private void ApplySilhouette()
    {
        if (Pawn is null) return;
        foreach (var item in Pawn.Equipment.GetAll()) SetLayer(item, RenderLayer);
        Pawn.SkinHandler.Skin?.SetRendererLayer(RenderLayer);
    }

    private void OnEquipmentChanged(PawnEquipmentChangeArgs change)
    {
        SetLayer(change.Equipped, RenderLayer);
        SetLayer(change.Unequipped, 0);
    }

    private void OnConnected() => Pawn.Combat.Enable(OfflineRequest);

    private void OnDisconnected() => Pawn.Combat.Disable(OfflineRequest);
}
