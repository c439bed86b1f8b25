/*
 * Binds the authored gameplay screen into the container, after the base installer has made its own
 * bindings.
 */
using Engine;

namespace Tarnwick.UIManagement.Screens;

public sealed class GameplayScreenInstaller : UIScreenInstaller
{
    [Authored(Required = true)] private GameplayScreen gameplayScreen = null!;

    public override void InstallBindings()
    {
        base.InstallBindings();
        Container.Bind<GameplayScreen>().Given(gameplayScreen);
    }
}
