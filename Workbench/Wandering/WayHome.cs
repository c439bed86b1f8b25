using System;
using System.Linq;
using Engine;
using Tarnwick.Cutscenes;
using Tarnwick.Levels;
using Tarnwick.LoadingScreens;
using Tarnwick.Tutorial;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Worlds;
using static Workbench.Driver;

namespace Workbench;

/// <summary>Leads back to the street from anywhere, by the buttons that every player would look for.</summary>
internal static class WayHome
{
    private const int Patience = 300;
    private const float SecondsBetweenPresses = 0.5f;

    private static readonly string[] WaysOut =
    [
        "CityLevelEnded/*/Claim", "CityLevelEnded/*/Back", "CityLevelFinish/*/Finish", "Run/Leave",
        "*/Continue", "*/Claim", "*/Close", "*/Back", "*/Skip", "Login/Play", "OverviewScreen/Map", "Town/Gear",
    ];

    /// <summary>The player can walk, and nothing is open or on its way.</summary>
    public static bool IsHome =>
        ServicesOf("Game") is not null && Get<ScreenManager>().Active is GameplayScreen { Popups.Empty: true }
        && Get<LevelManager>() is { Loaded: true, Active.Entity: not ICityLevelEntity } && Get<WorldManager>().World.State is WorldState.Closed
        && !Get<WorldManager>().Toggling && !Get<TutorialUIHandler>().Talking && !Get<CutsceneHandler>().Playing && !Get<LoadingScreen>().Visible
        && Playing && PlayerPawn.Alive;

    /// <summary>Returns null when he is there, and otherwise what keeps him.</summary>
    public static string? Take(Action check)
    {
        for (var pressed = 0; pressed < Patience; pressed++)
        {
            if (IsHome) return null;
            if (ServicesOf("Game") is not null && Get<TutorialUIHandler>().Talking) Click(Window.Size / 2);
            else _ = WaysOut.Any(TryPress);
            Seconds(SecondsBetweenPresses);
            check();
        }
        return "There is no way back to the street.";
    }
}
