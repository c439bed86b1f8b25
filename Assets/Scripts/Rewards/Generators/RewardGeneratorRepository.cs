/*
 * Caches the reward generator groups and copies the server's state into them. Get builds a group
 * from the config and patches it before storing it, and later updates patch the same instance, so
 * callers can keep their reference. Claims and rushes share one server request that differs only
 * in IsPaid.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Utility;
using Engine;
using Tarnwick.Core;
using Tarnwick.Server.RewardGenerators;
using Tarnwick.Utility.Repository;

namespace Tarnwick.Rewards.Generators;

/// <summary>Creates each group when it is first asked for, and patches it from every list of the server.</summary>
public sealed class RewardGeneratorRepository(RewardGeneratorSystem system, RewardGeneratorEntityFactory factory, RewardMapper rewardMapper)
    : IInitialize, IDisposable
{
    private readonly Dictionary<string, RewardGeneratorGroupEntity> _groups = [];

    public void Initialize() => system.OnUpdated += OnSystemUpdated;

    public void Dispose() => system.OnUpdated -= OnSystemUpdated;

    public RewardGeneratorGroupEntity Get(string id)
    {
        if (_groups.TryGetValue(id, out var group)) return group;
        // A failed creation stores nothing, so the next call tries again.
        group = factory.CreateGroup(id, system.Config) ?? throw new KeyNotFoundException($"There is no reward generator group {id}.");
        Patch(group);
        return _groups[id] = group;
    }

    public Task<Reward> ClaimAsync(RewardGeneratorGroupEntity group, CancellationToken canceller) => Claim(group, paid: false, canceller);

    public Task<Reward> RushAsync(RewardGeneratorGroupEntity group, CancellationToken canceller) => Claim(group, paid: true, canceller);

    public Task RefreshAsync(CancellationToken canceller) => system.RefreshAsync(canceller);

    /// <summary>
    /// Only asks the server and maps the reward; the caller has to update the group.
    /// </summary>
    private async Task<Reward> Claim(RewardGeneratorGroupEntity group, bool paid, CancellationToken canceller) =>
        rewardMapper.Map(await system.ClaimAsync(new RewardGeneratorClaimRequest { GroupId = group.Id, IsPaid = paid }, canceller));

    private void OnSystemUpdated()
    {
        foreach (var group in _groups.Values) Patch(group);
    }

    /// <summary>
    /// Generators missing from the record are removed first. Their ids are copied to an array
    /// because removing during the enumeration would break it.
    /// </summary>
    private void Patch(RewardGeneratorGroupEntity group)
    {
        if (!system.Groups.TryGetValue(group.Id, out var record)) return;
        // A district that is lost to a riot takes its generator with it.
        foreach (var gone in group.Generators.Select(generator => generator.Id).Except(record.Generators.Keys).ToArray()) group.RemoveGenerator(gone);
        foreach (var (id, state) in record.Generators)
        {
            if (!group.TryGetGenerator(id, out var generator))
            {
                // A generator whose definition is missing is skipped, and tried again at the next
                // patch.
                generator = factory.CreateGenerator(id, state.DefinitionId, system.Config);
                if (generator is not null) group.AddGenerator(generator);
            }
            generator?.Claim(state.ClaimedAt.FromUnixTimestamp());
        }
        // The timer spans the day before the reset; without a positive reset time it stays as it
        // is.
        if (record.NextResetAt > 0) group.NextReset.Patch(record.NextResetAt.FromUnixTimestamp().AddDays(-1), record.NextResetAt.FromUnixTimestamp());
        // The server's count replaces the local one: with 3 rushes at most and 2 used, 1 is left.
        group.Patch(new RewardGeneratorGroupPatchRequest((int)record.RushedClaimsUsed, record.ClaimedAt.FromUnixTimestamp()));
    }
}
