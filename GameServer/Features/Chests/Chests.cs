/*
 * Opens chests by the variant the client names and remembers those opened in town. Open checks the
 * chest against ChestData, then hands a request with a label to Runs, or rolls the reward itself
 * and records it in ChestState under the instance id. Reply reads the item changes and balances
 * last, so that they include the reward. ChestData.Check guarantees the variant keys that Open
 * parses as numbers.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using GameServer.Features.Rewards;
using GameServer.Features.World;
using Tarnwick.Server.Chests;
using Tarnwick.Server.Payloads;
using Tarnwick.Utility.Constants;

namespace GameServer.Features.Chests;

/// <summary>A chest is rolled when it is opened. One in town opens once and pays at once; one in a run adds to the run's loot.</summary>
internal sealed class Chests(ChestData data, Runs runs, Rewards.Rewards rewards, Items items, Wallet wallet) : IFeature
{
    public void Register(ProcedureMap procedures)
    {
        procedures.List<ListRequest, ChestRefreshResponse>(ServerRpcConstants.Chests.LIST, (call, request) => new ChestRefreshResponse
        {
            Config = request.IncludeConfig ? data.Config : null,
            Chests = call.State<ChestState>().Opened,
        });
        procedures.Action<ChestOpenRequest, ChestOpenResponse>(ServerRpcConstants.Chests.OPEN, Open);
    }

    private ChestOpenResponse Open(Call call, ChestOpenRequest request)
    {
        // Only configured keys get past this check, and Check makes them "0", "1" and so on, so
        // int.Parse below can't fail on the variant.
        if (!data.Config.Chests.TryGetValue(request.Id, out var chest) || !chest.Variants.TryGetValue(request.Variant, out var variant))
            throw new Refusal("There is no such chest.");
        // A label means a chest in a run. This path returns before ChestState is touched, so the
        // rule of opening once below doesn't apply to it.
        if (!string.IsNullOrEmpty(request.Label))
            return Reply(call, runs.OpenChest(call, request.Label, request.Id, int.Parse(request.Variant, CultureInfo.InvariantCulture), variant.Reward));
        // The instance id becomes a key in the player's state, so its length is limited.
        if (request.InstanceId is not { Length: > 0 and <= 128 } instance) throw new Refusal("There is no such chest.");
        var opened = call.State<ChestState>().Opened;
        if (opened.ContainsKey(instance)) throw new Refusal("The chest is open already.");

        var reward = rewards.Roll(call, variant.Reward);
        // The rolled reward is stored with the chest, so LIST later shows what was in it.
        opened[instance] = new ChestPayload { Id = request.Id, InstanceId = instance, Reward = reward, OpenedAt = call.Now };
        return Reply(call, reward);
    }

    private ChestOpenResponse Reply(Call call, RewardPayload reward) =>
        new() { Reward = reward, Items = items.TellChanges(call), Wallet = wallet.Balances(call) };
}

internal sealed class ChestState : IPlayerState
{
    public static string Name => "chests";

    /// <summary>The opened chests by instance id.</summary>
    public Dictionary<string, ChestPayload> Opened { get; set; } = [];
}

[GameData("chests")]
internal sealed class ChestData : IGameData
{
    public ChestConfig Config { get; set; } = new();

    public void Check(DataCheck check)
    {
        foreach (var (id, chest) in Config.Chests)
        {
            var where = $"config.chests.{id}";
            check.That(chest.Id == id && !id.Contains('#'), where, "its id must equal its key and have no #.");
            // With 3 variants, the keys "0", "1" and "2" must all exist, which leaves no room for
            // any other key.
            check.That(Enumerable.Range(0, chest.Variants.Count).All(number => chest.Variants.ContainsKey($"{number}")),
                $"{where}.variants", "variants count from 0 without gaps.");
            foreach (var (key, variant) in chest.Variants) check.Reward($"{where}.variants.{key}.reward", variant.Reward);
        }
    }
}
