/*
 * Registers the showcase classes with the container, taking the camera, the flasher, ItemShowcase
 * and BusinessShowcase from the scene, which must therefore hold them.
 */
using Engine;
using Tarnwick.Businesses;
using Tarnwick.CameraService;

namespace Tarnwick.Utility.Showcases;

public sealed class ShowcaseInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindAll<Showcase>();
        Container.Bind<ShowcaseObjectToggler>();
        Container.Bind<ShowcaseCamera>().FromScene();
        Container.Bind<ShowcaseFlasher>().FromScene();
        Container.Bind<ItemShowcase>().FromScene();
        Container.Bind<BusinessShowcase>().FromScene();
    }
}
