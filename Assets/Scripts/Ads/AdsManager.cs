using System;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Features;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Ads;

/// <summary>Shows advertisements. The game has no source of them, so none is ever available.</summary>
public sealed class AdsManager : Component
{
    private FeatureService _featureService = null!;

    public void Construct(FeatureService featureService) => _featureService = featureService;

    public Task Unlock() => _featureService.UnlockAsync("ads", Lifetime);

    /// <summary>Would ask once for a rating; the game is in no store that takes one.</summary>
    public void ShowRateUs() { }

    /// <summary>One of the two is called; the first is told whether the advertisement was seen to its end.</summary>
    public void Show(string placement, Action<bool>? onWatched, Action? onUnavailable) => onUnavailable.TryInvoke();
}
