/*
 * Shows adverts, the GDPR popup and the tool booster, just started or four minutes on, by driving
 * the game's own services and buttons.
 */
using System;
using System.Collections.Generic;
using Tarnwick.Ads;
using Tarnwick.Players;
using Tarnwick.UIManagement.Screens;

namespace Gallery.Views;

public sealed class AdvertViews : ILiveViews
{
    public IEnumerable<LiveView> Views =>
    [
        new("FakeAdsScreen", () => ShowAdvert(0)),
        new("FakeAdsScreen.diner", () => ShowAdvert(1)),
        new("FakeAdsScreen.market", () => ShowAdvert(2)),
        new("GdprPopup.live", Plexora.ShowGDPRPopup),
        new("ToolBoosterButton.running", () => Boost(TimeSpan.Zero)),
        new("ToolBoosterButton.advert", () => Boost(TimeSpan.FromMinutes(4))),
    ];

    private static void ShowAdvert(int skipped)
    {
        // Asks for an advert skipped + 1 times and fails the one before each repeat: 2 gives three
        // requests and two failures, which leaves the third one up.
        for (var i = 0; i <= skipped; i++)
        {
            if (i > 0) Find<FakeAdsScreen>().SetFailed();
            Get<AdsManager>().Show(AdPlacements.ConstructionSkip, null);
        }
    }

    private static void Boost(TimeSpan later)
    {
        Press("Booster/Button");
        // Time may only jump once the booster is active, or the four minutes would not count
        // against it.
        RunUntil(() => Get<PlayerSpawner>().Player!.Booster.Active);
        if (later > TimeSpan.Zero) SkipTime(later);
    }
}
