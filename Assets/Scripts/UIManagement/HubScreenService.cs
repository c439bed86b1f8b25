using System;
using Engine;
using Tarnwick.Cutscenes;
using Tarnwick.LoadingScreens;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Worlds;

namespace Tarnwick.UIManagement;

/// <summary>
/// Behind the loading screen all screens close; when it lifts, the player finds the one that belongs to the place. A way back
/// that leads nowhere else leads there too.
/// </summary>
public sealed class HubScreenService(ScreenManager screenManager, LoadingScreen loadingScreen, CutsceneHandler cutsceneHandler, WorldManager worldManager)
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
        if (worldManager.World.State is WorldState.Closing or WorldState.Closed) Ensure<GameplayScreen>();
        else Ensure<OverviewScreen>();
    }

    private void Ensure<T>() where T : UIScreen
    {
        if (!screenManager.TryGet<T>(out var screen) || !screen.ScreenOpened) screenManager.Open<T>(animate: false);
    }
}
