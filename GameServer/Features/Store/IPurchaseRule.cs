using GameServer.Core;
using Tarnwick.Server.Backend;

namespace GameServer.Features.Store;

/// <summary>Implement this to take part in purchases, for example with limits, chains, stock or side effects.</summary>
internal interface IPurchaseRule : IService
{
    /// <summary>Throws a <see cref="Refusal"/> when the item is not for sale to this player now.</summary>
    void Check(Call call, StoreItem item);

    /// <summary>Records a purchase. The change is rolled back if the call fails later.</summary>
    void Bought(Call call, StoreItem item);
}
