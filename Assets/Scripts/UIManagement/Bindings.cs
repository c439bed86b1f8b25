/*
 * Binds the screen manager, the expression popup factory and the screen loading service at
 * numbered places of the game installer.
 */
using Engine;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.ExpressionPopups;

namespace Tarnwick.Core.Installers;

public sealed partial class GameInstaller
{
    partial void BindUI(Places game)
    {
        game.At(5).Bind<ScreenManager>();
        game.At(36).Bind<ExpressionPopupFactory>();
        game.At(135).BindAll<ScreenLoadingService>();
    }
}
