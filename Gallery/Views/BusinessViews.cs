/*
 * Lists views of the businesses, each with a saved game to start from and the steps that lead to
 * the picture. The steps build on one another: Visit stands the player at a place, Manage also
 * presses the button there, and the longer ones press on from the popup that opens. VisitLater
 * first places a business that the town does not have yet.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Tarnwick.UIManagement.Popups.Businesses;

namespace Gallery.Views;

public sealed class BusinessViews : ILiveViews
{
    /// <summary>
    /// The other saved games here start with this text and add business entries after a semicolon,
    /// so a change reaches them too.
    /// </summary>
    private const string Open = "everything open; story before c1-scrap";
    private const string Closed = $"{Open}; business bus-bakery";
    private const string Ready = $"{Open}; business bus-bakery 1 parts=2; business bus-diner 1 parts=2";
    private const string Grown = $"{Open}; business bus-bakery 2 parts=3 idle=90";
    private const string Best = $"{Open}; business bus-bakery 5 parts=10 idle=9000";

    private static readonly Vector3 Bakery = new(22.5f, 0, 9);
    private static readonly Vector3 Diner = new(-12.9f, 0, 8);

    /// <summary>
    /// The outside view stands six metres short of the bakery's usual spot, at (22.5, 0, 3).
    /// </summary>
    public IEnumerable<LiveView> Views =>
    [
        new("BusinessPanel.bakery", () => Visit(Bakery), Open),
        new("BusinessPanel.outside", () => Visit(Bakery - 6 * Vector3.UnitZ), Grown),
        new("BusinessPanel.building", () => Visit(Bakery), $"{Open}; business bus-bakery upgrading=600"),
        new("BusinessPanel.best", () => Visit(Bakery), Best),
        new("BusinessPanel.diner", () => Visit(Diner), savedGame: ""),
        new("BusinessBuildPopup", () => Manage(Bakery), Closed),
        new("BusinessBuildPopup.diner", () => Manage(Diner), Closed),
        new("BusinessComponentsPopup", () => Manage(Bakery), Open),
        new("BusinessComponentsPopup.ghost", () => { Manage(Bakery); Press("Tiles/*/Flowers"); }, Open),
        new("BusinessInfoPopup", () => { Manage(Bakery); Press("Window/Info"); }, Grown),
        new("BusinessUpgradePopup", () => { Manage(Diner); Press("UpgradeBusiness"); }, Ready),
        new("BusinessUpgradePopup.ready", () => { Manage(Bakery); Press("UpgradeBusiness"); }, Ready),
        new("BusinessUpgradeCompletedPopup", Celebrate, Ready),
        new("Kiosk", () => VisitLater("Kiosk"), $"{Open}; business bus-kiosk 2 parts=3 idle=90"),
        new("Cinema", () => VisitLater("Cinema"), $"{Open}; business bus-cinema 2 parts=3 idle=90"),
    ];

    private static void Visit(Vector3 place)
    {
        Teleport(place);
        // Gives the game time to react to the player's arrival before anything is pressed or
        // shown.
        Seconds(1);
    }

    /// <summary>Puts a business of a later chapter on the crossroads.</summary>
    private static void VisitLater(string template)
    {
        // The business is turned by half a circle at the origin, and the player then stands one
        // metre off, at z = 1.
        Place($"Templates/Businesses/{template}", Vector3.Zero).Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI);
        Visit(Vector3.UnitZ);
    }

    private static void Manage(Vector3 place)
    {
        Visit(place);
        Press("Canvas/Manage");
        Seconds(1);
    }

    private static void Celebrate()
    {
        Manage(Bakery);
        Press("UpgradeBusiness");
        Press("Window/Instant");
        // The popup need not be there right after the press, so the game runs on until one exists.
        RunUntil(() => FindAll<BusinessUpgradeCompletedPopup>().Any());
    }
}
