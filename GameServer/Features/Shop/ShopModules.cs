using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Rewards;
using GameServer.Features.Store;
using GameServer.Features.Timers;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Shop;

namespace GameServer.Features.Shop;

/// <summary>Draws the cards of the shop's modules, and renews a module when its period has ended.</summary>
internal sealed class ShopModules(ShopData data, ShopOffers offers, JobTimers timers) : IService
{
    public const string TimerSystem = "ShopModule";

    public static bool DrawsCards(ShopModuleDefinitionResponse module) => module.Type is "Sequential" or "Random";

    public Dictionary<string, ShopModuleResponse> List(Call call) => data.Config.Modules.Keys.ToDictionary(id => id, id => new ShopModuleResponse
    {
        Id = id,
        TimerId = timers.Find(call, id)?.Id ?? "",
        CardIndexes = Cards(call).GetValueOrDefault(id) ?? [],
    });

    public void CatchUp(Call call)
    {
        foreach (var (id, module) in data.Config.Modules)
        {
            var renewed = module.RefreshCardDuration > 0 && Renew(call, id, module);
            if (DrawsCards(module) && (renewed || !Cards(call).ContainsKey(id))) Cards(call)[id] = Draw(module, Cards(call).GetValueOrDefault(id));
        }
    }

    /// <summary>Refuses an offer that only waits in a module for its turn. It may have left while the player watched its advert.</summary>
    public void Check(Call call, StoreItem item)
    {
        if (call.State<StoreState>().Advert == item.Id) return;
        var listing = data.Config.Modules.Where(module => module.Value.Offers.Contains(item.Id)).ToList();
        if (listing.Count > 0 && listing.All(module => DrawsCards(module.Value) && !OnShow(module.Key, module.Value)))
            throw new Refusal("This offer is not on show.");

        bool OnShow(string id, ShopModuleDefinitionResponse module) => Cards(call)[id].Any(card => module.Offers.ElementAtOrDefault(card) == item.Id);
    }

    /// <summary>A new period starts where the old rhythm would have started it, however long the player was away.</summary>
    private bool Renew(Call call, string id, ShopModuleDefinitionResponse module)
    {
        var overdue = 0L;
        if (timers.Find(call, id) is { } timer)
        {
            if (!JobTimers.IsOver(call, timer)) return false;
            overdue = (call.Now - timer.CompleteAt) % module.RefreshCardDuration;
            timers.Finish(call, id);
            foreach (var offer in module.Offers) offers.Reset(call, offer);
        }
        timers.Start(call, TimerSystem, id, module.RefreshCardDuration - overdue);
        return true;
    }

    private static int[] Draw(ShopModuleDefinitionResponse module, int[]? previous)
    {
        if (module.Type == "Random") return [.. Dice.Draw(Enumerable.Range(0, module.Offers.Length), _ => 1, module.CardCount, mostOfOne: 1)];
        var first = previous is [.., var last] ? last + 1 : 0;
        return [.. Enumerable.Range(first, module.CardCount).Select(card => card % module.Offers.Length)];
    }

    private static Dictionary<string, int[]> Cards(Call call) => call.State<ShopModuleState>().Cards;
}

internal sealed class ShopModuleState : IPlayerState
{
    public static string Name => "shop_modules";

    public Dictionary<string, int[]> Cards { get; set; } = [];
}
