/*
 * Mirrors the server's map of worn items, which a refresh replaces whole and an equip or a clear
 * edits in place. Each call goes to the server first, inside Guard, and touches the map only after
 * the reply, so a request that throws leaves the map as it was.
 */
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Equipment;

namespace Tarnwick.Server.Equipments;

/// <summary>What the player has on, as the server knows it.</summary>
public sealed class EquipmentSystem(ILogger logger, RpcService rpcService) : IBackendSystem, IRefreshableSystem
{
    private Dictionary<int, string>? _equipment;

    public string Name => "EquipmentSystem";

    /// <summary>Instance ids by slot. Null until the first reply.</summary>
    public IReadOnlyDictionary<int, string>? Equipment => _equipment;

    public Task RefreshAsync(CancellationToken canceller) => this.Guard(logger, Rpc.LIST, async () =>
    {
        // A reply without a map sets the field back to null, the same state as before the first
        // refresh.
        _equipment = (await rpcService.SendRequest<EquipmentResponsePayload>(Rpc.LIST, canceller)).Equipment;
    });

    public Task EquipAsync(EquipmentEquipRequestPayload payload, CancellationToken canceller) => this.Guard(logger, Rpc.EQUIP, async () =>
    {
        await rpcService.SendRequest(Rpc.EQUIP, payload, canceller);
        (_equipment ??= [])[payload.Slot] = payload.InstanceId;
    });

    public Task ClearSlotAsync(EquipmentClearSlotRequestPayload payload, CancellationToken canceller) => this.Guard(logger, Rpc.REMOVE, async () =>
    {
        await rpcService.SendRequest(Rpc.REMOVE, payload, canceller);
        // With no map loaded there is nothing to remove, and a slot that is already empty is
        // ignored.
        _equipment?.Remove(payload.Slot);
    });
}
