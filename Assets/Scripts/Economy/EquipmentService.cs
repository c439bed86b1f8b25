/*
 * Keeps the pawn's equipment in step with the slots that the server stores. EquipAsync and
 * UnequipAsync wait for the server in Confirm and only then change the pawn, while OnAdded dresses
 * the pawn first and stores the choice afterwards. When a call fails, Confirm starts ResyncAsync,
 * which reads the slots again and corrects the pawn. Initialize hooks up the inventory events
 * behind OnAdded and OnGained, and Dispose unhooks them.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Economy.Items.Consumables;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Pawns.Equipments;
using Tarnwick.Players;
using Tarnwick.Server.Equipments;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Economy;

/// <summary>Equips and unequips the player's items, first on the server and then on his pawn. It also handles items that act on arrival.</summary>
public sealed class EquipmentService(
    EquipmentSystem equipmentSystem, Inventory inventory, PlayerSpawner playerSpawner, LevelManager levelManager, CancellationToken sessionCanceller)
    : IInitialize, IDisposable
{
    public event Action<IEquipmentEntity>? OnEquipped;
    public event Action<IEquipmentEntity>? OnUnequipped;

    /// <summary>
    /// Needs a spawned player, so the event handlers and the resync check Spawned before they come
    /// here.
    /// </summary>
    private PawnEquipmentEntity PlayerEquipment => playerSpawner.Player!.Pawn.Entity.Equipment;

    public void Initialize()
    {
        inventory.Entity.OnAdded += OnAdded;
        inventory.Entity.OnGained += OnGained;
    }

    public void Dispose()
    {
        inventory.Entity.OnAdded -= OnAdded;
        inventory.Entity.OnGained -= OnGained;
    }

    public async Task EquipAsync(IEquipmentEntity entity, CancellationToken canceller)
    {
        // A failure is thrown on from here, so the pawn keeps what it wears until the resync has
        // its answer.
        await Confirm(entity.Slot, Store(entity, canceller));
        PutOn(entity);
    }

    public async Task UnequipAsync(IEquipmentEntity entity, CancellationToken canceller)
    {
        await Confirm(entity.Slot, equipmentSystem.ClearSlotAsync(new EquipmentClearSlotRequestPayload { Slot = (int)entity.Slot }, canceller));
        // The slot may have changed during the wait, so only an item that is still worn is taken
        // off.
        if (PlayerEquipment.Contains(entity)) TakeOff(entity);
    }

    /// <summary>Lists the equipped items as the server last confirmed them.</summary>
    public List<IEquipmentEntity> GetEquippedItems()
    {
        var equipped = new List<IEquipmentEntity>();
        // Empty slots and instances that the inventory doesn't hold are left out. Before the
        // equipment is loaded the list is empty.
        foreach (var instanceId in equipmentSystem.Equipment?.Values ?? [])
            if (instanceId.Length > 0 && inventory.Entity.Items.FirstOrDefault(item => item.Id.InstanceId == instanceId) is IEquipmentEntity entity)
                equipped.Add(entity);
        return equipped;
    }

    private Task Store(IEquipmentEntity entity, CancellationToken canceller) =>
        equipmentSystem.EquipAsync(new EquipmentEquipRequestPayload { Slot = (int)entity.Slot, InstanceId = entity.Id.InstanceId ?? "" }, canceller);

    /// <summary>The server may have acted although the call failed or was cancelled, so the slot is then read again.</summary>
    private async Task Confirm(PawnEquipmentSlot slot, Task call)
    {
        try
        {
            await call;
        }
        catch (Exception) when (!sessionCanceller.IsCancellationRequested)
        {
            // The resync isn't awaited, so the caller learns of the failure at once. When the
            // session is ending, the filter above skips it.
            ResyncAsync(slot).Forget();
            throw;
        }
    }

    private async Task ResyncAsync(PawnEquipmentSlot slot)
    {
        // Runs on the session's token, because the caller's own may be what cancelled the call.
        await Retry.UntilDone(equipmentSystem.RefreshAsync, sessionCanceller);
        // Whoever spawns later gets what the server has confirmed.
        if (!playerSpawner.Spawned) return;
        var confirmed = GetEquippedItems().Find(item => item.Slot == slot);
        PlayerEquipment.TryGet(slot, out var worn);
        // Equal also covers null on both sides, so below, a null confirmed item means that worn is
        // set.
        if (confirmed == worn) return;
        if (confirmed is null) TakeOff(worn!);
        else PutOn(confirmed);
    }

    private void TakeOff(IEquipmentEntity entity)
    {
        PlayerEquipment.Remove(entity);
        OnUnequipped.TryInvoke(entity);
    }

    private void PutOn(IEquipmentEntity entity)
    {
        // The old item has to be read before Replace, or its OnUnequipped could not be raised.
        PlayerEquipment.TryGet(entity.Slot, out var previous);
        PlayerEquipment.Replace(entity.Slot, entity);
        if (previous is not null) OnUnequipped.TryInvoke(previous);
        OnEquipped.TryInvoke(entity);
    }

    private void OnAdded(IItemEntity item)
    {
        if (item is not IEquipmentEntity { AutoEquip: true } equipment || !playerSpawner.Spawned) return;
        PutOn(equipment);
        // Nobody waits for this call. If it fails, the resync puts back what the server has
        // confirmed for the slot.
        Confirm(equipment.Slot, Store(equipment, sessionCanceller)).Forget();
    }

    private void OnGained(IItemEntity item, long amount)
    {
        // What drops in a run was already used when it flew to the player.
        if (item is not IConsumableItemEntity { AutoUse: true } consumable || levelManager.Active?.Entity is ICityLevelEntity) return;
        // A gain of 3 uses the item three times. Spawned is checked before each use, so the loop
        // stops if the player is gone midway.
        for (var i = 0; i < amount && playerSpawner.Spawned; i++) consumable.Use(playerSpawner.Player.Pawn);
    }
}
