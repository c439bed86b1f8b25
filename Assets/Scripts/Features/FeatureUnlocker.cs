using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Utility;

namespace Tarnwick.Features;

/// <summary>Unlocks one feature when an event of the level calls <see cref="Unlock"/>.</summary>
public sealed class FeatureUnlocker : Component
{
    private FeatureService _featureService = null!;
    private CancellationToken _sessionCanceller;
    private bool _unlocking;

    [Authored] private string feature = "";
    [Authored] private AuthoredEvent onUnlocked = new();

    public string Feature => feature;

    public void Construct(FeatureService featureService, CancellationToken sessionCanceller)
    {
        if (feature == "") throw new ContentException($"{Name} names no feature to unlock");
        _featureService = featureService;
        _sessionCanceller = sessionCanceller;
    }

    [Callable]
    public void Unlock()
    {
        if (!_unlocking) UnlockAsync().Forget();
    }

    private async Task UnlockAsync()
    {
        _unlocking = true;
        try
        {
            using var canceller = CancellationTokenSource.CreateLinkedTokenSource(_sessionCanceller, Lifetime);
            // The event that asks for the unlock comes only once, so a failed call must be repeated.
            await Retry.UntilDone(token => _featureService.UnlockAsync(feature, token), canceller.Token);
            onUnlocked.Invoke();
        }
        finally
        {
            _unlocking = false;
        }
    }
}
