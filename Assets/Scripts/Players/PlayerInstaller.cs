using Engine;

namespace Tarnwick.Players;

/// <summary>Binds the parts of the player for each other.</summary>
public sealed class PlayerInstaller : ObjectInstaller
{
    public override void InstallBindings()
    {
        Container.Bind<Player>().FromRoot();
        Container.Bind<PlayerInput>().FromRoot();
        Container.Bind<PlayerControls>().FromRoot();
        Container.Bind<PlayerMovementControls>().FromRoot();
        Container.Bind<PlayerBooster>().FromRoot();
    }
}
