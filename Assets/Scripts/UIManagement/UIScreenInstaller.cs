using Engine;
using Tarnwick.UIManagement.Popups;

namespace Tarnwick.UIManagement;

/// <summary>Every screen's scene has this installer on the screen's root object. Derived installers call the base method first.</summary>
public class UIScreenInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<UIScreen>().FromRoot();
        Container.BindAll<PopupsManager>();
        Container.Bind<UIPopupFactory>();
    }
}
