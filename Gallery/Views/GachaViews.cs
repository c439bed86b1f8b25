/*
 * Shows the gacha screen, its draw at chosen moments, the reward and catalogue popups, and two
 * traders in the town. The screen views begin with Enter, which waits until the transition has
 * ended. Order then presses the bulk draw and lets some seconds pass, and Skip cuts the draw short
 * to reach the reward.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.Gacha;
using Tarnwick.Levels;

namespace Gallery.Views;

public sealed class GachaViews : ILiveViews
{
    private const string WithTickets = "everything open; have cur-ticket 20; pity gacha-street epic 6";

    public IEnumerable<LiveView> Views =>
    [
        new("GachaScreen", Enter, WithTickets),
        new("GachaScreen.shake", () => Order(seconds: 2.4f), WithTickets),
        new("GachaScreen.reveal", () => Order(seconds: 3.8f), WithTickets),
        new("GachaClaimRewardPopup", Skip, WithTickets),
        new("GachaCatalogueInfoPopup", OpenInfo),
        new("GachaCatalogueInfoPopup.stars", () =>
        {
            OpenInfo();
            Press("Epic/Header/StarButton");
        }),
        new("OwlHut", () => Place("Templates/Gacha/OwlHut")),
        new("DrawStand", () => Place("Templates/Gacha/DrawStand")),
    ];

    private static void Enter()
    {
        var transition = Get<GachaTransitionManager>();
        transition.Open(GachaTransitionReturnType.Gameplay);
        RunUntil(() => !transition.Toggling);
    }

    private static void Order(float seconds)
    {
        Enter();
        Press("gacha-street/*/Bulk");
        // Decides which moment of the draw the picture catches: 2.4 for the shake, 3.8 for the
        // reveal, and 0 when Skip presses on at once.
        Seconds(seconds);
    }

    private static void Skip()
    {
        Order(seconds: 0);
        Press("Gacha/Skip");
        WaitFor("GachaClaimReward/*/Claim");
    }

    private static void OpenInfo()
    {
        Enter();
        Press("gacha-street/Info");
    }

    /// <summary>No level has a trader yet, so one is put on the crossroads.</summary>
    private static void Place(string template)
    {
        // A level has to be active, since its scene's container makes the trader and its transform
        // becomes the parent.
        var level = Get<LevelManager>().Active!;
        var trader = level.Object.Scene!.Container!.Instantiate(Content.Get<SceneObject>(template), level.Transform);
        (trader.Transform.Position, trader.Transform.Rotation) = (new Vector3(0, 0, 1.9f), Rotations.FromEuler(0, 180, 0));
        Teleport("Places/Crossroads");
    }
}
