/*
 * Keeps for each player when a cutscene was first started and first completed. Both actions fetch
 * a copy through Get and store it under its id only while the time in question is still 0, so
 * later calls leave the first time in place. CutsceneData lists the names that TutorialLines can
 * mark as seen.
 */
using System.Collections.Generic;
using GameServer.Core;
using Tarnwick.Server.Cutscenes;
using Tarnwick.Utility.Constants;

namespace GameServer.Features.Story;

/// <summary>Which cutscenes were seen, and when first.</summary>
internal sealed class Cutscenes : IFeature
{
    private const int LongestId = 128;

    public void Register(ProcedureMap procedures)
    {
        procedures.List(ServerRpcConstants.Cutscenes.LIST, call => new CutsceneRefreshResponse { Cutscenes = call.State<CutsceneState>().Cutscenes });
        procedures.Action<CutsceneStartRequest>(ServerRpcConstants.Cutscenes.START, (call, request) =>
        {
            var cutscene = Get(call, request.Id);
            if (cutscene.StartedAt == 0) call.State<CutsceneState>().Cutscenes[request.Id] = cutscene with { StartedAt = call.Now };
        });
        procedures.Action<CutsceneCompleteRequest>(ServerRpcConstants.Cutscenes.COMPLETE, (call, request) =>
        {
            // No earlier start is needed: a cutscene that is completed first has a StartedAt of 0
            // until a start arrives.
            var cutscene = Get(call, request.Id);
            if (cutscene.CompletedAt == 0) call.State<CutsceneState>().Cutscenes[request.Id] = cutscene with { CompletedAt = call.Now };
        });
    }

    /// <summary>
    /// An id without an entry yields a payload whose times are 0. Nothing is stored here, so
    /// callers must write their changed copy back. Ids outside 1 to 128 characters are bad input.
    /// </summary>
    private static CutscenePayload Get(Call call, string id) => id.Length is > 0 and <= LongestId
        ? call.State<CutsceneState>().Cutscenes.GetValueOrDefault(id) with { Id = id }
        : throw ServerError.BadInput("This is no cutscene.");
}

internal sealed class CutsceneState : IPlayerState
{
    public static string Name => "cutscenes";

    public Dictionary<string, CutscenePayload> Cutscenes { get; set; } = [];
}

[GameData("cutscenes")]
internal sealed class CutsceneData : IGameData
{
    public ServerPart Server { get; set; } = new();

    public sealed class ServerPart
    {
        /// <summary>The names of the authored cutscenes, which saved games can mark as seen.</summary>
        public List<string> Cutscenes { get; set; } = [];
    }

    public void Check(DataCheck check) => check.That(!Server.Cutscenes.Contains(""), "server.cutscenes", "a name is empty.");
}
