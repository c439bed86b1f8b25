using System;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Features;

/// <summary>Tells which parts of the game the story has opened, and opens them. The ids are in <see cref="FeatureConstants"/>.</summary>
public sealed class FeatureService(FeatureRepository repository)
{
    /// <summary>Raised with the feature's id after every successful unlock, also a repeated one.</summary>
    public event Action<string>? OnUnlocked;

    public bool Unlocked(string feature) => repository.Unlocked(feature);

    public async Task UnlockAsync(string feature, CancellationToken canceller)
    {
        await repository.UnlockAsync(feature, canceller);
        OnUnlocked.TryInvoke(feature);
    }
}
