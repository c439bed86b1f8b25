using GameServer.SavedGames;
using Tarnwick.Server.Backend;

namespace GameServer.Features.Tutorials;

/// <summary>Tutorials in saved games. Without a step they are completed.</summary>
sealed class TutorialLines(TutorialData data, Tutorials tutorials) : ISavedGameLines
{
    public void Register(SavedGame game) => game.Add("tutorial ID... | all [step=N]", (call, line) =>
    {
        var step = line.NumberOption("step");
        foreach (var id in line.Ids(data.Server.Sequences.Keys))
        {
            tutorials.Accept(call, new AcceptTutorialRequest { Id = id });
            tutorials.Update(call, new UpdateTutorialRequest { Id = id, Step = step ?? data.Server.Sequences[id] });
        }
    });
}
