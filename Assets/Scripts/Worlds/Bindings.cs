/*
 * Adds WorldManager to the game's bindings, at place 21.
 */
using Engine;
using Tarnwick.Worlds;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    partial void BindWorlds(Places game) => game.At(21).Bind<WorldManager>();
}
