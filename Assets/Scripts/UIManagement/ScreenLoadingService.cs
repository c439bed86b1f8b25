using Engine;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.UIManagement;

/// <summary>Loads the screens that have to open without a wait. The gameplay screen is the <see cref="UIManager"/>'s affair.</summary>
public sealed class ScreenLoadingService(ScreenManager screenManager) : IInitialize
{
    public void Initialize() => screenManager.Load<EmptyScreen>();
}
