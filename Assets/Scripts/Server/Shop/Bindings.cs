/*
 * Implements the installer's BindShop step, which binds ShopSystem at place 26 of the session.
 */
using Engine;
using Tarnwick.Server.Shop;

namespace Tarnwick.Core.Installers;

public sealed partial class SystemInstaller
{
    partial void BindShop(Places session) => session.At(26).BindAll<ShopSystem>();
}
