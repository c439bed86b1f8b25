/*
 * Registers the interface's factories, services and scene components in the container, from which
 * classes such as UIManager and UIFactory get their dependencies.
 */
using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Indicators;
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
        Container.Bind<UIFactory>();
        Container.Bind<UIResourceFactory>();
        Container.Bind<UITextPairUtilities>();
        Container.Bind<UIPopupHeaderFactory>();
        Container.Bind<ScreenSpaceIndicatorFactory>();
        Container.Bind<IndicatorObstacles>();
        Container.Bind<LowWindows>();
        Container.BindAll<InfoPopupFactory>();
        Container.BindAll<ProgressBarFactory>();
        // UIManager is a component with required authored references, so it is taken from the
        // scene, where those are filled in.
        Container.BindAll<UIManager>().FromScene();
        Container.Bind<UIResourcePanel>().FromScene();
        Container.BindAll<HubScreenService>();
        Container.Bind<OwnedGear>();
        Container.BindAll<SidePanelService>();
        // Hands over the very instance that is authored on this installer, so the field must be
        // set before the bindings are installed.
        Container.Bind<OverlayBackground>().Given(overlayBackground);
    }
}
