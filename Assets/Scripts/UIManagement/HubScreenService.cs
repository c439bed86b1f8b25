using System;
using Engine;
using Tarnwick.Cutscenes;
using Tarnwick.LoadingScreens;
using Tarnwick.Players;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.UIManagement;

/// <summary>
/// Behind the loading screen all screens close; when it lifts, the player finds the one that belongs to the place. A way back
/// that leads nowhere else leads there too.
/// </summary>
public sealed class HubScreenService(ScreenManager screenManager, LoadingScreen loadingScreen, CutsceneHandler cutsceneHandler, PlayerPlaceService place)
    : IInitialize, IDisposable
{
    public static bool IsHub(UIScreen screen) => screen is GameplayScreen or OverviewScreen;

    public void Initialize()
    {
        loadingScreen.OnShown += screenManager.CloseAll;
        loadingScreen.OnHide += OpenHub;
        screenManager.OnNoPrevious += OpenHub;
    }

    public void Dispose()
    {
        loadingScreen.OnShown -= screenManager.CloseAll;
        loadingScreen.OnHide -= OpenHub;
        screenManager.OnNoPrevious -= OpenHub;
    }

    private void OpenHub()
    {
        if (cutsceneHandler.Playing) return;
        if (place.Destination is PlayerPlace.Map) Ensure<OverviewScreen>();
        else Ensure<GameplayScreen>();
    }

    private void Ensure<T>() where T : UIScreen
    {
        if (!screenManager.TryGet<T>(out var screen) || !screen.ScreenOpened) screenManager.Open<T>(animate: false);
    }
}
