using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.RewardPass.Entities;
using Tarnwick.Server.RewardPass.Trackers;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.RewardPass;

/// <summary>Loads the passes, hands each to the tracker of its kind, and reports their progress to the server.</summary>
public sealed class RewardPassService(RewardPassRepository repository, IRewardPassTracker[] trackers, CancellationToken sessionCanceller)
    : IInitialize, IDisposable
{
    public event Action? OnInitialized;

    /// <summary>A pass has got its businesses or its vehicle. It isn't raised for passes that are active from the start.</summary>
    public event Action<IRewardPassEntity>? OnActivePass;

    public bool Initialized { get; private set; }

    public void Initialize() => Retry.UntilDone(InitializeAsync, sessionCanceller).Forget();

    public void Dispose()
    {
        foreach (var tracker in trackers)
        {
            tracker.OnProgressMade -= ProgressMade;
            tracker.OnActivePass -= OnPassActive;
        }
    }

    /// <summary>Completed passes are among them.</summary>
    public IReadOnlyList<T> GetActive<T>() where T : IRewardPassEntity => [.. trackers.SelectMany(tracker => tracker.Available).OfType<T>()];

    /// <summary>Claims all that is due in all unlocked tiers, and returns it.</summary>
    public Task<ItemContainer[]> ClaimAsync(IRewardPassEntity pass, CancellationToken canceller) => repository.ClaimAsync(pass, canceller);

    /// <summary>The server only unlocks tiers whose offers the player has bought.</summary>
    public Task Unlock(IRewardPassEntity pass, List<int> tiers, CancellationToken canceller) => repository.Unlock(pass, tiers, canceller);

    private async Task InitializeAsync(CancellationToken canceller)
    {
        var passes = await repository.GetAllAsync(canceller);
        foreach (var tracker in trackers)
        {
            tracker.OnProgressMade += ProgressMade;
            tracker.Track(passes);
            tracker.OnActivePass += OnPassActive;
        }
        Initialized = true;
        OnInitialized.TryInvoke();
    }

    // A lost report does no harm, because the server counts for itself before a claim.
    private void ProgressMade(IRewardPassEntity pass) => repository.SetProgressAsync(pass, sessionCanceller).Forget();

    private void OnPassActive(IRewardPassEntity pass) => OnActivePass.TryInvoke(pass);
}
