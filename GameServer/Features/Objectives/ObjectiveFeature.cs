/*
 * Keeps each player's progress on objectives and pays for the completed ones. Updates and claims
 * both go through Find, which needs the collection, the catalogue and the id to match the data. An
 * update moves the progress and sets or clears the completion time; a claim needs that time,
 * stamps the entry and may start the catalogue over. ObjectiveState is shared with ObjectiveLines,
 * which writes entries directly, and with RunObjectives, which clears them when a run starts and
 * reads them to see whether it is done.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using Tarnwick.Server.Objectives;
using Tarnwick.Server.Payloads;
using Tarnwick.Utility.Constants;

namespace GameServer.Features.Objectives;

/// <summary>Progress of objectives. The client reports it; entries that make no sense are passed over.</summary>
internal sealed class ObjectiveFeature(ObjectiveData data, Rewards.Rewards rewards, Items items, Wallet wallet, IEnumerable<IOwnershipSource> ownership)
    : IFeature
{
    public void Register(ProcedureMap procedures)
    {
        procedures.List<ListRequest, ObjectiveRefreshResponse>(ServerRpcConstants.Objectives.LIST, (call, request) => new ObjectiveRefreshResponse
        {
            Config = request.IncludeConfig ? data.Config : null,
            // Progress of what a designer has taken out stays stored, but nobody sees it.
            Objectives = call.State<ObjectiveState>().Objectives.Where(o => Find(o.Value.Collection, o.Value.Catalogue, o.Key) != null).ToDictionary(),
        });
        procedures.Action<ObjectiveBulkUpdateRequest>(ServerRpcConstants.Objectives.UPDATE, (call, request) =>
        {
            foreach (var update in request.Updates) Update(call, update);
        });
        procedures.Action<ObjectiveBulkClaimRequest, ObjectiveClaimResponse>(ServerRpcConstants.Objectives.CLAIM, Claim);
    }

    private void Update(Call call, ObjectiveUpdateRequest update)
    {
        if (Find(update.Collection, update.Catalogue, update.Id) is not { } objective) return;
        var all = call.State<ObjectiveState>().Objectives;
        // The payload is a value type, so a missing entry reads as zeros: no progress, not
        // completed and not claimed.
        var current = all.GetValueOrDefault(objective.Id);
        // A claimed objective is frozen. Requirements are asked for a gain alone; a step of zero
        // or less passes without them.
        if (current.ClaimedAt > 0 || update.Progress > 0 && !Meets(call, objective.Requirements)) return;
        // The request carries a step, not a total. The sum is made as a long so that a large step
        // can't overflow before the clamp. With a maximum of 5, 3 plus 4 gives 5 and 3 minus 4
        // gives 0.
        var progress = (int)Math.Clamp((long)current.Progress + update.Progress, 0, objective.MaxProgress);
        // Equal progress may still need a write: if the data raises a maximum from 3 to 5, an
        // entry completed at 3 keeps its progress but must lose its completion time.
        if (progress == current.Progress && current.CompletedAt > 0 == (progress == objective.MaxProgress)) return;
        // The first completion time survives while the progress stays at the maximum. ClaimedAt
        // can be left at 0 because claimed entries have returned above.
        all[objective.Id] = new ObjectivePayload
        {
            Collection = update.Collection!,
            Catalogue = update.Catalogue!,
            Id = objective.Id,
            Progress = progress,
            CompletedAt = progress < objective.MaxProgress ? 0 : current.CompletedAt > 0 ? current.CompletedAt : call.Now,
        };
    }

    private ObjectiveClaimResponse Claim(Call call, ObjectiveBulkClaimRequest request)
    {
        var all = call.State<ObjectiveState>().Objectives;
        var claimed = new List<RewardPayload>();
        foreach (var claim in request.Requests)
        {
            if (Find(claim.Collection, claim.Catalogue, claim.Id) is not { } objective) continue;
            var current = all.GetValueOrDefault(objective.Id);
            if (current.CompletedAt == 0 || current.ClaimedAt > 0) continue;
            // The stamp makes a repeated claim in the same batch fail the test above. If the
            // catalogue starts over instead, the entry is gone and its CompletedAt reads as 0,
            // which fails too.
            all[objective.Id] = current with { ClaimedAt = call.Now };
            claimed.Add(objective.Reward);
            // Indexing without a test works here because Find has already found both keys.
            StartOver(call.State<ObjectiveState>(), data.Config.Collections[claim.Collection!][claim.Catalogue!]);
        }
        return new ObjectiveClaimResponse { Reward = rewards.Grant(call, claimed), Items = items.TellChanges(call), Wallet = wallet.Balances(call) };
    }

    /// <summary>A repeatable catalogue begins again once everything in it is claimed.</summary>
    private static void StartOver(ObjectiveState state, ObjectiveCatalogueDefinition catalogue)
    {
        // An objective without an entry has ClaimedAt 0, so it holds the catalogue back like an
        // unclaimed one. With a single objective, its claim starts the catalogue over at once.
        if (!catalogue.Repeatable || catalogue.Objectives.Any(o => state.Objectives.GetValueOrDefault(o.Id).ClaimedAt == 0)) return;
        foreach (var objective in catalogue.Objectives)
        {
            state.Objectives.Remove(objective.Id);
            // The entry is gone by now, so this is what lets RunObjectives.AllDone still count the
            // objective.
            state.StartedOver.Add(objective.Id);
        }
    }

    private ObjectiveDefinition? Find(string? collection, string? catalogue, string? id) =>
        collection != null && catalogue != null
        && data.Config.Collections.TryGetValue(collection, out var catalogues) && catalogues.TryGetValue(catalogue, out var definition)
            ? definition.Objectives.FirstOrDefault(o => o.Id == id)
            : null;

    /// <summary>What an objective names, the player must have.</summary>
    private bool Meets(Call call, IObjectiveRequirementsPayload? requirements) => requirements switch
    {
        BusinessObjectiveRequirementsPayload r => Owns(call, "business", r.BusinessId),
        BusinessComponentObjectiveRequirementsPayload r => Owns(call, "business", r.BusinessId),
        VehicleObjectiveRequirementsPayload r => Owns(call, "vehicle", r.VehicleId),
        ToolCraftingObjectiveRequirements r => Owns(call, "tool", r.ToolId),
        HeistObjectiveRequirements r => Owns(call, "heist", r.HeistId),
        DistrictObjectiveRequirementPayload r => Owns(call, "won_district", r.DistrictId),
        _ => true,
    };

    private bool Owns(Call call, string kind, string id) => ownership.Any(h => h.Owns(call, kind, id));
}

internal sealed class ObjectiveState : IPlayerState
{
    public static string Name => "objectives";

    /// <summary>
    /// By objective id alone, which is why ObjectiveData.Check wants ids to be unique across
    /// collections.
    /// </summary>
    public Dictionary<string, ObjectivePayload> Objectives { get; set; } = [];

    /// <summary>The objectives that were claimed and have started over since their run began.</summary>
    public HashSet<string> StartedOver { get; set; } = [];
}
