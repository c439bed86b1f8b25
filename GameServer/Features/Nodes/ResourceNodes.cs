using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using GameServer.Features.World;
using Tarnwick.Server.Payloads;
using Tarnwick.Server.ResourceNodes;
using Tarnwick.Utility.Constants;

namespace GameServer.Features.Nodes;

/// <summary>Trees, scrap heaps and the like: they give up their resources stage by stage and grow back.</summary>
internal sealed class ResourceNodes(ResourceNodeData data, Runs runs, Rewards.Rewards rewards, Items items, Wallet wallet) : IFeature
{
    public void Register(ProcedureMap procedures)
    {
        procedures.List<ListRequest, ResourceNodeRefreshResponse>(ServerRpcConstants.ResourceNodes.LIST, List);
        procedures.Action<ResourceNodeBulkUpdateRequest, ResourceNodeUpdateResponse>(ServerRpcConstants.ResourceNodes.UPDATE, Update);
    }

    private ResourceNodeRefreshResponse List(Call call, ListRequest request)
    {
        var touched = call.State<ResourceNodeState>().Nodes;
        // Only a starting session asks for the configuration. At any other time the client has the nodes on screen and couldn't follow.
        if (request.IncludeConfig) Regrow(call, touched);
        return new ResourceNodeRefreshResponse
        {
            Config = request.IncludeConfig ? data.Config : null,
            ResourceNodes = touched.ToDictionary(n => n.Key, n => new ResourceNodePayload { Id = n.Value.Id, State = n.Value.State, Stage = n.Value.Stage }),
        };
    }

    /// <summary>An entry that makes no sense is passed over, or the client would send its batch for ever.</summary>
    private ResourceNodeUpdateResponse Update(Call call, ResourceNodeBulkUpdateRequest request)
    {
        const int most = ResourceNodeBulkUpdateRequest.MostNodes;
        if (request.ResourceNodes.Length > most) throw ServerError.BadInput($"A report may have at most {most} nodes.");
        var yield = new ResourcesPayload();
        if (string.IsNullOrEmpty(request.Label))
            foreach (var node in request.ResourceNodes) Hit(call, call.State<ResourceNodeState>().Nodes, node, yield);
        else if (Runs.Gathering(call, request.Label) is { } run)
            foreach (var node in request.ResourceNodes) HitInRun(call, run, node);
        var reward = rewards.Grant(call, yield);
        return new ResourceNodeUpdateResponse { Reward = reward, Items = items.TellChanges(call), Wallet = wallet.Balances(call) };
    }

    /// <summary>The trunk takes each node's yield by itself, in the order in which the player got it.</summary>
    private void HitInRun(Call call, Run run, ResourceNodeUpdateRequest update)
    {
        var yield = new ResourcesPayload();
        Hit(call, run.Nodes, update, yield);
        runs.Load(run, yield);
    }

    private void Hit(Call call, Dictionary<string, TouchedNode> touched, ResourceNodeUpdateRequest update, ResourcesPayload yield)
    {
        if (update is not { Id: { } id, InstanceId: { Length: > 0 and <= 128 } instance } || !data.Config.ResourceNodes.TryGetValue(id, out var definition))
            return;
        if (update.InitialStage < 1 || update.InitialStage > definition.Stages || update.NewStage < 0) return;

        if (!touched.TryGetValue(instance, out var node))
            touched[instance] = node = new TouchedNode { Id = id, InitialStage = update.InitialStage, Stage = update.InitialStage };
        if (node.Id != id) return;
        node.State = update.State;
        items.Retell(call, definition.Resources.Items?.Keys);
        if (update.NewStage >= node.Stage) return;

        yield.Patch(Gained(definition.Resources.Items), Gained(definition.Resources.Currencies));
        node.Stage = update.NewStage;
        node.HitAt = call.Now;

        // Each stage holds an equal share, the last one also what cannot be shared.
        Dictionary<string, long>? Gained(Dictionary<string, long>? amounts) => amounts?.ToDictionary(a => a.Key, a =>
            a.Value / node.InitialStage * (node.Stage - update.NewStage) + (update.NewStage == 0 ? a.Value % node.InitialStage : 0));
    }

    /// <summary>A node that has grown back is forgotten, unless the story has unlocked or locked it.</summary>
    private void Regrow(Call call, Dictionary<string, TouchedNode> nodes)
    {
        foreach (var (instance, node) in nodes)
        {
            var known = data.Config.ResourceNodes.TryGetValue(node.Id, out var definition);
            var regrowth = data.Server.Regrowth.GetValueOrDefault(node.Id);
            if (known && (regrowth == 0 || node.HitAt == 0 || node.HitAt + regrowth > call.Now)) continue;
            if (!known || node.State == definition.State) nodes.Remove(instance);
            else (node.Stage, node.HitAt) = (node.InitialStage, 0);
        }
    }
}

internal sealed class ResourceNodeState : IPlayerState
{
    public static string Name => "resource_nodes";

    /// <summary>By instance id.</summary>
    public Dictionary<string, TouchedNode> Nodes { get; set; } = [];
}

internal sealed class TouchedNode
{
    public string Id { get; set; } = "";
    public int State { get; set; }

    /// <summary>As the level first told it. Shares are counted from it, whatever later updates say.</summary>
    public int InitialStage { get; set; }
    public int Stage { get; set; }

    /// <summary>0 while only its state has changed.</summary>
    public long HitAt { get; set; }
}
