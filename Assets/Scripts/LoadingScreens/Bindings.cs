/*
 * Registers the click debounce service by its interface and the listing factory by its own type.
 */
using Engine;
using Tarnwick.LoadingScreens;
using Tarnwick.UIManagement.DebounceService;

namespace Tarnwick.Core.Installers;

public sealed partial class RootInstaller
{
    partial void BindUI(Places root)
    {
        root.At(12).Bind<IClickDebounceService, ClickDebounceService>();
        root.At(13).Bind<ServerListingFactory>();
    }
}
