/*
 * Binds the map's services in the container, taking the World component from the scene instead of
 * creating one.
 */
using Engine;

namespace Tarnwick.Worlds;

public sealed class WorldInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<World>().FromScene();
        Container.Bind<WorldLocationObjectiveService>();
        Container.BindAll<ClickHandler>();
        Container.BindAll<SelectionHandler>();
        Container.BindAll<WorldObjectiveShowcase>();
    }
}
