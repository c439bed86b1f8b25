/*
 * Adds BusinessRepository to the game's bindings, at place 55.
 */
using Engine;
using Tarnwick.Businesses;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    partial void BindBusinesses(Places game) => game.At(55).BindAll<BusinessRepository>();
}
