using System;
using Engine;
using Tarnwick.Levels;
using Tarnwick.LoadingScreens;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.UIManagement;

/// <summary>Behind the loading screen all screens close; when it lifts, the player finds the one that belongs to the place.</summary>
public sealed class HubScreenService(ScreenManager screenManager, LoadingScreen loadingScreen) : IInitialize, IDisposable
{
    public void Initialize()
    {
        loadingScreen.OnShown += screenManager.CloseAll;
        loadingScreen.OnHide += OpenHub;
    }

    public void Dispose()
    {
        loadingScreen.OnShown -= screenManager.CloseAll;
        loadingScreen.OnHide -= OpenHub;
    }

    private void OpenHub()
    {
        if (!screenManager.TryGet<GameplayScreen>(out var gameplay) || !gameplay.ScreenOpened) screenManager.Open<GameplayScreen>(animate: false);
    }
}
