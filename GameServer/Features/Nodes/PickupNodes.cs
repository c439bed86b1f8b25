/*
 * Answers two calls about pickup nodes: one lists what the player has found for good, the other
 * takes a batch of collected nodes and pays their rewards. Collect passes over the entries that it
 * can't accept and still answers for the rest. Persistent finds stay in PickupNodeState by
 * instance id, and counters for the current minute in the same state limit how much is paid.
 * PickupNodeData supplies the definitions and checks them.
 */
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using GameServer.Features.Rewards;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.PickupNodes;
using Tarnwick.Utility.Constants;

namespace GameServer.Features.Nodes;

/// <summary>Things that lie about. A persistent one is found once, the others come back.</summary>
internal sealed class PickupNodes(PickupNodeData data, Rewards.Rewards rewards, Items items, Wallet wallet) : IFeature
{
    // The server doesn't know which instances a level has, so it limits the totals to more than a real player can reach.
    private const int MostPerInstanceAndMinute = 10;
    private const int MostPerMinute = 300;
    private const int MostPersistent = 2000;

    public void Register(ProcedureMap procedures)
    {
        procedures.List<ListRequest, PickupNodeRefreshResponse>(ServerRpcConstants.PickupNodes.LIST, (call, request) => new PickupNodeRefreshResponse
        {
            Config = request.IncludeConfig ? data.Config : null,
            PickupNodes = call.State<PickupNodeState>().Collected,
        });
        procedures.Action<PickupNodeCollectRequest, PickupNodeCollectResponse>(ServerRpcConstants.PickupNodes.COLLECT, Collect);
    }

    private PickupNodeCollectResponse Collect(Call call, PickupNodeCollectRequest request)
    {
        var state = call.State<PickupNodeState>();
        foreach (var node in request.Nodes)
        {
            if (node is not { Id: { } id, InstanceId: { Length: > 0 and <= 128 } instance } || !data.Config.PickupNodes.TryGetValue(id, out var definition))
                continue;
            // This runs before the skips below, so it also happens for an instance that was
            // collected earlier or is over a limit.
            items.Retell(call, definition.Reward.Items?.Keys);
            if (state.Collected.ContainsKey(instance)) continue;
            // && binds before ||, so a persistent node at the cap is refused without asking
            // CountsThisMinute, which would use up some of the minute's allowance.
            if (node.Persist && state.Collected.Count >= MostPersistent || !CountsThisMinute(call, state, instance)) continue;
            if (node.Persist) state.Collected[instance] = new PickupNodePayload { Id = id, CollectedTime = call.Now };
            rewards.Grant(call, definition.Reward);
        }
        return new PickupNodeCollectResponse { PickupNodes = state.Collected, Items = items.TellChanges(call), Wallet = wallet.Balances(call) };
    }

    private static bool CountsThisMinute(Call call, PickupNodeState state, string instance)
    {
        // Now / 60 numbers fixed minutes, so the window doesn't slide: at 119 it is 1, at 120 it
        // is 2 and the counts start again.
        if (state.Minute != call.Now / 60)
        {
            state.Minute = call.Now / 60;
            state.ThisMinute.Clear();
        }
        var count = state.ThisMinute.GetValueOrDefault(instance) + 1;
        // The count includes this pickup but the sum doesn't, hence > and >=: the tenth of one
        // instance passes and the eleventh fails, while a sum of 299 still lets the 300th in. A
        // refusal stores nothing.
        if (count > MostPerInstanceAndMinute || state.ThisMinute.Values.Sum() >= MostPerMinute) return false;
        state.ThisMinute[instance] = count;
        return true;
    }
}

internal sealed class PickupNodeState : IPlayerState
{
    public static string Name => "pickup_nodes";

    /// <summary>Persistent nodes by instance id.</summary>
    public Dictionary<string, PickupNodePayload> Collected { get; set; } = [];

    public long Minute { get; set; }
    public Dictionary<string, int> ThisMinute { get; set; } = [];
}

[GameData("pickup-nodes")]
internal sealed class PickupNodeData : IGameData
{
    public PickupNodeConfig Config { get; set; } = new();

    public void Check(DataCheck check)
    {
        foreach (var (id, node) in Config.PickupNodes)
        {
            check.That(!id.Contains('#') && !id.StartsWith("PickupNode_"), $"config.pickup_nodes.{id}", "ids have no # and no prefix here.");
            check.Reward($"config.pickup_nodes.{id}.reward", node.Reward);
        }
    }
}
