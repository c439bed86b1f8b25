/*
 * Describes the reward generators, their groups, and which district feeds which generator into a
 * group. Check makes sure that the ids refer to each other correctly and that durations are
 * positive, because GeneratorFeature looks the ids up and divides without testing again.
 */
using System.Collections.Generic;
using GameServer.Core;
using GameServer.Features.Rewards;
using GameServer.Features.World;
using Tarnwick.Server.RewardGenerators;

namespace GameServer.Features.Generators;

[GameData("generators")]
internal sealed class GeneratorData : IGameData
{
    public required RewardGeneratorConfig Config { get; set; }
    public ServerPart Server { get; set; } = new();

    public void Check(DataCheck check)
    {
        check.That(Config.Groups.ContainsKey("campaign"), "config.generator_groups", "the group campaign is missing.");
        foreach (var (id, group) in Config.Groups)
        {
            check.Cost($"config.generator_groups.{id}.cost", group.RushCost);
            // This is the most time, in seconds, for which a generator stores income.
            check.That(group.MaxGenerationDuration > 0, $"config.generator_groups.{id}.max_generation_duration_sec", "it must be above 0.");
            // GeneratorFeature reads the districts of each configured group by its id, so a
            // missing entry would throw there.
            check.That(Server.Districts.ContainsKey(id), "server.districts", $"the group {id} is missing.");
        }
        foreach (var (id, generator) in Config.Generators)
        {
            check.Reward($"config.generators.{id}.reward", generator.Reward);
            // The period is a divisor when the produced units are counted.
            check.That(generator.GenerationPeriod > 0, $"config.generators.{id}.generation_period_sec", "it must be above 0.");
        }
        foreach (var (id, sources) in Server.Districts)
        {
            check.Known($"server.districts.{id}", "district", sources.Keys, check.Data<WorldData>().Districts.Keys);
            // These ids become the DefinitionId of running generators, by which their reward and
            // period are found.
            check.Known($"server.districts.{id}", "generator", sources.Values, Config.Generators.Keys);
        }
    }

    public sealed class ServerPart
    {
        /// <summary>For each group, the generator that each district adds to it while it is claimed.</summary>
        public Dictionary<string, Dictionary<string, string>> Districts { get; set; } = [];
    }
}
