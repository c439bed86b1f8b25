using Engine;
using Tarnwick.InputService;
using Tarnwick.Players;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    partial void BindPlayer(Places game) => game.At(159).BindAll<PlayerSpawner>();

    partial void BindInput(Places game)
    {
        game.At(18).BindAll<InputManager>().FromScene();
        game.At(19).BindAll<PlayerInputManager>().FromScene();
    }
}
