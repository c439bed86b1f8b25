/*
 * Answers the backend calls for the wallet, for gifts of currencies and items, and for a few lists
 * that are sent empty. Register binds each call to its handler. Both gift calls wrap their request
 * in a ResourcesPayload and go through Grant, which checks the mode and the amounts before Rewards
 * applies the gift. The currency gift then reads the wallet again, so its reply holds the balances
 * after the gift.
 */
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Payloads;

namespace GameServer.Features.Backend;

/// <summary>What the meta-game backend offers beside store, energies and tutorials.</summary>
internal sealed class BackendFeature(Wallet wallet, Rewards.Rewards rewards) : IFeature
{
    private const int MostAtOnce = 1_000_000;

    public void Register(ProcedureMap procedures)
    {
        procedures.List(BackendRpcConstants.Refresh, _ => new object());
        procedures.List(BackendRpcConstants.Wallet, Wallet);
        procedures.Action<GrantCurrenciesRequest, WalletPayload>(BackendRpcConstants.Grant, (call, request) =>
        {
            Grant(call, new ResourcesPayload { Currencies = request.Currencies });
            return Wallet(call);
        });
        procedures.Action<GrantItemsRequest>(BackendRpcConstants.GrantItems, (call, request) => Grant(call, new ResourcesPayload { Items = request.Items }));

        procedures.List(BackendRpcConstants.ListStats, _ => new Dictionary<string, object[]> { ["stats"] = [] });
        procedures.List(BackendRpcConstants.ListAchievements, _ => new Dictionary<string, object[]> { ["achievements"] = [] });
        procedures.List(BackendRpcConstants.ListIncentives, _ => new Dictionary<string, object[]> { ["incentives"] = [] });
    }

    private WalletPayload Wallet(Call call) => new() { Currencies = wallet.Balances(call) };

    /// <summary>Gifts on request are a tool for developers.</summary>
    private void Grant(Call call, ResourcesPayload gift)
    {
        if (!call.Developer) throw new Refusal("Only a server in developer mode grants on request.");
        // Runs over the amounts before anything is granted, so one bad amount refuses the whole
        // gift. 0 and 1,000,000 pass; -1 and 1,000,001 do not.
        if (gift.Values.Values.Any(amount => amount is < 0 or > MostAtOnce)) throw ServerError.BadInput("An amount is out of range.");
        rewards.Grant(call, gift);
    }
}
