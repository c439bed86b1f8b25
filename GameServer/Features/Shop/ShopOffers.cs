using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Objectives;
using GameServer.Features.Store;
using GameServer.Features.Timers;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Shop;

namespace GameServer.Features.Shop;

/// <summary>Keeps which offers are unlocked and claimed, and enforces chains, bundles, lifetimes and cool-downs.</summary>
internal sealed class ShopOffers(StoreData store, JobTimers timers) : IService
{
    public const string TimerSystem = "ShopOffer";

    private readonly Dictionary<string, StoreItem> _items = store.Server.Items.ToDictionary(item => item.Id);

    public IEnumerable<string> Ids => _items.Keys;

    public StoreItem Find(string id) => _items.GetValueOrDefault(id) ?? throw ServerError.BadInput("There is no such offer.");

    public Dictionary<string, ShopOfferResponse> List(Call call) => Claims(call).ToDictionary(claim => claim.Key, claim =>
    {
        var timer = timers.Find(call, claim.Key);
        return new ShopOfferResponse { Id = claim.Key, ClaimedAt = claim.Value, TimerId = timer?.Id ?? "", ExpireAt = timer?.CompleteAt ?? 0 };
    });

    public void Trigger(Call call, StoreItem item)
    {
        if (Claimed(call, item.Id) && item.OfferType != "Reoccurring") return;
        Claims(call).TryAdd(item.Id, 0);
        if (item.IsTimed && item.Duration > 0 && timers.Find(call, item.Id) is null) timers.Start(call, TimerSystem, item.Id, item.Duration);
    }

    /// <summary>
    /// Deletes the timers that have ended. The end of a cool-down makes its whole chain available again. It also unlocks what the story has earned.
    /// </summary>
    public void CatchUp(Call call)
    {
        var objectives = call.State<ObjectiveState>().Objectives;
        foreach (var item in _items.Values.Where(item => item.Objective is { } id && objectives.GetValueOrDefault(id).ClaimedAt > 0)) Trigger(call, item);
        foreach (var timer in timers.All(call).Values.Where(timer => timer.System == TimerSystem && JobTimers.IsOver(call, timer)).ToList())
        {
            timers.Finish(call, timer.Id);
            if (_items.TryGetValue(timer.Id, out var item) && !item.IsTimed) Reset(call, item.FirstId ?? item.Id);
        }
    }

    /// <summary>Clears the claims of an offer, of the offers chained behind it and of their packs. One-time offers stay claimed.</summary>
    public void Reset(Call call, string id)
    {
        var seen = new HashSet<string>();
        for (var next = id; next != null && seen.Add(next); next = _items[next].NextId)
            foreach (var offer in _items[next].PackIds.Append(next))
                if (Claimed(call, offer) && !StoreData.IsOnce(_items[offer])) Claims(call)[offer] = 0;
    }

    public void Check(Call call, StoreItem item)
    {
        var running = timers.Find(call, item.Id) is not null;
        if (item.IsTimed && !running) throw new Refusal("This offer is not running.");
        if (!item.IsTimed && running) throw new Refusal("It is too early for this offer.");
        if (item.OfferType != "Reoccurring" && Claimed(call, item.Id)) throw new Refusal("This offer was claimed already.");
        if (item.PreviousId is { } previous && !Claimed(call, previous)) throw new Refusal("The offer before this one comes first.");
        if (item.PackIds.Any(pack => Claimed(call, pack))) throw new Refusal("A pack of this bundle was bought already.");
    }

    public void Claim(Call call, StoreItem item)
    {
        foreach (var id in item.PackIds.Append(item.Id)) Claims(call)[id] = call.Now;
        if (!item.IsTimed && item.Duration > 0) timers.Start(call, TimerSystem, item.Id, item.Duration);
    }

    private static bool Claimed(Call call, string id) => Claims(call).GetValueOrDefault(id) > 0;

    private static Dictionary<string, long> Claims(Call call) => call.State<ShopOfferState>().Claims;
}

internal sealed class ShopOfferState : IPlayerState
{
    public static string Name => "shop_offers";

    /// <summary>The claim time of each unlocked offer, which is 0 while it isn't claimed.</summary>
    public Dictionary<string, long> Claims { get; set; } = [];
}
