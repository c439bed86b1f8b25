/*
 * Lists named views of a city run: its popups, the raid screen and places inside the levels. Each
 * entry pairs a name with an action that plays the game into the wanted state, and may add a text
 * that sets up the game it starts from. Many actions go through a helper: Visit starts a run and
 * moves the player, Looted starts the depot run and gathers something before the caller's own
 * step, and Win is such a step, which ends the run.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Tarnwick.Chests;
using Tarnwick.UIManagement.Popups.Refuel;
using Tarnwick.UIManagement.Screens.Raids;

namespace Gallery.Views;

public sealed class RunViews : ILiveViews
{
    /// <summary>
    /// Looted opens a chest and breaks Scrap1 in this level, so another id here needs both to be
    /// present there.
    /// </summary>
    private const string Depot = "heist-depot";
    private const string BankRow = "everything open; district city-0-dis-1";
    private const string Raids = "half the city";
    private const string Heights = "everything open; district city-0-dis-1 city-0-dis-2 city-0-dis-3; heist heist-vault";
    private const string Weak = "everything open; district city-0-dis-1 city-0-dis-2; heist heist-cellar";
    private const string Riot = "everything open; riot city-0-dis-3";

    /// <summary>
    /// Reading this only builds the list. The lambdas are stored, and nothing is started until one
    /// of them is called.
    /// </summary>
    public IEnumerable<LiveView> Views =>
    [
        new("StartCityLevelPopup", () => RunPlayer.OpenCard(Depot)),
        new("StartCityLevelPopup.short", () => RunPlayer.OpenCard("heist-nest"), "everything open; have en-fuel 2"),
        new("StartCityLevelPopup.riot", () => RunPlayer.OpenCard("riot"), Riot),
        new("StartCityLevelPopup.weak", () => RunPlayer.OpenCard("heist-garden"), Weak),
        new("RefuelPopup", () => OpenPopup<RefuelPopup>(), "everything open; have en-fuel 3"),
        new("RaidScreen", () => OpenScreen<RaidScreen>(), Raids),
        new("RaidScreen.selected", () => RunPlayer.SelectRaid("raid-crowbar"), Raids),
        new("RaidScreen.hint", () => { OpenScreen<RaidScreen>(); Press("Footer/Info"); }, Raids),
        new("CityLevelObjectivePopup", () => RunPlayer.Start(Depot)),
        new("CityLevelObjectivePopup.alarm", () => Looted(() => { SkipTime(TimeSpan.FromSeconds(180)); RunPlayer.Run.TriggerAlarm(); })),
        new("CityLevelFinishPopup", () => Looted(RunPlayer.CompleteObjectives)),
        new("CityLevelInventoryPopup", () => Looted(() => Press("Run/Leave"))),
        new("CityLevelEndedPopup", () => Looted(Win)),
        new("CityLevelEndedPopup.bonus", () => Looted(Win), "everything open; bought offer-bonus"),
        new("CityLevelEndedPopup.busted", () => Looted(() => SkipTime(TimeSpan.FromMinutes(4)))),
        new("CityLevelEndedPopup.kept", () => Looted(() => { SkipTime(TimeSpan.FromMinutes(4)); Press("Loot/Keep"); })),
        new("CityLevelEndedPopup.weak", () => { RunPlayer.Start("heist-garden"); PlayerPawn.Kill(); Seconds(2); }, Weak),
        new("CityLevelEndedPopup.rush", () => { RunPlayer.SelectRaid("raid-crowbar"); Press("Rush"); }, Raids),

        // A line like these shows a place of any run level.
        new("Warehouse", () => Visit(Depot, 0, 8)),
        new("Warehouse.aisle", () => Visit(Depot, -9, 27)),
        new("Warehouse.hoard", () => Visit(Depot, 2, 33)),
        new("Sidings", () => Visit("heist-sidings", -7, 0)),
        new("Sidings.train", () => Visit("heist-sidings", -22, 19)),
        new("Sidings.camp", () => Visit("heist-sidings", 18, 27)),
        new("Bank", () => Visit("heist-branch", 0, 1), BankRow),
        new("Bank.offices", () => Visit("heist-branch", 2, 27), BankRow),
        new("Bank.vault", () => Visit("heist-branch", 0, 41), BankRow),
        new("Villa", () => Visit("heist-nest", 0, 4), Heights),
        new("Villa.pool", () => Visit("heist-nest", -2, 27), Heights),
        new("Villa.terrace", () => Visit("heist-nest", 7, 45, height: 1), Heights),
        new("RiotStreet", () => RunPlayer.Start("riot"), Riot),
        new("RiotStreet.crossroads", () => Visit("riot", 0, -6), Riot),
        new("RiotStreet.market", () => Visit("riot", 33, 4), Riot),
    ];

    /// <summary>
    /// Visit(Depot, -9, 27) starts heist-depot and puts the player at (-9, 0, 27). The terrace view
    /// also passes a height of 1 and so ends at (7, 1, 45).
    /// </summary>
    private static void Visit(string location, float x, float z, float height = 0)
    {
        // The coordinates are meant for the level, so its run has to start before the move.
        RunPlayer.Start(location);
        Teleport(new Vector3(x, height, z));
    }

    /// <summary>
    /// Runs the caller's step in a depot run that already has an opened chest and broken scrap
    /// behind it, so that the popups have something to show. It starts the run itself, so a step
    /// must not start another.
    /// </summary>
    private static void Looted(Action then)
    {
        RunPlayer.Start(Depot);
        Find<Chest>().Open();
        RunPlayer.Break("Scrap1");
        then();
        // Gives whatever the step set off a second to play out. The weak view doesn't come through
        // here, so it lets time pass itself.
        Seconds(1);
    }

    /// <summary>
    /// Relies on a run that is already going, which Looted provides.
    /// </summary>
    private static void Win()
    {
        // This has to come first, as it brings up the window whose Finish button is pressed next.
        // The CityLevelFinishPopup view stops after this step alone.
        RunPlayer.CompleteObjectives();
        Press("Window/Finish");
    }
}
