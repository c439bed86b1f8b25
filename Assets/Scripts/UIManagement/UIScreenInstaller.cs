using Engine;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.UIManagement;

/// <summary>Every screen's scene has one, on the root object with the screen. Derived installers call the base first.</summary>
public class UIScreenInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<UIScreen>().FromRoot();
        Container.BindAll<PopupsManager>();
        Container.Bind<UIPopupFactory>();
    }
}
