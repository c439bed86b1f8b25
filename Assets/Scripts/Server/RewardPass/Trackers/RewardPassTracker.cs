using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Businesses;
using Tarnwick.Server.RewardPass.Entities;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.RewardPass.Trackers;

/// <summary>Measures the progress of one kind of pass in the state that the client mirrors.</summary>
public interface IRewardPassTracker
{
    event Action<IRewardPassEntity>? OnProgressMade;
    event Action<IRewardPassEntity>? OnActivePass;

    /// <summary>The passes whose prerequisites are met.</summary>
    IEnumerable<IRewardPassEntity> Available { get; }

    /// <summary>Takes the passes of its own kind. Call it once.</summary>
    void Track(IEnumerable<IRewardPassEntity> passes);
}

public abstract class RewardPassTracker<TRequirement> : IRewardPassTracker, IDisposable where TRequirement : IRewardPassRequirement
{
    private readonly List<RewardPassEntity<TRequirement>> _active = [];
    private readonly List<RewardPassEntity<TRequirement>> _inactive = [];

    public event Action<IRewardPassEntity>? OnProgressMade;
    public event Action<IRewardPassEntity>? OnActivePass;

    public IEnumerable<IRewardPassEntity> Available => _active;

    protected Subscriptions Handlers { get; } = new();

    public void Track(IEnumerable<IRewardPassEntity> passes)
    {
        _inactive.AddRange(passes.OfType<RewardPassEntity<TRequirement>>());
        Watch();
        TryTrackInactive();
    }

    public void Dispose() => Handlers.Clear();

    /// <summary>Subscribes to whatever can change a prerequisite or the progress.</summary>
    protected abstract void Watch();

    protected abstract bool HasPrerequisites(IReadOnlyList<string> requiredItems);

    protected abstract bool IsMet(TRequirement requirement);

    protected void TryTrackInactive()
    {
        foreach (var pass in _inactive.FindAll(pass => HasPrerequisites(pass.Metadata.RequiredItems)))
        {
            _inactive.Remove(pass);
            _active.Add(pass);
            UpdateProgress(pass);
            OnActivePass.TryInvoke(pass);
        }
    }

    protected void OnUpgraded() => _active.ForEach(UpdateProgress);

    /// <summary>A level that was reached once stays reached, as it does on the server.</summary>
    private void UpdateProgress(RewardPassEntity<TRequirement> pass)
    {
        var reached = pass.Requirements.TakeWhile(level => level.All(IsMet)).Count();
        if (reached <= pass.Progress) return;
        pass.SetProgress(reached);
        OnProgressMade.TryInvoke(pass);
    }
}

/// <summary>Its passes wait until all the businesses that they name are unlocked.</summary>
public abstract class BusinessGatedTracker<TRequirement>(BusinessRepository businesses) : RewardPassTracker<TRequirement>
    where TRequirement : IRewardPassRequirement
{
    protected BusinessRepository Businesses => businesses;

    protected override void Watch()
    {
        foreach (var business in businesses.Get())
            Handlers.Add(() => business.OnUnlocked += OnBusinessUnlocked, () => business.OnUnlocked -= OnBusinessUnlocked);
    }

    protected override bool HasPrerequisites(IReadOnlyList<string> requiredItems) => requiredItems.All(id => businesses.Get(id) is { Unlocked: true });

    private void OnBusinessUnlocked(BusinessEntity business) => TryTrackInactive();
}
