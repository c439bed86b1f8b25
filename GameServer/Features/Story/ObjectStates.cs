/*
 * Stores one number per object id for each player, where an update overwrites the ids it names and
 * leaves the others as they were.
 */
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using Tarnwick.Server.ObjectStates;
using Tarnwick.Utility.Constants;

namespace GameServer.Features.Story;

/// <summary>Numbers that objects of the levels keep: an opened gate, an unlocked zone.</summary>
internal sealed class ObjectStates : IFeature
{
    private const int LongestId = 128;

    public void Register(ProcedureMap procedures)
    {
        procedures.List(ServerRpcConstants.ObjectStates.LIST, call => new ObjectStateResponsePayload { ObjectStates = call.State<ObjectStateState>().States });
        procedures.Action<ObjectStateUpdateRequest, ObjectStateResponsePayload>(ServerRpcConstants.ObjectStates.UPDATE, (call, request) =>
        {
            // Entries with an empty id or one above 128 characters are dropped without an error,
            // and the reply holds only what was written. An update of "gate" to 1 and "" to 2
            // stores and returns just "gate".
            var written = request.ObjectStates.Where(s => s.Key.Length is > 0 and <= LongestId).ToDictionary();
            foreach (var (id, state) in written) call.State<ObjectStateState>().States[id] = state;
            return new ObjectStateResponsePayload { ObjectStates = written };
        });
    }
}

internal sealed class ObjectStateState : IPlayerState
{
    public static string Name => "object_states";

    public Dictionary<string, int> States { get; set; } = [];
}
