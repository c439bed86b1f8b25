/*
 * Stands in for the phone's libraries with one object, so that a test can see what the services
 * told the platform and in which order. Libraries hands the same instance out in six roles, and
 * their calls end up in Calls or, for analytics events, in Events. The settable properties decide
 * what the platform answers. The three ad units load when the services ask them to, but a shown
 * advert only goes on when the test calls PlayToTheEnd, Pay or FailToDisplay.
 */
using System;
using System.Collections.Generic;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Engine;
using PlexoraSpace;

namespace Tarnwick.Tests.Services;

/// <summary>Plays all libraries of a phone. It records what they are told, and a test decides what they answer.</summary>
public sealed class FakePlatform : IPlexoraLibrary, IAppAnalytics, ICrashReporter, IAttributionService, IAdMediation, ISecondAdNetwork
{
    /// <summary>
    /// Calls and Events each keep their order of arrival, but nothing records how the entries of
    /// one fall between those of the other.
    /// </summary>
    public List<string> Calls { get; } = [];
    public List<SentEvent> Events { get; } = [];
    public FakeAdUnit Interstitial { get; } = new();
    public FakeAdUnit Rewarded { get; } = new();
    public FakeAdUnit Banner { get; } = new();
    /// <summary>
    /// Finished from the beginning, so a start doesn't wait for it. A test that puts an unfinished
    /// task here holds the start up at the consent step.
    /// </summary>
    public Task Consent { get; set; } = Task.CompletedTask;
    public Task<string> AdvertisingId { get; set; } = Task.FromResult("ad-id");
    public AttributionData? Attribution { get; set; }
    public bool InConsentRegion { get; set; }

    public PlexoraPlatform Libraries =>
        new() { Library = this, AppAnalytics = this, CrashReporter = this, Attribution = this, Mediation = this, SecondNetwork = this };

    public string InstallStore => "a store&more";
    public int ApplicationStartTimestamp => 0;
    /// <summary>
    /// Follows the length of Events, so a test that clears the list also sets the sequence back to
    /// 0.
    /// </summary>
    public int EventSequence => Events.Count;
    public string PushToken => "push";
    public IReadOnlyList<MediatedNetwork> Networks => [];
    public bool IsTablet => false;

    public string StartSession(string appToken, string gameId) => Note("session", $"{Guid.NewGuid()}");
    /// <summary>
    /// The record is parsed on arrival, so text that is not a JSON object fails inside the call
    /// that sent it.
    /// </summary>
    public void SendEvent(string eventName, string recordJson, string fps) => Events.Add(new(eventName, JsonNode.Parse(recordJson)!.AsObject(), fps));
    public Task ShowConsentDialog() => Note("consent", Consent);
    public Task<string> DetermineAdvertisingId() => Note("advertising id", AdvertisingId);
    public void ShowRatePopup() => Calls.Add("rate");
    public void InitializeSocial() => Calls.Add("social");
    public void SetUpPushNotifications() => Calls.Add("push");
    public void ReportLevelEnd(long level) => Calls.Add($"level end {level}");
    public void ReportAdRevenue(AdInfo ad) => Calls.Add("revenue");
    /// <summary>
    /// Each pair is written as "[key, value]" with nothing between pairs, which gives texts such as
    /// "AdsShown10 [RevenueAdsShown10, 0.005".
    /// </summary>
    public void LogEvent(string name, IReadOnlyDictionary<string, object> parameters) => Calls.Add($"{name} {string.Concat(parameters)}");
    /// <summary>
    /// Only the key is recorded. Tests that compare the whole list of calls therefore don't depend
    /// on the values.
    /// </summary>
    public void SetCustomKey(string key, string value = "") => Calls.Add(key);
    public void AddGlobalParameter(string name, string value) { }
    public void Start(string appToken, string externalDeviceId) => Calls.Add($"attribution {appToken}");
    public Task<string?> GetDeviceId() => Task.FromResult<string?>("outside-id");
    public Task<AttributionData?> GetAttribution() => Task.FromResult(Attribution);
    public void TrackEvent(string token, string parameter, string value) => Calls.Add($"track {token} {value}");
    /// <summary>
    /// A null count leaves "impression " with a trailing space, and a test compares exactly that
    /// text.
    /// </summary>
    public void TrackAdRevenue(AdInfo ad, int? impressions) => Calls.Add($"impression {impressions}");
    /// <summary>
    /// Both ad interfaces have an Initialize with one string but different return types, so the two
    /// can only be told apart as explicit implementations.
    /// </summary>
    Task IAdMediation.Initialize(string sdkKey) => Note("mediation", Task.CompletedTask);
    public IFullScreenAdUnit GetInterstitial(string unitId) => Interstitial;
    public IFullScreenAdUnit GetRewarded(string unitId) => Rewarded;
    public IBannerAdUnit GetBanner(string unitId) => Banner;
    public void ShowDebugger() => Calls.Add("debugger");
    public void ShowConsentForm() => Calls.Add("consent form");
    public void SetUserConsent(bool given) => Calls.Add($"consent {given}");
    void ISecondAdNetwork.Initialize(string appId) => Calls.Add("second network");

