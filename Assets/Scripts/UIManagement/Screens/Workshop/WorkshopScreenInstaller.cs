/*
 * Adds WorkshopScreen, taken from the root, to the bindings of the base installer.
 */
using Engine;

namespace Tarnwick.UIManagement.Screens.Workshop;

public sealed class WorkshopScreenInstaller : UIScreenInstaller
{
    public override void InstallBindings()
    {
        base.InstallBindings();
        Container.Bind<WorkshopScreen>().FromRoot();
    }
}
