/*
 * Tracks the player's step in each authored tutorial sequence. Accept and Update both take a copy
 * from Get, which refuses ids that TutorialData doesn't have, change it and hand it to Change,
 * which stores it and answers with the whole list. TutorialLines calls the same two methods for
 * saved games and new accounts.
 */
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using Tarnwick.Server.Backend;

namespace GameServer.Features.Tutorials;

/// <summary>How far the player is in each tutorial sequence.</summary>
internal sealed class Tutorials(TutorialData data) : IFeature
{
    public void Register(ProcedureMap procedures)
    {
        procedures.List(BackendRpcConstants.ListTutorials, List);
        procedures.Action<AcceptTutorialRequest, TutorialsResponse>(BackendRpcConstants.AcceptTutorial, Accept);
        procedures.Action<UpdateTutorialRequest, TutorialsResponse>(BackendRpcConstants.UpdateTutorial, Update);
    }

    /// <summary>
    /// Goes by the authored sequences and not by the stored entries, so tutorials not begun are
    /// listed too, and entries whose sequence has left the data are not.
    /// </summary>
    private TutorialsResponse List(Call call) => new() { Tutorials = data.Server.Sequences.Keys.Select(id => Get(call, id)).ToList() };

    /// <summary>
    /// Accepting again starts over at step 0 but keeps an earlier CompletedAt.
    /// </summary>
    public TutorialsResponse Accept(Call call, AcceptTutorialRequest request) =>
        Change(call, Get(call, request.Id) with { State = TutorialPayload.Accepted, CurrentStep = 0 });

    public TutorialsResponse Update(Call call, UpdateTutorialRequest request)
    {
        // Get must come first: it refuses an unknown id, which would make the lookup of the step
        // count below throw.
        var tutorial = Get(call, request.Id);
        var last = data.Server.Sequences[request.Id];
        if (request.Step < 0 || request.Step > last) throw ServerError.BadInput($"The tutorial has {last} steps.");
        // The step may move back, but the first completion time stays. With 4 steps, reaching 4
        // sets CompletedAt, and a later update to 2 changes only CurrentStep.
        return Change(call, tutorial with
        {
            CurrentStep = request.Step,
            CompletedAt = tutorial.CompletedAt == 0 && request.Step == last ? call.Now : tutorial.CompletedAt,
        });
    }

    private TutorialsResponse Change(Call call, TutorialPayload tutorial)
    {
        call.State<TutorialState>().Tutorials[tutorial.Id] = tutorial;
        return List(call);
    }

    private TutorialPayload Get(Call call, string id) => data.Server.Sequences.ContainsKey(id)
        ? call.State<TutorialState>().Tutorials.GetValueOrDefault(id) with { Id = id }
        : throw ServerError.BadInput("There is no such tutorial.");
}

internal sealed class TutorialState : IPlayerState
{
    public static string Name => "tutorials";

    public Dictionary<string, TutorialPayload> Tutorials { get; set; } = [];
}

[GameData("tutorials")]
internal sealed class TutorialData : IGameData
{
    public ServerPart Server { get; set; } = new();

    public sealed class ServerPart
    {
        /// <summary>Number of steps by the name of the authored sequence.</summary>
        public Dictionary<string, int> Sequences { get; set; } = [];
    }

    public void Check(DataCheck check)
    {
        // With 0 steps, an update to step 0 would already complete the tutorial.
        foreach (var (id, steps) in Server.Sequences) check.That(steps > 0, $"server.sequences.{id}", "it has no steps.");
    }
}
