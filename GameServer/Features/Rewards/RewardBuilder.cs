/*
 * Sums amounts by id in separate maps, which Build then turns into one RewardPayload, with items
 * and currencies as culture-independent text and energies as int.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Payloads;

namespace GameServer.Features.Rewards;

/// <summary>Adds up what one reward gave.</summary>
sealed class RewardBuilder
{
    public Dictionary<string, long> Items { get; } = [];
    public Dictionary<string, long> Currencies { get; } = [];
    public Dictionary<string, long> Energies { get; } = [];
    public Dictionary<string, IRewardInventoryItem?> Instances { get; } = [];

    /// <summary>
    /// Repeated ids add up, so 5 and then 3 give 8. Unlike Haul.Add, an amount of 0 still creates
    /// an entry.
    /// </summary>
    public void Add(Dictionary<string, long> lines, string id, long amount) => lines[id] = lines.GetValueOrDefault(id) + amount;

    public RewardPayload Build(long now) => RewardPayload.Empty with
    {
        Items = Texts(Items),
        Currencies = Texts(Currencies),
        Energies = Energies.ToDictionary(e => e.Key, e => (int)e.Value),
        GrantTimeSec = now,
        ItemInstances = Instances,
    };

    static Dictionary<string, string> Texts(Dictionary<string, long> amounts) =>
        amounts.ToDictionary(a => a.Key, a => a.Value.ToString(CultureInfo.InvariantCulture));
}
