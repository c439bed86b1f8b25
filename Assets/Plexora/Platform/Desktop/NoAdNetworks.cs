/*
 * Stands in for both ad interfaces on a desktop by answering each request with a failure instead
 * of silence. The getters hand out a fresh EmptyUnit, whose Load, Create and Show raise a failure
 * event before they return, so callers must subscribe first. RequestBid reports the same NoFill
 * error through an already completed task.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Engine;

namespace PlexoraSpace;

/// <summary>A desktop has no ad networks. This stand-in starts at once and never has an advert.</summary>
internal sealed class NoAdNetworks : IAdMediation, ISecondAdNetwork
{
    private static readonly AdError NoFill = new("NoFill", "This device has no ad networks.");

    public IReadOnlyList<MediatedNetwork> Networks => [];

    public bool IsTablet => false;

    public bool InConsentRegion => false;

    /// <summary>
    /// Both interfaces declare Initialize(string) with different return types, so each version is
    /// explicit and can be reached only through its interface.
    /// </summary>
    Task IAdMediation.Initialize(string sdkKey) => Task.CompletedTask;

    void ISecondAdNetwork.Initialize(string appId) { }

    public IFullScreenAdUnit GetInterstitial(string unitId) => new EmptyUnit();

    public IFullScreenAdUnit GetRewarded(string unitId) => new EmptyUnit();

    public IBannerAdUnit GetBanner(string unitId) => new EmptyUnit();

    public void ShowDebugger() { }

    public void ShowConsentForm() { }

    public void SetUserConsent(bool given) { }

    /// <summary>
    /// A null response with an error keeps the rule of AdBid that exactly one of the two is set.
    /// </summary>
    public Task<AdBid> RequestBid(string slotId, int width, int height, bool video) => Task.FromResult(new AdBid(null, NoFill));

    private sealed class EmptyUnit : IFullScreenAdUnit, IBannerAdUnit
    {
        public event Action<AdError>? OnLoadFailed;
        public event Action<AdError>? OnDisplayFailed;

        /// <summary>
        /// The empty accessors drop the handlers, because a unit that never loads has no occasion
        /// to raise these events.
        /// </summary>
        public event Action<AdInfo>? OnLoaded { add { } remove { } }
        public event Action<AdInfo>? OnDisplayed { add { } remove { } }
        public event Action<AdInfo>? OnRewardReceived { add { } remove { } }
        public event Action<AdInfo>? OnHidden { add { } remove { } }
        public event Action<AdInfo>? OnClicked { add { } remove { } }
        public event Action<AdInfo>? OnRevenuePaid { add { } remove { } }

        public bool IsReady => false;

        public void Load() => OnLoadFailed?.Invoke(NoFill);

        public void Show(string placement) => OnDisplayFailed?.Invoke(NoFill);

        public void Create(Color background) => Load();

        public void SetExtraParameter(string key, object value) { }

        public void SetVisible(bool visible) { }

        public void SetAutoRefresh(bool refresh) { }
    }
}
