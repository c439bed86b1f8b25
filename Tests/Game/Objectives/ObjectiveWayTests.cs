/*
 * Starts the game just before a story objective and follows the panel's guidance until the player
 * is where the work is done. One theory takes its ids from the server's objectives.json and
 * presses Space; the other presses the buttons that the hand points at, starting from the street,
 * the drone or the map. Both begin with PlayBefore, which returns the objective the panel shows.
 * IsAtWork decides when the first has arrived, while the second waits for the objective's
 * completion.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using Engine;
using Tarnwick.Drone;
using Tarnwick.Levels;
using Tarnwick.Objectives;
using Tarnwick.Objectives.UI;
using Tarnwick.Players;
using Tarnwick.Server.Objectives;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Screens.Inventories;

namespace Tarnwick.Tests.Objectives;

/// <summary>A player who only follows the task's panel gets to where he can work on it.</summary>
public sealed class ObjectiveWayTests : GameTest
{
    /// <summary>
    /// Both loops stop at this limit: steps 0 to 5 may press something, and step 6 ends the search.
    /// </summary>
    private const int MostSteps = 6;

    /// <summary>What he got on the way to the objective, if that matters and the chapter's saved game lacks it.</summary>
    private static readonly Dictionary<string, string> Given = new()
    {
        ["c2-wear"] = "gear eq-street-head",
        ["c5-riot"] = "riot city-0-dis-3 left=600",
    };

    /// <summary>
    /// The test runner reads this to list the cases before a game runs, so it parses the file
    /// itself and asks no service.
    /// </summary>
    public static TheoryData<string> Story
    {
        get
        {
            // JsonDocument throws on comments by default, so they have to be skipped explicitly.
            using var file = JsonDocument.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "ServerData", "objectives.json")),
                new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip });
            return
            [
                .. from level in file.RootElement.GetProperty("config").GetProperty("collections").EnumerateObject()
                from catalogue in level.Value.EnumerateObject()
                where catalogue.Name == ObjectiveCatalogues.MAIN
                from objective in catalogue.Value.GetProperty("objectives").EnumerateArray()
                select objective.GetProperty("id").GetString()!,
            ];
        }
    }

    /// <summary>
    /// The query runs anew at each use, so it follows the hand from button to button.
    /// </summary>
    private static IEnumerable<Button> PointedAt => FindAll<Button>().Where(button => button.PointedAt);

    [Theory]
    [MemberData(nameof(Story))]
    public void SpaceAloneLeadsToEveryTaskOfTheStory(string id)
    {
        var objective = PlayBefore(id);
        // An objective that is already at work needs no press at all.
        for (var step = 0; !IsAtWork(objective); step++)
        {
            Assert.True(step < MostSteps, $"Space doesn't lead to {id}. {Describe()}");
            PressKey(Key.Space);
            // A hand shows a moment later.
            Seconds(1);
            // Checks up to eight times at half-second intervals, so a press has about five seconds
            // to take effect and a quick one costs less.
            for (var wait = 0; wait < 8 && !IsAtWork(objective); wait++) Seconds(0.5f);
        }
    }

    [Theory]
    [InlineData(PlayerPlace.Street), InlineData(PlayerPlace.Drone), InlineData(PlayerPlace.Map)]
    public void TheHandLeadsToTheRaidFromEverywhere(PlayerPlace place)
    {
        var objective = PlayBefore("c4-raid");
        if (place is PlayerPlace.Map) OpenMap();
        if (place is PlayerPlace.Drone)
        {
            Press("Town/Overview");
            // The drone has to finish switching over, or the tile would be pressed halfway between
            // two places.
            RunUntil(() => Get<DroneManager>() is { Active: true, Toggling: false });
        }
        Press("Slot/Place/Tile");
        for (var step = 0; !objective.Completed && step < MostSteps; step++)
        {
            // Any stops at the first button that accepts the press, so one pass presses at most
            // one. Completion is asked first because no hand may be left by then.
            RunUntil(() => objective.Completed || PointedAt.Any(button => TryPress(button)));
            Seconds(1);
        }
        Assert.True(objective.Completed);
    }

    private static ObjectiveEntity PlayBefore(string id)
    {
        // The player of the later chapters wears enough for that already.
        var chapter = id is "c6-power" ? '4' : id[1];
        // For c5-riot this gives "chapter 5; story before c5-riot; feature all; riot city-0-dis-3
        // left=600". Chapter 1 gets no chapter command, and an id without an entry in Given adds
        // nothing.
        Play($"{(chapter == '1' ? "" : $"chapter {chapter}; ")}story before {id}; feature all; {Given.GetValueOrDefault(id)}");
        RunUntil(() => Get<ObjectivePanelUI>() is { Available: true } && !Get<ObjectivePanelUIAnimations>().Moving && Get<PlayerPlaceService>().FreeInStreet);
        // Without this check a saved game that opens on another objective would test the wrong
        // one.
        Assert.Equal(id, Get<ObjectivePanelUI>().Objective!.Id);
        return Get<ObjectivePanelUI>().Objective!;
    }

    private static bool IsAtWork(ObjectiveEntity objective)
    {
        var run = (Get<LevelManager>().Active?.Entity as ICityLevelEntity)?.LocationId;
        // The order of the cases matters: the kind of requirement decides first, then whether the
        // objective is on the map, then its type. Outside a city level run is null, so comparing
        // it with a set id fails.
        return objective.Requirements switch
        {
            HeistObjectiveRequirements heist => run?.Value == heist.HeistId,
            DistrictObjectiveRequirementPayload district => run?.DistrictId == district.DistrictId,
            VisitLevelObjectiveRequirementsPayload => objective.Completed,
            _ when objective.OnMap => run?.DistrictId == objective.District,
            _ when objective.Type is ObjectiveType.CHANGE_EQUIPMENT => Get<ScreenManager>().Active is InventoryScreen,
            // The camera shows where, and no hand leads away from there.
            _ => Get<ObjectiveShowcase>().Active && !PointedAt.Any(),
        };
    }
}
