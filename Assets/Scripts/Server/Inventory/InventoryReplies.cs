using System;
using System.Collections.Generic;
using Tarnwick.Server.Payloads;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Inventory;

public static class InventoryReplies
{
    /// <summary>Passes on the item counts and balances that a reply carries. A system calls it with its own two events.</summary>
    public static void Announce(
        this IInventoryResponse reply, Action<IReadOnlyDictionary<string, InventoryItemPayload>>? onItems, Action<IReadOnlyDictionary<string, long>>? onWallet)
    {
        if (reply.Items is { } items) onItems.TryInvoke(items);
        if (reply.Wallet is { } wallet) onWallet.TryInvoke(wallet);
    }
}
