/*
 * Answers the inventory list request with everything owned, either together with the configuration
 * or together with the changes not yet told.
 */
using GameServer.Core;
using Tarnwick.Server.Inventory.Payloads.Responses;
using Tarnwick.Server.Payloads;
using Tarnwick.Utility.Constants;

namespace GameServer.Features.Inventory;

internal sealed class InventoryFeature(InventoryData data, Items items) : IFeature
{
    public void Register(ProcedureMap procedures) =>
        procedures.List<ListRequest, InventoryRefreshResponse>(ServerRpcConstants.Inventory.LIST, List);

    private InventoryRefreshResponse List(Call call, ListRequest request)
    {
        // A client that runs already must also hear of items that are gone.
        var all = request.IncludeConfig ? [] : items.TellChanges(call);
        foreach (var (key, item) in items.Owned(call)) all[key] = items.Payload(call, key, item.Id);
        // With the configuration, TellChanges did not run and changes may still wait here. The
        // full list has just told the current items, so they need not be told again.
        call.State<InventoryState>().Untold.Clear();
        return new InventoryRefreshResponse { Config = request.IncludeConfig ? data.Config : null, Items = all };
    }
}
