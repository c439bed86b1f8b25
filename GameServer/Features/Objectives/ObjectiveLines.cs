/*
 * Adds two kinds of line to saved games: one sets chosen objectives, the other plays the story up
 * to a point. Both end in Set, which writes ObjectiveState directly, so no ownership is asked and
 * no catalogue starts over. TellStory follows the order of the chapters and, within each, the
 * order of the main catalogue's objectives.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Story;
using GameServer.SavedGames;
using Tarnwick.Server.Objectives;

namespace GameServer.Features.Objectives;

/// <summary>Objectives in saved games. No line pays a reward, and the watchers of a claimed objective count as having fired.</summary>
internal sealed class ObjectiveLines(ObjectiveData data, ChapterData chapters, ObjectiveWatchers watchers) : ISavedGameLines
{
    private const string StoryCatalogue = "main";

    private IEnumerable<Entry> All =>
        from collection in data.Config.Collections
        from catalogue in collection.Value
        from objective in catalogue.Value.Objectives
        select new Entry(collection.Key, catalogue.Key, objective);

    public void Register(SavedGame game)
    {
        game.Add("objective ID... [progress=N]", (call, line) =>
        {
            var progress = line.NumberOption("progress");
            var ids = line.Ids(All.Select(entry => entry.Objective.Id));
            foreach (var entry in All.Where(entry => ids.Contains(entry.Objective.Id))) Set(call, entry, progress);
        });
        game.Add("story before OBJECTIVE | all", TellStory);
    }

    /// <summary>Claims the objectives of the story and completes its chapters: all of them, or those before one objective.</summary>
    private void TellStory(Call call, SavedLine line)
    {
        var story = chapters.Config.Chapters.SelectMany(chapter => StoryOf(chapter.LevelId)).Select(entry => entry.Objective.Id);
        // Null stands for the whole story, since no objective equals it and the loop below runs to
        // its end.
        var next = line.Id(["before", "all"]) == "all" ? null : line.Id(story);
        foreach (var chapter in chapters.Config.Chapters)
        {
            foreach (var entry in StoryOf(chapter.LevelId))
            {
                // Returning here leaves the current chapter open. If chapter A has a1 and a2 and
                // chapter B has b1 and b2, "before b2" claims a1, a2 and b1 and completes A but
                // not B.
                if (entry.Objective.Id == next) return;
                Set(call, entry, progress: null);
            }
            StoryLines.CompleteChapter(call, chapter.Id);
        }
    }

    private IEnumerable<Entry> StoryOf(string level) => All.Where(entry => entry.Collection == level && entry.Catalogue == StoryCatalogue);

    /// <summary>Without a progress the objective is claimed.</summary>
    private void Set(Call call, Entry entry, int? progress)
    {
        var (id, target) = (entry.Objective.Id, entry.Objective.MaxProgress);
        // Replaces what was stored. With a target of 5, progress=3 gives 3 and no completion,
        // progress=7 gives 5 and completed but unclaimed, and no progress gives 5, completed and
        // claimed. A null progress is never below the target, so it counts as completed.
        call.State<ObjectiveState>().Objectives[id] = new ObjectivePayload
        {
            Collection = entry.Collection,
            Catalogue = entry.Catalogue,
            Id = id,
            Progress = Math.Min(progress ?? target, target),
            CompletedAt = progress < target ? 0 : call.Now,
            ClaimedAt = progress == null ? call.Now : 0,
        };
        if (progress == null) watchers.MarkFired(call, id);
    }

    private sealed record Entry(string Collection, string Catalogue, ObjectiveDefinition Objective);
}
