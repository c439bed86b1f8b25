using GameServer.Core;
using GameServer.Features.Store;
using Tarnwick.Server.Backend;

namespace GameServer.Features.Workshop;

/// <summary>The offers that add a slot to the workshop. They are bought in order.</summary>
internal sealed class WorkshopSlotOffers(WorkshopData data) : IPurchaseRule
{
    public void Check(Call call, StoreItem item)
    {
        var index = data.Server.SlotOffers.IndexOf(item.Id);
        if (index >= 0 && index != call.State<WorkshopState>().BoughtSlots) throw new Refusal("This is not the workshop's next slot.");
    }

    public void Bought(Call call, StoreItem item)
    {
        if (data.Server.SlotOffers.Contains(item.Id)) call.State<WorkshopState>().BoughtSlots++;
    }
}
