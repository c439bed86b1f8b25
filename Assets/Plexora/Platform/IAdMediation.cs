using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Engine;

namespace PlexoraSpace;

/// <summary>A library that auctions each advert among several networks. Its events must be raised on the game thread.</summary>
public interface IAdMediation
{
    IReadOnlyList<MediatedNetwork> Networks { get; }

    bool IsTablet { get; }

    /// <summary>The law of the player's region asks for the mediation's own consent form.</summary>
    bool InConsentRegion { get; }

    Task Initialize(string sdkKey);

    IFullScreenAdUnit GetInterstitial(string unitId);

    IFullScreenAdUnit GetRewarded(string unitId);

    IBannerAdUnit GetBanner(string unitId);

    void ShowDebugger();

    void ShowConsentForm();

    void SetUserConsent(bool given);
}

public interface IAdUnit
{
    event Action<AdError>? OnLoadFailed;
    event Action<AdInfo>? OnClicked;
    event Action<AdInfo>? OnRevenuePaid;

    /// <summary>Hands the second network's bid to the next auction.</summary>
    void SetExtraParameter(string key, object value);
}

public interface IFullScreenAdUnit : IAdUnit
{
    event Action<AdInfo>? OnLoaded;
    event Action<AdInfo>? OnDisplayed;
    event Action<AdError>? OnDisplayFailed;
    event Action<AdInfo>? OnRewardReceived;
    event Action<AdInfo>? OnHidden;

    bool IsReady { get; }

    void Load();

    void Show(string placement);
}

public interface IBannerAdUnit : IAdUnit
{
    /// <summary>Creates the hidden banner at the bottom centre of the window.</summary>
    void Create(Color background);

    void SetVisible(bool visible);

    void SetAutoRefresh(bool refresh);
}

/// <summary>A network that bids outside the mediation's own auction.</summary>
public interface ISecondAdNetwork
{
    void Initialize(string appId);

    Task<AdBid> RequestBid(string slotId, int width, int height, bool video);
}