    /// <summary>
    /// The slot named "bad" is refused with an error; any other slot gets a bid that spells out the
    /// size asked for, such as "320x50".
    /// </summary>
    public Task<AdBid> RequestBid(string slotId, int width, int height, bool video) =>
        Task.FromResult(slotId == "bad" ? new AdBid(null, new AdError("7", "no bid")) : new AdBid($"{width}x{height}"));

    /// <summary>
    /// Notes the call before the caller awaits the result, so the list shows when something was
    /// asked for, not when it was answered.
    /// </summary>
    private T Note<T>(string call, T result)
    {
        Calls.Add(call);
        return result;
    }
}

public sealed record SentEvent(string Name, JsonObject Record, string Fps)
{
    public string Context => this["context"];

    /// <summary>
    /// Gives any JSON value as text, so the number 5 reads "5". A key that is missing ends in a
    /// NullReferenceException, which fails the test.
    /// </summary>
    public string this[string key] => Record[key]!.ToString();
}

public sealed class FakeAdUnit : IFullScreenAdUnit, IBannerAdUnit
{
    private static readonly MediatedNetwork Network = new("net", "1", "2");
    /// <summary>
    /// The message contains quotes, so a context that includes it is only valid JSON if they are
    /// escaped.
    /// </summary>
    private static readonly AdError NoFill = new("204", "no \"fill\"");

    private string _placement = "";

    public event Action<AdError>? OnLoadFailed, OnDisplayFailed;
    public event Action<AdInfo>? OnClicked, OnRevenuePaid, OnLoaded, OnDisplayed, OnRewardReceived, OnHidden;

    public bool Fills { get; set; } = true;
    public bool IsReady { get; private set; }
    public bool Visible { get; private set; }
    public List<double> LoadTimes { get; } = [];
    public Dictionary<string, object> Extras { get; } = [];

    /// <summary>
    /// Built anew on each read, so it carries the placement of the latest Show, or an empty one
    /// before that. Ten payments of 0.0005 make the 0.005 that a test expects.
    /// </summary>
    private AdInfo Ad => new("unit", "video", "net", "slot", _placement, "creative", Revenue: 0.0005);

    /// <summary>
    /// Answers within the call itself. IsReady is set before the event, so a listener that asks at
    /// once sees the new state, and LoadTimes lets a test measure the distances between attempts.
    /// </summary>
    public void Load()
    {
        LoadTimes.Add(Time.RealNow);
        IsReady = Fills;
        if (Fills) OnLoaded?.Invoke(Ad);
        else OnLoadFailed?.Invoke(NoFill with { Waterfall = new("fall", 80, [new(Network, AdLoadState.FailedToLoad, 80, NoFill)]) });
    }

    /// <summary>
    /// Uses the loaded advert up: IsReady stays false until the next Load. No event is raised here.
    /// </summary>
    public void Show(string placement) => (_placement, IsReady) = (placement, false);
    public void SetExtraParameter(string key, object value) => Extras[key] = value;
    public void Create(Color background) { }
    public void SetVisible(bool visible) => Visible = visible;
    public void SetAutoRefresh(bool refresh) { }

    public void Pay() => OnRevenuePaid?.Invoke(Ad);
    public void FailToDisplay() => OnDisplayFailed?.Invoke(NoFill);

    /// <summary>
    /// The reward comes before the hiding, so a listener knows when the advert closes whether it
    /// was earned.
    /// </summary>
    public void PlayToTheEnd(bool reward = false)
    {
        OnDisplayed?.Invoke(Ad);
        OnClicked?.Invoke(Ad);
        Pay();
        if (reward) OnRewardReceived?.Invoke(Ad);
        OnHidden?.Invoke(Ad);
    }
}
