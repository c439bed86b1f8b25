/*
 * Creates the banner once, some seconds after Start, and shows or hides it on request. Until
 * Create has set the view, Show only notes the wish, which Create fulfils at its end and Hide
 * withdraws. The showing flag is true only while a view exists, which is why Hide and
 * SetAutoRefresh may use the view without a null check.
 */
using System.Threading.Tasks;
using Engine;

namespace PlexoraSpace;

/// <summary>The strip at the bottom of the window. It is created a few seconds after the start and hidden until the game asks for it.</summary>
internal sealed class BannerAd(PlexoraAds ads)
{
    public const string Format = "banner";

    private const float SecondsBeforeCreation = 5;

    private IBannerAdUnit? _view;
    private bool _started;
    private bool _showWhenReady;
    private bool _showing;

    /// <summary>Only the first call counts.</summary>
    public void Start()
    {
        if (_started) return;
        _started = true;
        Create().Forget();
    }

    public void Show()
    {
        _showWhenReady = _view is null;
        // These switches are read on each call because they can change after the banner has been
        // created.
        if (_view is null || _showing || ads.NoAds || ads.Config.AdsConfig.DisableBanner) return;
        _view.SetVisible(true);
        _showing = true;
    }

    public void Hide()
    {
        _showWhenReady = false;
        if (!_showing) return;
        ads.Reports.Step("banner_hide");
        _view!.SetVisible(false);
        _showing = false;
    }

    public void SetAutoRefresh(bool refresh)
    {
        if (_showing) _view!.SetAutoRefresh(refresh);
    }

    private async Task Create()
    {
        // The delay runs in unscaled time, so slowing or pausing the game's clock doesn't postpone
        // the banner.
        await Tasks.Delay(SecondsBeforeCreation, ads.Host.Lifetime, scaled: false);
        var ids = ads.Config.AdsInternals;
        if (ids.BannerId.Length == 0 || ads.NoAds) return;
        var unit = ads.Mediation.GetBanner(ids.BannerId);
        unit.OnLoadFailed += error => ads.Reports.NotLoaded(Format, error);
        unit.OnClicked += ad => ads.Reports.Impression("banner_clicked", ad, Format, batched: true);
        unit.OnRevenuePaid += OnRevenuePaid;
        ads.Reports.Step("banner_init");

        // The tablet size needs both slots to be configured; otherwise a tablet bids with 320 by
        // 50 as well.
        var wide = ads.Mediation.IsTablet && ids.TabletBannerSlot.Length > 0 && ids.BannerSlot.Length > 0;
        await (wide ? ads.CollectBid(unit, Format, ids.TabletBannerSlot, 728, 90) : ads.CollectBid(unit, Format, ids.BannerSlot, 320, 50));
        unit.Create(Color.White);
        // The view is published only after the bid and the creation, because Show takes any view
        // that isn't null as ready to be made visible.
        _view = unit;
        if (_showWhenReady) Show();
    }

    private void OnRevenuePaid(AdInfo ad)
    {
        ads.Reports.BannerShown(ad);
        ads.Reports.Paid("banner_paid", ad, Format);
        ads.Revenue.Report(ad, fullScreen: false);
    }
}
