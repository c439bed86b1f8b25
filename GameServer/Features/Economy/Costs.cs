using GameServer.Core;
using GameServer.Features.Inventory;
using Tarnwick.Server.Payloads;

namespace GameServer.Features.Economy;

/// <summary>Takes what something costs.</summary>
internal sealed class Costs(Wallet wallet, Items items) : IService
{
    /// <summary>Takes everything, or refuses and takes nothing: the call is undone as a whole.</summary>
    public void Pay(Call call, ResourcesPayload cost, long times = 1)
    {
        foreach (var (id, amount) in cost.Currencies ?? []) wallet.Take(call, id, checked(amount * times));
        foreach (var (id, amount) in cost.Items ?? []) items.Take(call, id, checked(amount * times));
    }
}
