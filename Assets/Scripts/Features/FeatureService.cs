using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;

namespace Tarnwick.Features;

/// <summary>Which parts of the game the story has opened so far. Nothing in the game opens one yet.</summary>
public sealed class FeatureService
{
    private readonly HashSet<string> _unlocked = [];

    public bool Unlocked(string feature) => _unlocked.Contains(feature);

    /// <summary>For this session only: the server isn't told yet.</summary>
    public Task UnlockAsync(string feature, CancellationToken canceller)
    {
        _unlocked.Add(feature);
        return Task.CompletedTask;
    }
}
