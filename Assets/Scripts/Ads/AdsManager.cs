using System;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Ads;

/// <summary>Shows advertisements. The game has no source of them, so none is ever available.</summary>
public sealed class AdsManager : Component
{
    /// <summary>One of the two is called; the first is told whether the advertisement was seen to its end.</summary>
    public void Show(string placement, Action<bool>? onWatched, Action? onUnavailable) => onUnavailable.TryInvoke();
}
