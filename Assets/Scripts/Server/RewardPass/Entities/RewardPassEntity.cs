/*
 * Wraps a reward pass payload and its tiers, and tracks how many levels are reached. The generic
 * class gets a function that reads requirements, so its level list is typed while callers can use
 * the plain interface. SetProgress unlocks rewards by level; Patch applies unlocked tiers and
 * claimed rewards. Both change the tier and reward objects in place and then raise OnUpdate.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Utility;
using Tarnwick.Server.RewardPass.Payloads;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.RewardPass.Entities;

/// <summary>A ladder of levels, each with one reward in every tier.</summary>
public interface IRewardPassEntity
{
    event Action<IRewardPassEntity>? OnUpdate;

    string Id { get; }
    string Title { get; }
    string Description { get; }
    DateTime StartTime { get; }
    DateTime EndTime { get; }
    bool PurchasableLevels { get; }
    IReadOnlyList<RewardPassTier> Tiers { get; }

    /// <summary>The number of levels reached.</summary>
    int Progress { get; }

    RewardPassPayloadMetadata Metadata { get; }

    /// <summary>It is null when the pass has no end.</summary>
    Timer? Timer { get; }

    bool Completed { get; }
    int MaxProgress { get; }

    void SetProgress(int progress);
    void Patch(RewardPassPayloadPatch patch);
}

public readonly record struct RewardPassPayloadEntityParams(RewardPassPayload Payload, IReadOnlyList<RewardPassTier> Tiers, Timer? Timer);

/// <summary>
/// A null list means no change of that kind, so a patch can carry just one of the two.
/// </summary>
public readonly record struct RewardPassPayloadPatch(List<int>? UnlockedTiers = null, List<RewardPassPayloadClaim.RewardTier>? ClaimedTiers = null);

/// <param name="readRequirement">It gets the parts of a requirement's key, and its value.</param>
public abstract class RewardPassEntity<T>(RewardPassPayloadEntityParams about, Func<string[], int, T> readRequirement) : IRewardPassEntity
    where T : IRewardPassRequirement
{
    public event Action<IRewardPassEntity>? OnUpdate;

    public string Id => about.Payload.Id;
    public string Title => about.Payload.Title;
    public string Description => about.Payload.Description;
    public DateTime StartTime => ToTime(about.Payload.StartTime);
    public DateTime EndTime => ToTime(about.Payload.EndTime);
    public bool PurchasableLevels => false;
    public IReadOnlyList<RewardPassTier> Tiers => about.Tiers;
    public int Progress { get; private set; }
    public RewardPassPayloadMetadata Metadata => about.Payload.Metadata;
    public Timer? Timer => about.Timer;
    /// <summary>
    /// A pass without levels is completed from the start, because 0 &gt;= 0.
    /// </summary>
    public bool Completed => Progress >= MaxProgress;
    /// <summary>
    /// The first read builds Requirements, which are then kept. A key "a-b" with the value 5
    /// reaches readRequirement as ["a", "b"] and 5.
    /// </summary>
    public int MaxProgress => Requirements.Count;

    /// <summary>What each level asks for.</summary>
    public IReadOnlyList<T[]> Requirements => field ??= [.. Enumerable.Range(0, about.Payload.Requirements.Count)
        .Select(level => about.Payload.Requirements[level].Select(entry => readRequirement(entry.Key.Split('-'), entry.Value)).ToArray())];

    public void SetProgress(int progress)
    {
        // With 10 levels, a progress of 12 becomes 10. There is no lower bound.
        Progress = Math.Min(progress, MaxProgress);
        // Starts from the first level on each call, so Unlock has to bear repetition. A lower
        // progress locks nothing again.
        foreach (var reward in Tiers.SelectMany(tier => tier.Rewards.Take(Progress))) reward.Unlock();
        OnUpdate.TryInvoke(this);
    }

    public void Patch(RewardPassPayloadPatch patch)
    {
        // Tier ids serve as positions in Tiers, so the order of that list matters. An id outside
        // it throws before OnUpdate, and changes made so far stay.
        foreach (var tier in patch.UnlockedTiers ?? []) Tiers[tier].Unlock();
        // Levels are positions counted from 0: level 0 is the reward that SetProgress(1) unlocks.
        foreach (var tier in patch.ClaimedTiers ?? []) tier.Rewards.ForEach(level => Tiers[tier.TierId].Rewards[level].Claim());
        OnUpdate.TryInvoke(this);
    }

    /// <summary>
    /// Zero and negative seconds give the default DateTime, in the year 1, so check for it before
    /// comparing times.
    /// </summary>
    private static DateTime ToTime(long seconds) => seconds < 1 ? default : seconds.FromUnixTimestamp();
}
