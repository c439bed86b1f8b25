/*
 * Lets clients list, skip and complete the timers that JobTimers keeps, and start and dispose of
 * the one booster timer. Skip and Complete look their timer up through Get, which hides the shop's
 * timers, and write a changed copy back under the same id. Neither deletes the entry: the feature
 * that owns the job does that with JobTimers.Finish. Start and Dispose accept only the booster,
 * which has no such owner, and so remove its entry here.
 */
using System;
using System.Collections.Generic;
using GameServer.Core;
using GameServer.Features.Economy;
using GameServer.Features.Shop;
using Tarnwick.Server.Timers.Payloads;
using Tarnwick.Server.Timers.Payloads.Requests;
using Tarnwick.Server.Timers.Payloads.Responses;
using Tarnwick.Utility.Constants;

namespace GameServer.Features.Timers;

/// <summary>Lists and shortens timers. Of its own accord a client may only start the free booster's.</summary>
internal sealed class TimerFeature(TimerData data, JobTimers timers, Wallet wallet) : IFeature
{
    private const string BoosterSystem = "PlayerBooster";
    private const string BoosterId = "PlayerBooster_Timer";
    private const int LongestBooster = 180;

    public void Register(ProcedureMap procedures)
    {
        procedures.List(ServerRpcConstants.Timers.LIST, List);
        procedures.Action<StartTimerRequest, UpdateTimerResponse>(ServerRpcConstants.Timers.START, Start);
        procedures.Action<UpdateTimerRequest, UpdateTimerResponse>(ServerRpcConstants.Timers.SKIP, Skip);
        procedures.Action<UpdateTimerRequest, CompleteTimerResponse>(ServerRpcConstants.Timers.COMPLETE, Complete);
        procedures.Action<UpdateTimerRequest, UpdateTimerResponse>(ServerRpcConstants.Timers.DISPOSE, Dispose);
    }

    /// <summary>
    /// The timers hold absolute times, so CurrentTime is what a client needs to work out the
    /// seconds left.
    /// </summary>
    private UpdateTimerResponse List(Call call) => new() { Timers = timers.All(call), Config = data.Config, CurrentTime = call.Now };

    private UpdateTimerResponse Start(Call call, StartTimerRequest request)
    {
        if (request is not { System: BoosterSystem, Id: BoosterId }) throw new Refusal("Only the booster's timer is started like this.");
        if (request.Duration is < 1 or > LongestBooster) throw ServerError.BadInput($"The booster lasts 1 to {LongestBooster} seconds.");
        // JobTimers.Start refuses an id that is in the map, even when its time is up. A finished
        // booster is therefore removed first, while one that still runs stays and makes the start
        // fail.
        if (timers.Find(call, BoosterId) is { } running && JobTimers.IsOver(call, running)) timers.All(call).Remove(BoosterId);
        timers.Start(call, BoosterSystem, BoosterId, request.Duration);
        return List(call);
    }

    /// <summary>After a watched ad.</summary>
    private UpdateTimerResponse Skip(Call call, UpdateTimerRequest request)
    {
        var timer = Get(call, request.Id);
        if (timer.CompleteAt - call.Now > data.Config.SkipAdAvailableMax) throw new Refusal("This timer is still too long for a skip.");
        // A finished timer is left as it is. The new end is never before now: with 100 seconds
        // left and a skip of 300, CompleteAt becomes now, which IsOver already counts as done.
        if (!JobTimers.IsOver(call, timer))
            timers.All(call)[timer.Id] = timer with { CompleteAt = Math.Max(call.Now, timer.CompleteAt - data.Config.SkipSeconds) };
        return List(call);
    }

    private CompleteTimerResponse Complete(Call call, UpdateTimerRequest request)
    {
        var timer = Get(call, request.Id);
        // A timer that was completed before is returned unchanged, so a repeated request isn't
        // charged again.
        if (timer.CompletedAt == 0)
        {
            var remaining = timer.CompleteAt - call.Now;
            // At or below AutoComplete seconds, completion is free, also when the time is already
            // up. Above it each currency is charged by started fractions: 61 seconds at 5 per
            // minute cost (305 + 59) / 60 = 6.
            if (remaining > data.Config.AutoComplete)
                foreach (var (currency, perMinute) in data.Config.CompleteCost) wallet.Take(call, currency, Price(perMinute, remaining));
            // The entry stays in the map with CompletedAt set, since JobTimers.Finish must still
            // find it when the job is claimed.
            timer = timers.All(call)[timer.Id] = timer with { CompleteAt = call.Now, CompletedAt = call.Now };
        }
        return new CompleteTimerResponse
        {
            Timers = new Dictionary<string, TimerPayload> { [timer.Id] = timer },
            Config = data.Config,
            Wallet = wallet.Balances(call),
            CurrentTime = call.Now,
        };
    }

    private UpdateTimerResponse Dispose(Call call, UpdateTimerRequest request)
    {
        if (request.Id != BoosterId) throw new Refusal("Only the booster's timer is disposed like this.");
        // The booster may be removed while it runs, and removing a missing one does nothing.
        timers.All(call).Remove(BoosterId);
        return List(call);
    }

    /// <summary>The shop's timers can't be shortened, or its daily offers could be had again.</summary>
    private TimerPayload Get(Call call, string id) => timers.Find(call, id) is { System: not (ShopOffers.TimerSystem or ShopModules.TimerSystem) } timer
        ? timer
        : throw new Refusal("There is no such timer.");

    /// <summary>The amount per minute times the remaining minutes, at least one, rounded up.</summary>
    private static long Price(long perMinute, long remaining) => (perMinute * Math.Max(60, remaining) + 59) / 60;
}
