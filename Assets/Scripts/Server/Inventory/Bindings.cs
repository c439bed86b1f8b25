/*
 * Binds the money and item systems at places 12 and 14 of the session, and the watchers they
 * subscribe to at 49 and 50.
 */
using Engine;
using Tarnwick.Server.Inventory;
using Tarnwick.Server.Wallet;

namespace Tarnwick.Core.Installers;

public sealed partial class SystemInstaller
{
    partial void BindInventory(Places session)
    {
        session.At(12).BindAll<EconomySystem>();
        session.At(14).BindAll<InventorySystem>();
        session.At(49).BindAll<InventoryUpdateWatcher>();
        session.At(50).BindAll<WalletUpdateWatcher>();
    }
}
