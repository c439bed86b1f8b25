using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Businesses;
using GameServer.Features.Inventory;

namespace GameServer.Features.Passes;

/// <summary>The server's own count of what the levels of a pass ask for.</summary>
internal sealed class PassMeasures(Items items, BusinessRules businesses, World.Districts districts) : IService
{
    public const string Power = "power";
    public const string Districts = "districts";

    public int LevelsReached(Call call, PassData.Pass pass) =>
        pass.Levels.TakeWhile(level => level.Needs.All(need => Measure(call, need.Key) >= need.Value)).Count();

    /// <summary>Besides the two constants, a key is a business's id, or a vehicle's id followed by "-level" or "-shards".</summary>
    private long Measure(Call call, string key) => key.Split('-') switch
    {
        [Power] => WornPower(call) + Owned(call).Sum(business => (long)businesses.Describe(business).Stats.Power),
        [Districts] => districts.Claimed(call).Count(),
        [var kind, var name, var number] =>
            items.Owned(call).Where(item => item.Value.Id == $"{kind}-{name}").Max(item => (int?)item.Value.Number(number)) ?? 0,
        _ => Owned(call).FirstOrDefault(business => business.Id == key)?.Level ?? 0,
    };

    private long WornPower(Call call) => items.Owned(call)
        .Where(item => call.State<EquipmentState>().Slots.ContainsValue(item.Key))
        .Select(item => items.Payload(item.Key, item.Value))
        .Where(item => item.Category != ItemKinds.Tool)
        .Sum(item => item.Power);

    private static IEnumerable<OwnedBusiness> Owned(Call call) => call.State<BusinessState>().Businesses.Values;
}
