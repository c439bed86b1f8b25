/*
 * Stores, for each player, which scene watchers have already reacted to an objective being
 * completed or claimed. The list is built from the watchers in ObjectiveWatcherData and filled in
 * with the stored flags, so a flag whose watcher has left the data stays stored but isn't sent.
 * The client reports flags through Update, and ObjectiveLines sets them through MarkFired when a
 * saved game claims an objective. Both write the same dictionary under the text that Key builds.
 */
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using Tarnwick.Server.ObjectiveWatchers;
using Tarnwick.Utility.Constants;

namespace GameServer.Features.Objectives;

/// <summary>Scene watchers that react once to an objective. Their flags live here so that they do not react again.</summary>
internal sealed class ObjectiveWatchers(ObjectiveWatcherData data) : IFeature
{
    /// <summary>
    /// These names are part of the stored keys and of the answer to the client, so renaming one
    /// would lose the flags saved under it.
    /// </summary>
    private static readonly string[] States = ["completed", "claimed"];

    public void Register(ProcedureMap procedures)
    {
        procedures.List(ServerRpcConstants.ObjectiveWatcher.LIST, call => new ObjectiveWatcherListResponse
        {
            Watchers = data.Server.Watchers.ToDictionary(w => w.Key, w => new ObjectiveWatcherPayload
            {
                Id = w.Key,
                Objectives = w.Value.ToDictionary(o => o, o => Flags(call, w.Key, o)),
            }),
        });
        procedures.Action<ObjectiveWatcherBulkUpdateRequest>(ServerRpcConstants.ObjectiveWatcher.UPDATE, (call, request) =>
        {
            foreach (var update in request.Updates) Update(call, update);
        });
    }

    /// <summary>No watcher of this objective will react to it any more.</summary>
    public void MarkFired(Call call, string objective)
    {
        // Both states are marked, because a claimed objective has been completed as well.
        foreach (var (watcher, _) in data.Server.Watchers.Where(watcher => watcher.Value.Contains(objective)))
            foreach (var state in States) call.State<ObjectiveWatcherState>().Fired[Key(watcher, objective, state)] = true;
    }

    private static IReadOnlyDictionary<string, bool> Flags(Call call, string watcher, string objective)
    {
        var set = call.State<ObjectiveWatcherState>().Fired;
        // A flag that was never stored reads as false, so a new watcher in the data needs no
        // change to saved players.
        return States.ToDictionary(state => state, state => set.GetValueOrDefault(Key(watcher, objective, state)));
    }

    private void Update(Call call, ObjectiveWatcherUpdateRequest update)
    {
        if (update is not { WatcherId: { } watcher, ObjectiveId: { } objective, States: { } states }) return;
        // Pairs that the data doesn't know are dropped, so reports can't fill the state with keys
        // of their own making.
        if (!data.Server.Watchers.TryGetValue(watcher, out var objectives) || !objectives.Contains(objective)) return;
        // Going through States rather than the request ignores other names. A state that the
        // request leaves out keeps its flag, and a false that is sent clears it.
        foreach (var state in States)
            if (states.TryGetValue(state, out var fired)) call.State<ObjectiveWatcherState>().Fired[Key(watcher, objective, state)] = fired;
    }

    private static string Key(string watcher, string objective, string state) => $"{watcher}/{objective}/{state}";
}

internal sealed class ObjectiveWatcherState : IPlayerState
{
    public static string Name => "objective_watchers";

    /// <summary>By watcher, objective and state.</summary>
    public Dictionary<string, bool> Fired { get; set; } = [];
}

[GameData("objective-watchers")]
internal sealed class ObjectiveWatcherData : IGameData
{
    public ServerPart Server { get; set; } = new();

    public sealed class ServerPart
    {
        /// <summary>The objectives that each watcher of the levels follows.</summary>
        public Dictionary<string, string[]> Watchers { get; set; } = [];
    }

    public void Check(DataCheck check)
    {
        // Ids builds its list anew at each read, so it is taken once before the loop.
        var objectives = check.Data<ObjectiveData>().Ids;
        foreach (var (watcher, watched) in Server.Watchers)
            check.Known($"server.watchers.{watcher}", "objective", watched, objectives);
    }
}
