/*
 * Binds the scene's CameraManager at place 16 of the game.
 */
using Engine;
using Tarnwick.CameraService;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    partial void BindCamera(Places game) => game.At(16).BindAll<CameraManager>().FromScene();
}
