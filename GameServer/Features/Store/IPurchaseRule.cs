using GameServer.Core;
using Tarnwick.Server.Backend;

namespace GameServer.Features.Store;

/// <summary>What a feature has to say about purchases: limits, chains, stock, and what else a purchase brings.</summary>
interface IPurchaseRule : IService
{
    /// <summary>Throws a <see cref="Refusal"/> when the item is not for sale to this player now.</summary>
    void Check(Call call, StoreItem item);

    /// <summary>Takes note of a purchase. It is undone with the whole call.</summary>
    void Bought(Call call, StoreItem item);
}
