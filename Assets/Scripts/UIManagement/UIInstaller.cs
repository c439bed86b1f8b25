using Engine;
using Tarnwick.UIManagement.InfoPopups;

namespace Tarnwick.UIManagement;

/// <summary>Binds what stands on the game scene's own canvas.</summary>
public sealed class UIInstaller : Installer
{
    [Authored(Required = true)] private OverlayBackground overlayBackground = null!;

    public override void InstallBindings()
    {
        Container.Bind<LoadedUIScreenFactory>();
        Container.Bind<UIManagerFactory>();
        Container.BindAll<InfoPopupFactory>();
        Container.BindAll<UIManager>().FromScene();
        Container.Bind<UIResourcePanel>().FromScene();
        Container.BindAll<HubScreenService>();
        Container.BindAll<SidePanelService>();
        Container.Bind<OverlayBackground>().Given(overlayBackground);
    }
}
