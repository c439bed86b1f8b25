using System;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Levels;
using Tarnwick.LoadingScreens;
using Tarnwick.Objectives;
using Tarnwick.Pawns;
using Tarnwick.ResourceNodes;
using Tarnwick.UIManagement.Popups.StartCityLevel;
using Tarnwick.UIManagement.Popups.StartLocation;
using Tarnwick.UIManagement.Screens.Raids;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Locations;
using Tarnwick.Worlds.Locations.Raids;
using Tarnwick.Worlds.Locations.Riots;
using static Workbench.Driver;

namespace Workbench;

/// <summary>Starts and plays heists, raids and riots. A place is named by its id, and the open riot by "riot".</summary>
public static class RunPlayer
{
    private const float Reach = 1.5f;
    private const float FightDistance = 2;

    /// <summary>The run that the player is in.</summary>
    public static ICityLevelEntity Run => Get<LevelManager>().Active?.Entity as ICityLevelEntity ?? throw new DriverException("The player is in no run.");

    public static RunLocationEntity Location(string id)
    {
        var districts = Get<WorldRepository>().TryGet(RaidScreenPanelHandler.CITY_ID, out var city) ? city.Districts : [];
        return districts.SelectMany(district => (RunLocationEntity[])[.. district.Heists, .. district.Raids, .. district.Riots])
            .FirstOrDefault(place => id == (place is RiotLocationEntity ? "riot" : place.Id.Value)) ?? throw new DriverException($"There is no {id}.");
    }

    /// <summary>A short cut to the start card of a heist or riot, which leaves the map out.</summary>
    public static void OpenCard(string id)
    {
        var (place, objectives) = (Location(id), Get<ObjectiveService>());
        objectives.TryGetCurrent(place.LevelRecord.Id, place is RiotLocationEntity ? ObjectiveCatalogues.RIOT : ObjectiveCatalogues.HEIST, out var main);
        objectives.TryGetCurrent(place.LevelRecord.Id, ObjectiveCatalogues.CHEST, out var chest);
        OpenPopup<StartCityLevelPopup>(new StartCityLevelPopupContext(place, main, chest, OnLoad: Get<WorldManager>().CloseImmediately));
    }

    /// <summary>Opens the raid screen and presses a raid's picture.</summary>
    public static void SelectRaid(string id)
    {
        var panel = OpenScreen<RaidScreen>().PanelHandler.Panels.Single(panel => panel.Entity.Id.Value == id);
        ScrollTo(panel.Name);
        Press(panel.Name);
    }

    /// <summary>Presses the place's start button, and returns when the player can walk.</summary>
    public static void Start(string id)
    {
        if (Location(id) is RaidLocationEntity) SelectRaid(id);
        else OpenCard(id);
        Press("Start");
        AwaitArrival();
    }

    public static void AwaitArrival() =>
        RunUntil(() => Get<LevelManager>() is { Loaded: true, Active.Entity: ICityLevelEntity } && !Get<LoadingScreen>().Object.ActiveSelf);

    /// <summary>Follows the nearest arrow, fights whoever comes close and rests when hurt, until the objectives are done or the run has ended.</summary>
    public static void PlayObjectives()
    {
        var run = Run;
        bool Over() => run.ObjectivesCompleted || run.Ended;
        while (!Over())
        {
            if (Health() < 0.7f) RunUntil(() => Over() || Health() > 0.9f, within: 240);
            var arrows = FindAll<Transform>().Where(shown => shown.Name.StartsWith("ObjectiveArrow", StringComparison.Ordinal));
            if (arrows.Select(arrow => Ground(arrow.Position)).OrderBy(Distance).ToList() is [var goal, ..] && Distance(goal) > Reach && !InAFight())
                WalkTo(goal, Reach, until: () => Over() || InAFight());
            Seconds(0.4f);
        }
    }

    /// <summary>A short cut: the player appears beside a node of the level, and stays until it is used up.</summary>
    public static void Break(string name)
    {
        var node = Find<ResourceNode>(name);
        Teleport(node.Transform.Position - Reach * Vector3.UnitZ);
        RunUntil(() => !node.Standing);
        Seconds(2);
    }

    /// <summary>A short cut: the server counts all objectives as done.</summary>
    public static void CompleteObjectives()
    {
        foreach (var objective in Run.ObjectiveEntities) Wait(Get<ObjectiveService>().Complete(objective, default));
        RunUntil(() => Run.ObjectivesCompleted);
    }

    private static float Health() => (float)PlayerPawn.Entity.Traits.Hp.Value / (float)PlayerPawn.Entity.Traits.MaxHp!.Value;

    private static float Distance(Vector3 place) => Vector3.Distance(place, PlayerPosition);

    private static bool InAFight() => FindAll<Pawn>().Exists(pawn => pawn != PlayerPawn && pawn.Alive && Distance(pawn.Transform.Position) < FightDistance);

    private static Vector3 Ground(Vector3 below) =>
        Physics.Raycast(new Ray(below + Vector3.UnitY, -Vector3.UnitY), out var ground, layers: LayerMask.Of("Ground")) ? ground.Point : below;
}
