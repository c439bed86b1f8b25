/*
 * Adds a binding for GachaCatalogueHelper to those the base screen installer makes.
 */
using Engine;
using Tarnwick.Rewards;

namespace Tarnwick.UIManagement.Screens.Gacha;

public sealed class GachaScreenInstaller : UIScreenInstaller
{
    public override void InstallBindings()
    {
        base.InstallBindings();
        Container.Bind<GachaCatalogueHelper>();
    }
}
