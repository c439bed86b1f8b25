/*
 * Turns the server's reward generator definitions into a group with its two timers, or into a
 * single generator. The repository asks for a group when it is first needed, and for a generator
 * when the server lists one that the group lacks. Without a config or a matching definition, both
 * methods log an error and return null.
 */
using Corvane.Tickwell.Timers;
using Tarnwick.Core;
using Tarnwick.Server.RewardGenerators;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Rewards.Generators;

/// <summary>A definition that the server hasn't sent is logged, and gives null.</summary>
public sealed class RewardGeneratorEntityFactory(ILogger logger, Supervisor supervisor, ItemMapper itemMapper, RewardMapper rewardMapper)
{
    /// <summary>
    /// The group "campaign" gets the timer ids REWARD_GENERATOR_campaign and
    /// REWARD_GENERATOR_campaign_RESET, so its two timers stay apart.
    /// </summary>
    private const string TIMER_ID_PREFIX = "REWARD_GENERATOR_";
    private const string NEXT_RESET_TIMER_ID_SUFFIX = "_RESET";

    public RewardGeneratorGroupEntity? CreateGroup(string id, RewardGeneratorConfig? config)
    {
        if (config is null || !config.Groups.TryGetValue(id, out var definition))
        {
            logger.Error($"Reward generator group definition {id} was not found in server.");
            return null;
        }
        // The new group has no generators and no available rushes until the repository patches it.
        return new RewardGeneratorGroupEntity
        {
            Id = id,
            MaxGenerationPeriod = (int)definition.MaxGenerationDuration,
            MaxRushes = (int)definition.MaxRushes,
            RushCost = itemMapper.Map(definition.RushCost),
            Timer = supervisor.Create(new TimerId(TIMER_ID_PREFIX + id), (int)definition.MaxGenerationDuration),
            NextReset = supervisor.Create(new TimerId(TIMER_ID_PREFIX + id + NEXT_RESET_TIMER_ID_SUFFIX), 0),
        };
    }

    /// <summary>
    /// The definition is looked up by definitionId alone, so generators with different ids can
    /// share one.
    /// </summary>
    public RewardGeneratorEntity? CreateGenerator(string id, string definitionId, RewardGeneratorConfig? config)
    {
        if (config is not null && config.Generators.TryGetValue(definitionId, out var definition))
            return new RewardGeneratorEntity(id, rewardMapper.Map(definition.Reward), (int)definition.GenerationPeriod);
        logger.Error($"Reward generator definition {definitionId} was not found in server.");
        return null;
    }
}
