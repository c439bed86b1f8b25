/*
 * Adds lines to saved games that write straight into the states of features, chapters and object
 * states, past the checks that clients' requests go through.
 */
using System.Linq;
using GameServer.Core;
using GameServer.SavedGames;
using Tarnwick.Server.Chapters;

namespace GameServer.Features.Story;

/// <summary>Features, chapters and object states in saved games. No line pays a reward.</summary>
internal sealed class StoryLines(FeatureData features, ChapterData chapters) : ISavedGameLines
{
    public void Register(SavedGame game)
    {
        game.Add("feature ID... | all", (call, line) => call.State<FeatureState>().Unlocked.UnionWith(line.Ids(features.Server.Features.Keys)));
        game.Add("chapters before ID", (call, line) =>
        {
            line.Id(["before"]);
            var ids = chapters.Config.Chapters.Select(chapter => chapter.Id).ToList();
            // The range ends before the named chapter. With a, b and c listed, "chapters before c"
            // completes a and b, and "chapters before a" completes none.
            foreach (var id in ids[..ids.IndexOf(line.Id(ids))]) CompleteChapter(call, id);
        });
        // The index is evaluated before the value, so the id is read from the line before the
        // number.
        game.Add("object ID STATE", (call, line) => call.State<ObjectStateState>().States[line.Word()] = line.Number());
    }

    public static void CompleteChapter(Call call, string id) =>
        call.State<ChapterState>().Completed[id] = new ChapterPayload { Id = id, CompletedAt = call.Now };
}
