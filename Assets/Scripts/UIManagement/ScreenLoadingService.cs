using System;
using Engine;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;

namespace Tarnwick.UIManagement;

/// <summary>
/// Loads the screens that have to open without a wait: most at the start, that of vehicles once the player has one. The
/// gameplay screen is the <see cref="UIManager"/>'s affair.
/// </summary>
public sealed class ScreenLoadingService(ScreenManager screenManager, PlayerSpawner playerSpawner) : IInitialize, IDisposable
{
    private static readonly string[] Preloaded = ["Empty", "Settings", "Inventory", "Boost", "Shop", "Overview", "Raid", "BattlePass"];
    private PawnEquipmentEntity? _equipment;

    public void Initialize()
    {
        foreach (var id in Preloaded) screenManager.Load<UIScreen>(id);
        if (playerSpawner.Spawned) OnPlayerSpawned(playerSpawner.Player);
        playerSpawner.OnSpawned += OnPlayerSpawned;
    }

    public void Dispose()
    {
        playerSpawner.OnSpawned -= OnPlayerSpawned;
        _equipment?.OnChanged -= OnPlayerEquipmentChanged;
    }

    private void OnPlayerSpawned(Player player)
    {
        if (_equipment is null) WarmUp();
        _equipment?.OnChanged -= OnPlayerEquipmentChanged;
        _equipment = player.Pawn.Entity.Equipment;
        _equipment.OnChanged += OnPlayerEquipmentChanged;
        OnPlayerEquipmentChanged(default);
    }

    private void WarmUp()
    {
        foreach (var id in Preloaded) screenManager.Load<UIScreen>(id, screen => screen.WarmUp());
    }

    private void OnPlayerEquipmentChanged(PawnEquipmentEntityChangeArgs change)
    {
        if (_equipment!.TryGet(PawnEquipmentSlot.Vehicle, out _)) screenManager.Load<UIScreen>("CarUpgrade");
    }
}
