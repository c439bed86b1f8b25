/*
 * Adds the energy repository, and the manager that takes its entities from it, to the game's
 * bindings.
 */
using Engine;
using Tarnwick.Server.Energies;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    partial void BindEnergies(Places game)
    {
        game.At(24).BindAll<EnergyManager>();
        game.At(82).BindAll<EnergyRepository>();
    }
}
