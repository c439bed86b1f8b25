/*
 * Lets the player put owned items into slots, clear slots and list what is worn. Wear is the one
 * place that fills a slot, and takes the slot from the item's definition, not from the request.
 * EquipmentState holds only instance ids, so List checks them against Items each time.
 */
using System.Linq;
using GameServer.Core;
using Tarnwick.Server.Equipments;
using Tarnwick.Utility.Constants;

namespace GameServer.Features.Inventory;

/// <summary>Which owned item is worn in which slot.</summary>
internal sealed class EquipmentFeature(Items items) : IFeature
{
    public void Register(ProcedureMap procedures)
    {
        procedures.List(ServerRpcConstants.Equipment.LIST, List);
        procedures.Action<EquipmentEquipRequestPayload, EquipmentResponsePayload>(ServerRpcConstants.Equipment.EQUIP, Equip);
        procedures.Action<EquipmentClearSlotRequestPayload, EquipmentResponsePayload>(ServerRpcConstants.Equipment.REMOVE, (call, request) =>
        {
            call.State<EquipmentState>().Slots.Remove(request.Slot);
            return List(call);
        });
    }

    /// <summary>
    /// A slot whose item is no longer owned or known is left out of the reply but stays in the
    /// state.
    /// </summary>
    private EquipmentResponsePayload List(Call call) => new()
    {
        Equipment = call.State<EquipmentState>().Slots.Where(slot => items.Find(call, slot.Value) is { } item && items.Knows(item.Id)).ToDictionary(),
    };

    private EquipmentResponsePayload Equip(Call call, EquipmentEquipRequestPayload request)
    {
        Wear(call, request.InstanceId);
        return List(call);
    }

    public void Wear(Call call, string instanceId)
    {
        var item = items.Find(call, instanceId) ?? throw new Refusal("This item is not owned.");
        if (!items.Definition(item.Id).NumericProperties.TryGetValue("equipment-slot", out var slot)) throw new Refusal($"{item.Id} cannot be worn.");
        // A slot holds one instance, so this replaces what was worn there.
        call.State<EquipmentState>().Slots[(int)slot] = instanceId;
    }
}
