using Engine;
using Tarnwick.UIManagement;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    partial void BindUI(Places game)
    {
        game.At(5).BindAll<ScreenManager>();
        game.At(135).BindAll<ScreenLoadingService>();
    }
}
