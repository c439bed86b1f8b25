/*
 * Registers two bindings in the container: Vehicle is taken from the root, Interaction from the
 * scene.
 */
using Engine;
using Tarnwick.Interactions;

namespace Tarnwick.Economy.Items.Vehicles;

public sealed class VehicleInstaller : ObjectInstaller
{
    public override void InstallBindings()
    {
        Container.Bind<Vehicle>().FromRoot();
        Container.Bind<Interaction>().FromScene();
    }
}
