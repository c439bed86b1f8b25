/*
 * Binds the economy, inventory, energies and tutorials systems into the session, each under its
 * own number passed to At.
 */
using Engine;
using Tarnwick.Server.Backend;

namespace Tarnwick.Core.Installers;

public sealed partial class SystemInstaller
{
    partial void BindBackend(Places session)
    {
        session.At(11).BindAll<BackendEconomySystem>();
        session.At(13).BindAll<BackendInventorySystem>();
        session.At(16).BindAll<BackendEnergiesSystem>();
        session.At(38).BindAll<BackendTutorialsSystem>();
    }
}
