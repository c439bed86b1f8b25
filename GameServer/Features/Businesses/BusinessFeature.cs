/*
 * Handles the player's calls on businesses: list, unlock, upgrade, complete, component upgrade and
 * claim. A timed upgrade takes two calls: Upgrade checks and pays through PayNextLevel and starts
 * a timer, and Complete ends that timer and raises the level. UpgradeAtOnce does both in one call
 * for an extra price by the minute. Owned finds the business in the player's state for all calls
 * that need an unlocked one, BusinessRules does the computing, and WithBalances adds the item
 * changes and balances to most replies.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Inventory;
using GameServer.Features.ItemUpgrades;
using GameServer.Features.Timers;
using Tarnwick.Server.Businesses.Payloads;
using Tarnwick.Server.Payloads;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.Business;

namespace GameServer.Features.Businesses;

/// <summary>Tells other features which businesses the player has, and at which level.</summary>
internal sealed class BusinessLevels : IBusinessLevels, IOwnershipSource
{
    /// <summary>
    /// Takes the highest level among the player's instances of this kind, so levels 2 and 5 give 5.
    /// Without an instance the result is 0, the same as for one that is unlocked but not built.
    /// </summary>
    public int Level(Call call, string businessId) => OfKind(call, businessId).Select(business => business.Level).DefaultIfEmpty().Max();

    /// <summary>
    /// An unlocked business counts as owned even at level 0. Any kind other than "business" gives
    /// false.
    /// </summary>
    public bool Owns(Call call, string kind, string id) => kind == "business" && OfKind(call, id).Any();

    private static IEnumerable<OwnedBusiness> OfKind(Call call, string id) =>
        call.State<BusinessState>().Businesses.Values.Where(business => business.Id == id);
}

/// <summary>Unlocks, builds and upgrades businesses and their components, and pays out their safes.</summary>
internal sealed class BusinessFeature(
    BusinessData data, BusinessRules rules, BusinessLevels levels, TimerData timerData, JobTimers timers, Costs costs, Items items, Wallet wallet) : IFeature
{
    /// <summary>
    /// BusinessLines starts its timers under this name too, so restored upgrades belong to the same
    /// system as those started in play.
    /// </summary>
    public const string TimerSystem = "Business";

    public void Register(ProcedureMap procedures)
    {
        procedures.List<ListRequest, BusinessRefreshResponse>(Rpc.LIST, (call, request) => new BusinessRefreshResponse
        {
            Config = request.IncludeConfig ? data.Config : null,
            Businesses = call.State<BusinessState>().Businesses.ToDictionary(entry => entry.Key, entry => rules.Describe(entry.Value)),
        });
        procedures.Action<BusinessUnlockRequest, BusinessUnlockResponse>(Rpc.UNLOCK, (call, request) =>
            new BusinessUnlockResponse { Business = rules.Describe(rules.Unlock(call, request.Id, request.InstanceId)) });
        procedures.Action<BusinessUpgradeRequest, BusinessUpgradeResponse>(Rpc.UPGRADE, Upgrade);
        procedures.Action<BusinessCompleteRequest, BusinessInstantUpgradeResponse>(Rpc.INSTANT_UPGRADE, UpgradeAtOnce);
        procedures.Action<BusinessCompleteRequest, BusinessCompleteResponse>(Rpc.COMPLETE, Complete);
        procedures.Action<BusinessComponentUpgradeRequest, BusinessComponentUpgradeResponse>(Rpc.COMPONENT_UPGRADE, UpgradeComponent);
        procedures.Action<BusinessClaimRequest, BusinessClaimResponse>(Rpc.CLAIM, Claim);
    }

    private BusinessUpgradeResponse Upgrade(Call call, BusinessUpgradeRequest request)
    {
        // The cost is taken now, but the level stays as it is until Complete finds the timer. The
        // timer is kept under the instance id, by which Complete and PayNextLevel look it up.
        var seconds = PayNextLevel(call, Owned(call, request.Id, request.InstanceId));
        return WithBalances(call, new BusinessUpgradeResponse { Timer = timers.Start(call, TimerSystem, request.InstanceId, seconds) });
    }

    private BusinessInstantUpgradeResponse UpgradeAtOnce(Call call, BusinessCompleteRequest request)
    {
        var business = Owned(call, request.Id, request.InstanceId);
        // Whole minutes are charged, rounded down but at least one: 150 seconds count as 2
        // minutes, 45 seconds as 1. At 5 a minute that makes 10 and 5. PayNextLevel has already
        // taken the normal cost, so this comes on top of it.
        var minutes = Math.Max(1, PayNextLevel(call, business) / 60);
        foreach (var (currency, perMinute) in timerData.Config.CompleteCost) wallet.Take(call, currency, minutes * perMinute);
        rules.RaiseLevel(call, business);
        return WithBalances(call, new BusinessInstantUpgradeResponse { Business = rules.Describe(business) });
    }

    /// <summary>Without a timer this changes nothing, so a completion may safely be sent twice.</summary>
    private BusinessCompleteResponse Complete(Call call, BusinessCompleteRequest request)
    {
        var business = Owned(call, request.Id, request.InstanceId);
        if (timers.Find(call, business.InstanceId) is not null)
        {
            timers.Finish(call, business.InstanceId);
            rules.RaiseLevel(call, business);
        }
        return new BusinessCompleteResponse { Business = rules.Describe(business) };
    }

    private BusinessComponentUpgradeResponse UpgradeComponent(Call call, BusinessComponentUpgradeRequest request)
    {
        var business = Owned(call, request.BusinessId, request.BusinessInstanceId);
        // Anything from the first # on is dropped, because components are stored by their record
        // id: "x#2" becomes "x", and "x" stays as it is.
        var id = request.ComponentId.Split('#')[0];
        if (!business.Components.TryGetValue(id, out var level) || business.ComponentInstanceId(id) != request.ComponentInstanceId)
            throw new Refusal("This business has no such component.");
        // The cap is twice the business level: at business level 3 a component can go from 5 to 6,
        // but not from 6 to 7.
        if (level >= business.ComponentCap()) throw new Refusal("This component needs a higher business level.");
        // The cost is computed from the level before the increase, so the increment has to come
        // after the payment.
        costs.Pay(call, rules.ComponentCost(id, level));
        business.Components[id]++;
        return WithBalances(call, new BusinessComponentUpgradeResponse { Business = rules.Describe(business) });
    }

    private BusinessClaimResponse Claim(Call call, BusinessClaimRequest request)
    {
        var business = Owned(call, request.Id, request.InstanceId);
        // ClaimedYieldAt is first set when the business reaches level 1. Before that it is 0, and
        // the elapsed time would be counted from there.
        if (business.Level == 0) throw new Refusal("This business is not built yet.");
        var yield = rules.Yield(call, business);
        foreach (var (id, amount) in yield.Currencies ?? []) wallet.Add(call, id, amount);
        // An item line of 0 is skipped, while a currency line is added whatever its amount.
        foreach (var (id, amount) in yield.Items ?? [])
            if (amount > 0) items.Add(call, id, amount);
        // The count restarts in full, even if the yield was cut to the capacity or came to 0.
        // Yield must therefore be computed before this line, and time beyond a full safe brings
        // nothing.
        business.ClaimedYieldAt = call.Now;
        return WithBalances(call, new BusinessClaimResponse { Yield = yield });
    }

    /// <summary>Checks every condition of the next level and takes its cost. Returns the seconds that the upgrade takes.</summary>
    private long PayNextLevel(Call call, OwnedBusiness business)
    {
        // Refuses at the top level before anything else is looked at. The payment comes last,
        // after all the refusals.
        var next = rules.NextLevel(business);
        if (timers.Find(call, business.InstanceId) is not null) throw new Refusal("This business is already being upgraded.");
        // A parent must already be at the level this business is about to reach: to go from 2 to
        // 3, each parent needs at least 3. A parent that is not owned has level 0 and so blocks
        // even the first level.
        foreach (var parent in data.Config.Businesses[business.Id].ParentBusinesses ?? [])
            if (levels.Level(call, parent) <= business.Level) throw new Refusal($"This upgrade needs {parent} at level {business.Level + 1}.");
        // Only required components hold an upgrade back. At level 2 they must be at 4; at level 0
        // there are no components yet, so the first level passes.
        foreach (var (id, level) in business.Components)
            if (data.Config.Components[id].Required && level < business.ComponentCap())
                throw new Refusal($"This upgrade needs {id} at level {business.ComponentCap()}.");
        costs.Pay(call, next.Cost);
        return next.Duration;
    }

    /// <summary>
    /// The instance id is the key, and the kind must match as well, so a request that mixes two
    /// businesses is refused.
    /// </summary>
    private static OwnedBusiness Owned(Call call, string id, string instanceId) =>
        call.State<BusinessState>().Businesses.TryGetValue(instanceId, out var business) && business.Id == id
            ? business
            : throw new Refusal("This business is not unlocked.");

    /// <summary>
    /// Call it after the last change to items and wallet, since it reports both as they stand at
    /// that moment.
    /// </summary>
    private T WithBalances<T>(Call call, T reply) where T : IInventoryResponse
    {
        (reply.Items, reply.Wallet) = (items.TellChanges(call), wallet.Balances(call));
        return reply;
    }
}
