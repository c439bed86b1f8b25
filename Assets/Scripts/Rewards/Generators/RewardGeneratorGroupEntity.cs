using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Rewards.Generators;

/// <summary>A member that is null leaves its value as it is.</summary>
public readonly record struct RewardGeneratorGroupPatchRequest(int? RushesUsed = null, DateTime? ClaimedAt = null);

/// <summary>Generators that fill one storage and are claimed together. A rush buys a full storage at once.</summary>
public sealed class RewardGeneratorGroupEntity
{
    public const int SECONDS_IN_HOUR = 3600;

    private readonly OrderedDictionary<string, RewardGeneratorEntity> _generators = [];

    public required string Id { get; init; }

    /// <summary>The seconds after which the storage is full.</summary>
    public required int MaxGenerationPeriod { get; init; }

    public required int MaxRushes { get; init; }
    public int AvailableRushes { get; private set; }
    public required ItemContainer[] RushCost { get; init; }

    /// <summary>Runs from the last claim until the storage is full.</summary>
    public required Timer Timer { get; init; }

    /// <summary>Runs until the rushes are available again.</summary>
    public required Timer NextReset { get; init; }

    /// <summary>The storage is full, so the generators stand still until the next claim.</summary>
    public bool Full => _generators.Count > 0 && Timer.Completed;

    public IEnumerable<RewardGeneratorEntity> Generators => _generators.Values;
    public Reward PerHourReward => GetRewardInPeriod(SECONDS_IN_HOUR);
    public Reward MaxReward => GetRewardInPeriod(MaxGenerationPeriod);

    /// <summary>What a claim at that time would give.</summary>
    public Reward GetReward(DateTime currentTime) =>
        Combine(generator => (int)Math.Clamp((currentTime - generator.ClaimedAt).TotalSeconds, 0, MaxGenerationPeriod));

    public Reward GetRewardInPeriod(int seconds) => Combine(_ => seconds);

    public bool TryGetGenerator(string id, [NotNullWhen(true)] out RewardGeneratorEntity? generator) => _generators.TryGetValue(id, out generator);

    public void AddGenerator(RewardGeneratorEntity generator) => _generators.Add(generator.Id, generator);

    public void RemoveGenerator(string id) => _generators.Remove(id);

    public void Claim(DateTime claimedAt)
    {
        foreach (var generator in Generators) generator.Claim(claimedAt);
        Patch(new RewardGeneratorGroupPatchRequest(ClaimedAt: claimedAt));
    }

    public void Rush() => AvailableRushes--;

    public void Patch(RewardGeneratorGroupPatchRequest request)
    {
        if (request.RushesUsed is { } used) AvailableRushes = MaxRushes - used;
        if (request.ClaimedAt is { } claimedAt) Timer.Patch(claimedAt, claimedAt.AddSeconds(MaxGenerationPeriod));
    }

    private Reward Combine(Func<RewardGeneratorEntity, int> seconds) => new(
    [
        .. Generators.SelectMany(generator => generator.GetRewardInPeriod(seconds(generator)).Items)
            .GroupBy(line => line.Item, (item, lines) => new ItemContainer(item, lines.Sum(line => line.Amount))),
    ]);
}
