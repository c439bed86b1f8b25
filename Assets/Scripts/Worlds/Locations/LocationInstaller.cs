/*
 * Binds the marker and its panel, so the container can supply both.
 */
using Engine;

namespace Tarnwick.Worlds.Locations;

public sealed class LocationInstaller : ObjectInstaller
{
    public override void InstallBindings()
    {
        Container.Bind<Location>().FromScene();
        Container.Bind<LocationUI>().FromScene();
    }
}
