using System;
using System.Linq;
using Engine;
using Tarnwick.Players;
using Tarnwick.Tutorial;
using static Workbench.Driver;

namespace Workbench;

/// <summary>Leads back to the street from anywhere, by the buttons that every player would look for.</summary>
public static class WayHome
{
    private const int Patience = 300;

    /// <summary>The button that ends a run takes no press in its first moment. Whoever presses on sooner only closes it again.</summary>
    private const float SecondsBetweenPresses = 1.2f;

    private static readonly string[] WaysOut =
    [
        "Interstitial/Collect", "AcceptForm/Later", "CloseForm/Keep", "Confirmation/*/Cancel",
        "CityLevelEnded/*/Claim", "CityLevelEnded/*/Back", "CityLevelFinish/*/Finish", "Run/Leave",
        "*/Close", "*/Continue", "*/Claim", "*/Back", "*/Skip", "Login/Play", "OverviewScreen/Map",
    ];

    /// <summary>The player can walk, and nothing is open or on its way.</summary>
    public static bool IsHome => ServicesOf("Game") is not null && Get<PlayerPlaceService>().FreeInStreet && Playing && PlayerPawn.Alive;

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
