/*
 * Describes the passes: their tiers, the levels to climb and the prizes of each level. Check
 * derives from a pass's id which measures its levels may ask for, then compares those, the
 * required items and the offers with the businesses, inventory and store data. Mistakes are
 * reported under the path of the entry, so a designer can find it.
 */
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Businesses;
using GameServer.Features.Inventory;
using GameServer.Features.Rewards;
using GameServer.Features.Store;

namespace GameServer.Features.Passes;

[GameData("passes")]
internal sealed class PassData : IGameData
{
    public ServerPart Server { get; set; } = new();

    public sealed class ServerPart
    {
        /// <summary>The second part of an id is the kind: user, business, vehicle or campaign.</summary>
        public Dictionary<string, Pass> Passes { get; set; } = [];
    }

    public sealed class Pass
    {
        public string Title { get; set; } = "";
        public string Description { get; set; } = "";
        /// <summary>
        /// Ids of businesses and vehicles, which may be mixed whatever the kind of the pass.
        /// </summary>
        public List<string> RequiredItems { get; set; } = [];
        public List<Tier> Tiers { get; set; } = [];
        public List<Level> Levels { get; set; } = [];
    }

    public sealed class Tier
    {
        public string Title { get; set; } = "";

        /// <summary>The offer that opens the tier. A tier without one is open to everybody.</summary>
        public string? Offer { get; set; }

        /// <summary>It is only shown, as the tier's extra value.</summary>
        public int BonusPercentage { get; set; }
    }

    public sealed class Level
    {
        /// <summary>The keys are those of <see cref="PassMeasures"/>.</summary>
        public Dictionary<string, int> Needs { get; set; } = [];

        /// <summary>One for each tier.</summary>
        public List<Prize> Prizes { get; set; } = [];
    }

    public void Check(DataCheck check)
    {
        string[] businesses = [.. check.Data<BusinessData>().Config.Businesses.Keys];
        string[] vehicles = [.. check.Data<InventoryData>().Config.Items.Where(item => item.Value.Category == ItemKinds.Vehicle).Select(item => item.Key)];
        foreach (var (id, pass) in Server.Passes)
        {
            var where = $"server.passes.{id}";
            // An id such as "pass-vehicle-x" splits into "pass", "vehicle" and "x", and the part
            // at index 1 picks the measures. An id without a dash gives null there and ends with
            // no keys, which the next check reports.
            string[] keys = id.Split('-').ElementAtOrDefault(1) switch
            {
                "user" => [PassMeasures.Power],
                "campaign" => [PassMeasures.Districts],
                "business" => businesses,
                "vehicle" => [.. vehicles.SelectMany(vehicle => new[] { $"{vehicle}-level", $"{vehicle}-shards" })],
                _ => [],
            };
            check.That(keys.Length > 0, where, "the second part of its id must be user, business, vehicle or campaign.");
            check.That(pass is { Tiers.Count: 3, Levels.Count: > 0 }, where, "it needs three tiers and at least one level.");
            check.Known($"{where}.required_items", "business or vehicle", pass.RequiredItems, businesses.Concat(vehicles));
            // OfType drops the null offers, since a tier that is open to everybody has none to
            // look up.
            check.Known($"{where}.tiers", "offer", pass.Tiers.Select(tier => tier.Offer).OfType<string>(),
                check.Data<StoreData>().Server.Items.Select(item => item.Id));
            // The index counts from 0, so levels[0] in a message is the first level.
            foreach (var (index, level) in pass.Levels.Index())
            {
                // A measure of another kind is reported here: a user pass can ask for
                // PassMeasures.Power but not for a vehicle's level.
                check.Known($"{where}.levels[{index}].needs", "measure", level.Needs.Keys, keys);
                check.That(level.Prizes.Count == pass.Tiers.Count, $"{where}.levels[{index}]", "it needs one prize for each tier.");
                level.Prizes.ForEach(prize => prize.Check(check, $"{where}.levels[{index}].prizes"));
            }
        }
    }
}
