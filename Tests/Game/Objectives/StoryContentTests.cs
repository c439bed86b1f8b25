/*
 * Compares the ids in the server's data with those in the records and in the levels of the story.
 * The test loads the levels one after another, checks the markers and instance ids of each, and
 * gathers their components in _placed. With these it compares objectives, watchers, lessons,
 * cutscenes and features by means of Same. The checks write what they find to _faults, which is
 * asserted once at the end.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Businesses;
using Tarnwick.Chests;
using Tarnwick.Cutscenes;
using Tarnwick.Features;
using Tarnwick.Interactions.Constructions;
using Tarnwick.Interactions.PickupNodes;
using Tarnwick.Interactions.Stations;
using Tarnwick.Levels;
using Tarnwick.Npcs.Spawner;
using Tarnwick.Objectives;
using Tarnwick.ResourceNodes;
using Tarnwick.Server.Cutscenes;
using Tarnwick.Server.Features;
using Tarnwick.Server.Objectives;
using Tarnwick.Server.ObjectiveWatchers;
using Tarnwick.Server.Tutorials;
using Tarnwick.Tutorial;
using Tarnwick.Workshops;
using Tarnwick.Worlds.Zones;

namespace Tarnwick.Tests.Objectives;

/// <summary>The server's data, the records and the levels name each other by id. This finds an id that one of them lacks.</summary>
public sealed class StoryContentTests : GameTest
{
    // The game scene plays the hints, and a run the lesson about its end. No level of the story does.
    private static readonly string[] PlayedElsewhere = ["lesson-map-hint", "lesson-raid-hint", "lesson-gear-hint", "lesson-run-finish"];

    // The level opens the first with its popup and the last after the ending. The claim of Bank Row opens the raids.
    private static readonly string[] UnlockedByThemselves = ["tool-booster", "raids", "ads"];

    /// <summary>
    /// Collects the mismatches instead of failing at the first, so one run reports them together.
    /// </summary>
    private readonly List<string> _faults = [];
    /// <summary>
    /// Holds the components of the levels loaded so far. It is complete only after the loop, so
    /// comparisons with "the levels" have to come later.
    /// </summary>
    private readonly List<Component> _placed = [];

    [Fact]
    public void TheServerTheRecordsAndTheLevelsAgree()
    {
        Play("cutscene all; tutorial all");
        var collections = Get<ObjectiveSystem>().Config.Collections;
        // A level without a collection gives null here, and null == true is false, so it is passed
        // over like one without a main catalogue.
        foreach (var level in Records<LevelRecord>().Where(level => collections.GetValueOrDefault(level.Id)?.ContainsKey(ObjectiveCatalogues.MAIN) == true))
        {
            Get<LevelManager>().Load(new LoadLevelRequest(level), LevelLoadingSettings.SkipScreen);
            // Active is read next, so the new level has to be in place first.
            RunUntil(() => Get<LevelManager>().Loaded);
            // The list is filled at once, because the next round makes another level the active
            // one.
            List<Component> components = [.. Get<LevelManager>().Active!.Object.Scene!.Roots.SelectMany(root => root.GetAllInChildren<Component>())];
            // Markers are compared level by level, since the number wanted applies to the level
            // that holds the objective.
            CheckMarkers(collections[level.Id][ObjectiveCatalogues.MAIN].Objectives, [.. components.OfType<Objective>()]);
            CheckInstanceIds(level.Id, components);
            _placed.AddRange(components);
        }

        // Businesses and stations keep their id from chapter to chapter. Everything that gets used up needs a new one.
        CheckInstanceIds("The campaign", _placed.Where(component => component is ResourceNode or PickupNode or Chest or NpcSpawner));

        // Takes in the other catalogues as well as the main one, because a record is expected for
        // their objectives too.
        var objectives = collections.Values.SelectMany(catalogues => catalogues.Values).SelectMany(catalogue => catalogue.Objectives);
        Same("objective", objectives.Select(objective => objective.Id), "the records", Records<ObjectiveRecord>().Select(record => record.Id));
        // Watcher and objective are joined as "watcher/objective", so an objective under the wrong
        // watcher is found even if both ids exist.
        Same("watched pair", Get<ObjectiveWatcherSystem>().Watchers.SelectMany(watcher => watcher.Value.Objectives.Keys.Select(id => $"{watcher.Key}/{id}")),
            "the levels", _placed.OfType<ObjectiveWatcher>().SelectMany(watcher => watcher.Objectives.Select(entry => $"{watcher.Id}/{entry.Record.Id}")));
        var lessons = Get<TutorialsSystem>().Tutorials.Select(lesson => lesson.Id).ToList();
        // The saved game has finished every lesson, so its current step is the server's number of steps.
        Same("lesson", Get<TutorialsSystem>().Tutorials.Select(lesson => $"{lesson.Id} with {lesson.CurrentStep} steps"),
            "the records", Records<TutorialSequenceRecord>().Select(record => $"{record.Id} with {record.TutorialStepRecords.Count} steps"));
        // PlayedElsewhere is added on the side of the levels, so a lesson named there that the
        // server lacks is still reported.
        Same("lesson", lessons, "the levels", _placed.OfType<TutorialSequence>().Select(lesson => lesson.Record!.Id).Concat(PlayedElsewhere));
        // The saved game has seen every cutscene that the server knows.
        var cutscenes = Get<CutsceneSystem>().Cutscenes.Keys.ToList();
        Same("cutscene", cutscenes, "the records", Records<CutsceneRecord>().Select(record => record.Id));
        // The map's cutscene is added by hand, so it needs no place in a level.
        Same("cutscene", cutscenes, "the levels", _placed.OfType<Cutscene>().Select(cutscene => cutscene.Record.Id).Append("cutscene-map"));
        // The exceptions are taken from the server's side only. If a level had an unlocker for one
        // of them, it would be reported as missing on the server.
        Same("feature", Get<FeatureSystem>().Features.Keys.Except(UnlockedByThemselves), "the levels",
            _placed.OfType<FeatureUnlocker>().Select(unlocker => unlocker.Feature)
                .Concat(_placed.OfType<WorkshopUnlocker>().Select(_ => FeatureConstants.WORKSHOP)));
        // The message lists the faults one per line.
        Assert.True(_faults.Count == 0, string.Join("\n", _faults));
    }

    private static IEnumerable<T> Records<T>() where T : class => Wait(LoadRecords<T>());

    private static async Task<IReadOnlyList<T>> LoadRecords<T>() where T : class => await Content.LoadAll<T>(["records"]);

    /// <summary>
    /// Compares how many marked objects of the fitting kind an objective has with how many it
    /// needs. What gets used up needs as many as its MaxProgress, while a business, a construction
    /// or a station needs exactly one.
    /// </summary>
    private void CheckMarkers(IEnumerable<ObjectiveDefinition> objectives, List<Objective> markers)
    {
        foreach (var objective in objectives)
        {
            var marked = markers.Where(marker => marker.Records.Any(record => record.Id == objective.Id)).Select(marker => marker.Object).ToList();
            // A chest objective with a MaxProgress of 3 needs three marked objects that have a
            // Chest; two give (2, 3) and a fault. Types without a case give (0, 0) and pass. The
            // first pickup case needs at least one marker, so a pickup objective without markers
            // falls through to the second and is reported.
            var (found, wanted) = objective.Type switch
            {
                ObjectiveType.RESOURCE_NODE => (Count<ResourceNode>(), objective.MaxProgress),
                ObjectiveType.CHEST => (Count<Chest>(), objective.MaxProgress),
                ObjectiveType.KILL => (Count<NpcSpawner>(), objective.MaxProgress),
                // Pickups that lie in another level have a marker on the way there.
                ObjectiveType.PICKUP_NODE when marked.Count > 0 && Count<ObjectiveTrigger>() == 0 => (0, 0),
                ObjectiveType.PICKUP_NODE => (Count<ObjectiveTrigger>(), objective.MaxProgress),
                ObjectiveType.BUSINESS or ObjectiveType.BUSINESS_COMPONENT => (Count<Business>(), 1),
                ObjectiveType.CONSTRUCTION => (Count<Construction>(), 1),
                ObjectiveType.TOOL_CRAFTING => (Count<Station>(), 1),
                _ => (0, 0),
            };
            if (found != wanted) _faults.Add($"The level marks {found} objects for {objective.Id}, which needs {wanted}.");

            // Counts markers, not distinct objects: two markers for the same objective on one
            // object count twice.
            int Count<T>() where T : Component => marked.Count(target => target.Get<T>() is not null);
        }
    }

    private void CheckInstanceIds(string place, IEnumerable<Component> components)
    {
        // Id is read by reflection, as the kinds listed here are handled as plain components. A
        // kind added to this list must have a public Id that isn't null, or the test throws.
        var ids = components.Where(component => component is ILevelObject or Chest or Business or Construction or LevelZone or ObjectiveWatcher)
            .Select(component => component.GetType().GetProperty("Id")!.GetValue(component)!.ToString()!);
        // An id gives one fault however often it repeats, so "twice" can also stand for three
        // times.
        _faults.AddRange(ids.Where(id => id != "").CountBy(id => id).Where(id => id.Value > 1).Select(id => $"{place} uses {id.Key} twice."));
    }

    /// <summary>
    /// Reports the difference in both directions. Except works on sets, so an id that occurs
    /// several times on one side counts once, and repeats have to be found by CheckInstanceIds.
    /// Both sequences are run through twice and must give the same ids each time.
    /// </summary>
    private void Same(string kind, IEnumerable<string> onServer, string side, IEnumerable<string> onClient)
    {
        _faults.AddRange(onServer.Except(onClient).Select(id => $"The server's {kind} {id} is missing in {side}."));
        _faults.AddRange(onClient.Except(onServer).Select(id => $"The {kind} {id} of {side} is missing on the server."));
    }
}
