/*
 * Brings tutorials and cutscenes into a given state without playing them, for lines of saved games
 * and for new accounts when SkipLessons is set. Both ways share Advance, which goes through the
 * Tutorials feature, and MarkSeen, which writes the cutscene's entry directly.
 */
using GameServer.Core;
using GameServer.Features.Story;
using GameServer.SavedGames;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Cutscenes;

namespace GameServer.Features.Tutorials;

/// <summary>Tutorials and cutscenes in saved games, and in the accounts of a server that skips them.</summary>
internal sealed class TutorialLines(TutorialData data, CutsceneData cutscenes, Tutorials tutorials, ServerSettings settings)
    : ISavedGameLines, INewAccountHandler
{
    public void Register(SavedGame game)
    {
        game.Add("tutorial ID... | all [step=N]", (call, line) =>
        {
            var step = line.NumberOption("step");
            foreach (var id in line.Ids(data.Server.Sequences.Keys)) Advance(call, id, step);
        });
        game.Add("cutscene ID... | all", (call, line) => line.Ids(cutscenes.Server.Cutscenes).ForEach(id => MarkSeen(call, id)));
        game.Add("lessons on", (call, line) =>
        {
            line.Id(["on"]);
            // Clearing both maps makes every lesson count as not begun, which also undoes what
            // OnAccountCreated has marked.
            call.State<TutorialState>().Tutorials.Clear();
            call.State<CutsceneState>().Cutscenes.Clear();
        });
    }

    public void OnAccountCreated(Call call)
    {
        if (!settings.SkipLessons) return;
        foreach (var id in data.Server.Sequences.Keys) Advance(call, id, step: null);
        foreach (var id in cutscenes.Server.Cutscenes) MarkSeen(call, id);
    }

    private static void MarkSeen(Call call, string id) =>
        call.State<CutsceneState>().Cutscenes[id] = new CutscenePayload { Id = id, StartedAt = call.Now, CompletedAt = call.Now };

    /// <summary>Without a step the tutorial is completed.</summary>
    private void Advance(Call call, string id, int? step)
    {
        // Accept and Update keep an existing completion time, so the old entry must go first, or a
        // tutorial set back to an early step would still count as completed. Accept then sets the
        // state, which Update doesn't touch. For a sequence of 5 steps, step 2 leaves it open at
        // 2, and no step means 5, which completes it.
        call.State<TutorialState>().Tutorials.Remove(id);
        tutorials.Accept(call, new AcceptTutorialRequest { Id = id });
        tutorials.Update(call, new UpdateTutorialRequest { Id = id, Step = step ?? data.Server.Sequences[id] });
    }
}
