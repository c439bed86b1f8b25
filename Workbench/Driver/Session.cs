using System;
using System.Linq;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Login;
using Tarnwick.LoadingScreens;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;

namespace Workbench;

/// <summary>Plays the game for tests, the gallery and play-throughs. It is static because the engine is.</summary>
public static partial class Driver
{
    /// <summary>The level runs and no popup has paused it.</summary>
    public static bool Playing => ServicesOf("Game")?.Get<GameManager>().State == GameManager.GameState.Playing;

    /// <summary>Starts server and game, signs in as a new guest and waits until the level shows.</summary>
    /// <param name="savedGame">The name of a saved game, or its lines with ";" or line breaks between them.</param>
    public static void Play(string savedGame = "")
    {
        var server = GameRun.Current.Server;
        if (!server.IsRunning || server.SavedGame != savedGame)
        {
            server.SavedGame = savedGame;
            RestartServer();
        }
        StartGame(server.Address);
        SignIn();
        WaitForStreet();
    }

    /// <summary>Starts only the game, which then goes to its login panel.</summary>
    public static void StartGame(Uri server)
    {
        GameRun.ClaimThread();
        GameStart.Run(server);
        RunUntil(() => ServicesOf("Root") is not null, "the root scene");
    }

    /// <summary>Signs in as a guest, without the login panel. The loading screen may still show afterwards.</summary>
    public static void SignIn()
    {
        var login = Get<LoginService>();
        RunUntil(() => login.State == LoginState.Ready, "the sign-in");
        Wait(login.LogInAsGuestAsync(default));
        RunUntil(IsGameLoaded, "the game to load");
    }

    /// <summary>Waits until the level is loaded and the loading screen has gone.</summary>
    public static void WaitForStreet() => RunUntil(() => IsGameLoaded() && !Get<LoadingScreen>().Object.ActiveSelf, "the street");

    /// <summary>Closes the program and starts it again as the same player, after the given time has passed.</summary>
    public static void RestartGame(TimeSpan away = default)
    {
        RestartProgram(away);
        WaitForStreet();
    }

    /// <summary>Does the same, and returns as soon as the program runs. It goes to the street, or to its login panel.</summary>
    public static void RestartProgram(TimeSpan away = default)
    {
        var run = GameRun.Current;
        App.Quit();
        FinishBackgroundWork();
        run.RestartEngine();
        run.Clock.Advance(away);
        StartGame(run.Server.Address);
    }

    public static void RestartServer()
    {
        var server = GameRun.Current.Server;
        GameRun.ClaimThread();
        Wait(server.Stop());
        Wait(server.Start());
    }

    /// <summary>A service of the game scene or the scenes above it, or else of the level or a screen.</summary>
    public static T Get<T>()
    {
        GameRun.ClaimThread();
        if (ServicesOf("Game") is { } game && game.TryGet<T>(out var service)) return service;
        foreach (var scene in Scenes.All.Reverse())
            if (scene.Container is { } services && services.TryGet<T>(out service)) return service;
        throw new DriverException($"No loaded scene binds {typeof(T).Name}.");
    }

    /// <summary>The container of a scene, or null until that scene has loaded.</summary>
    public static Container? ServicesOf(string scene)
    {
        GameRun.ClaimThread();
        return Scenes.All.FirstOrDefault(found => found.Name == scene && found.Loaded)?.Container;
    }

    /// <summary>Loads and opens a screen without pressing the buttons that lead to it.</summary>
    public static T OpenScreen<T>() where T : UIScreen => (T)OpenScreen(ViewKeys.ScreenId<T>());

    /// <param name="id">"Shop" for the shop screen.</param>
    public static UIScreen OpenScreen(string id)
    {
        var screens = Get<ScreenManager>();
        UIScreen? screen = null;
        screens.Load<UIScreen>(id, loaded => screen = loaded);
        RunUntil(() => screen is not null, $"the screen {id} to load");
        if (screens.Active != screen) screens.Open<UIScreen>(id, animate: true);
        RunUntil(() => screen is { ScreenOpened: true, Toggling: false }, $"the screen {id} to open");
        return screen!;
    }

    /// <summary>Opens a popup over the active screen without pressing the buttons that lead to it.</summary>
    public static T OpenPopup<T>(IPopupContext? context = null) where T : UIPopup => (T)OpenPopup(ViewKeys.PopupId(typeof(T)), context);

    /// <param name="id">"Skip" for the skip popup.</param>
    public static UIPopup OpenPopup(string id, IPopupContext? context = null)
    {
        UIPopup? popup = null;
        Get<ScreenManager>().OpenPopup<UIPopup>(id, new OpenRequest { Context = context, SkipQueue = true, OnOpen = opened => popup = opened });
        RunUntil(() => popup is { Toggling: false }, $"the popup {id} to open");
        return popup!;
    }

    private static bool IsGameLoaded() => ServicesOf("Game")?.Get<GameManager>().State is GameManager.GameState.Playing or GameManager.GameState.Paused;
}
