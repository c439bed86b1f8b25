/*
 * Binds StorePurchasingSystem into the session and supplies a TestStore, which charges nothing.
 */
using Engine;
using Tarnwick.Server.Purchases;
using Tarnwick.Server.Purchases.Store;

namespace Tarnwick.Core.Installers;

public sealed partial class SystemInstaller
{
    partial void BindPurchases(Places session) => session.At(18).BindAll<StorePurchasingSystem>().With(new TestStore());
}
