/*
 * Supplies the partial method through which the installer binds CutsceneHandler.
 */
using Engine;
using Tarnwick.Cutscenes;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    partial void BindCutscenes(Places game) => game.At(126).Bind<CutsceneHandler>();
}
