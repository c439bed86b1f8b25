using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Server.Features;

namespace Tarnwick.Features;

/// <summary>The client's copy of the feature map: the server's state at the start of the game, plus the unlocks since then.</summary>
public sealed class FeatureRepository(FeatureSystem featureSystem)
{
    private readonly Dictionary<string, bool> _features = new(featureSystem.Features);

    /// <summary>A feature that the server does not list counts as locked.</summary>
    public bool Unlocked(string feature) => _features.GetValueOrDefault(feature);

    public async Task UnlockAsync(string feature, CancellationToken canceller)
    {
        await featureSystem.UnlockAsync(new FeatureUnlockRequest { Feature = feature }, canceller);
        _features[feature] = true;
    }
}
