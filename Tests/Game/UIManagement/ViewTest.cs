using Tarnwick.LoadingScreens;
using Tarnwick.UIManagement;

namespace Tarnwick.Tests.UIManagement;

/// <summary>Short names for tests of the loading screen and the screen manager.</summary>
public abstract class ViewTest() : PlayTest(start: false)
{
    protected static LoadingScreen Cover => Get<LoadingScreen>();

    protected static ScreenManager Screens => Get<ScreenManager>();

    protected static T Root<T>() => Get<T>();

    protected static T Game<T>() => Get<T>();

    protected static void EnterGame() => Play();
}
