using System.Collections;
using System.Threading.Tasks;
using Engine;

namespace PlexoraSpace;

/// <summary>Keeps one advert of a format loaded and reports its steps. After each failed load it waits five seconds longer.</summary>
/// <param name="format">The prefix of the format's events.</param>
internal abstract class FullScreenAd(PlexoraAds ads, string format)
{
    private const float DelayStep = 5;
    private const float LongestDelay = 35;
    private const int BidWidth = 320;
    private const int BidHeight = 480;

    private Routine? _fetchLoop;
    private float _fetchDelay;
    private int _attempts;
    private bool _loaded;

    protected PlexoraAds Ads => ads;

    /// <summary>Null until the format has been started.</summary>
    protected IFullScreenAdUnit? Unit { get; private set; }

    protected bool Loading { get; private set; }

    /// <summary>The placement of the advert that is showing.</summary>
    protected string Placement { get; private set; } = "";

    protected void Start(IFullScreenAdUnit unit, string unitId, string bidSlot)
    {
        Unit = unit;
        unit.OnLoaded += OnLoaded;
        unit.OnLoadFailed += OnLoadFailed;
        unit.OnDisplayFailed += OnDisplayFailed;
        unit.OnHidden += OnHidden;
        unit.OnClicked += ad => ads.Reports.Impression($"{format}_clicked", ad, Placement);
        unit.OnRevenuePaid += OnRevenuePaid;
        if (unitId.Length > 0) BidAndFetch(unit, bidSlot).Forget();
    }

    protected string OrPlaceholder(string? placement) => string.IsNullOrEmpty(placement) ? $"{format}_placement_empty" : placement;

    protected void Show(string placement)
    {
        (Placement, _loaded) = (placement, false);
        ads.Host.StopRoutine(_fetchLoop);
        ads.Reports.ForPlacement($"{format}_start", placement, batched: false);
        Unit!.Show(placement);
    }

    /// <summary>The advert has closed, or it couldn't be displayed. This answers the caller.</summary>
    protected abstract void Ended(bool displayed);

    private async Task BidAndFetch(IAdUnit unit, string slot)
    {
        await ads.CollectBid(unit, format, slot, BidWidth, BidHeight);
        FetchNext();
    }

    private void FetchNext()
    {
        (Loading, _loaded) = (false, false);
        ads.Host.StopRoutine(_fetchLoop);
        _fetchLoop = ads.Host.StartRoutine(FetchLoop());
    }

    private IEnumerator FetchLoop()
    {
        while (!_loaded)
        {
            // A delay that has once reached the limit stays there for the rest of the run.
            if (_fetchDelay < LongestDelay) _fetchDelay = _attempts * DelayStep;
            yield return new WaitRealSeconds(_fetchDelay);
            if (_loaded || Loading) continue;
            Loading = true;
            _attempts++;
            ads.Reports.Step($"{format}_fetch");
            Unit!.Load();
        }
    }

    private void OnLoaded(AdInfo ad)
    {
        (Loading, _loaded, _attempts) = (false, true, 0);
        ads.Reports.Loaded($"{format}_loaded", ad);
    }

    private void OnLoadFailed(AdError error)
    {
        (Loading, _loaded, Placement) = (false, false, "");
        ads.Reports.NotLoaded(format, error);
    }

    private void OnDisplayFailed(AdError error)
    {
        FetchNext();
        Ended(displayed: false);
        ads.Reports.ShowFailed($"{format}_show_failed", error);
    }

    private void OnHidden(AdInfo ad)
    {
        FetchNext();
        Ended(displayed: true);
        ads.Reports.Impression($"{format}_closed", ad, Placement);
    }

    private void OnRevenuePaid(AdInfo ad)
    {
        ads.Reports.Paid($"{format}_paid", ad, Placement);
        ads.Revenue.Report(ad, fullScreen: true);
    }
}
