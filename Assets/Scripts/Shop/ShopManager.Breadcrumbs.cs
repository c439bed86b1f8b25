using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Breadcrumbs;

namespace Tarnwick.Shop;

public sealed partial class ShopManager
{
    /// <summary>Returns the path of the offer's badge, which is empty for an offer that has none.</summary>
    public string GetBreadcrumbLeaf(ShopOfferEntity offer) => offer.Appearance switch
    {
        ShopOfferAppearance.OnDemand => "",
        ShopOfferAppearance.Timed => BadgePath(offer, offer.ScreenCategory?.Id, offer.OfferName),
        _ => BadgePath(offer, offer.ShopCategory, offer.OfferName),
    };

    /// <summary>Returns the path of the badge over all offers that share this offer's side button.</summary>
    public string GetCategoryBreadcrumbLeaf(ShopOfferEntity offer) =>
        offer is { ScreenCategory: { } category, Appearance: not ShopOfferAppearance.OnDemand } ? BadgePath(offer, category.Id) : "";

    /// <summary>Tells whether the player has no way to see the offer, because its module is locked or nothing lists it.</summary>
    public bool IgnoreBreadcrumb(ShopOfferEntity offer) =>
        Modules.Any(module => !module.Unlocked && module.Lists(offer.Id)) || offer is { Appearance: ShopOfferAppearance.Always, ShopCategory: "" };

    /// <summary>Lights the offer's badge while it is news, and puts it out when its card is gone or the offer was claimed.</summary>
    public void HandleBreadcrumb(ShopOfferEntity offer)
    {
        if (BadgeOf(offer) is not { } leaf) return;
        // A free offer stays lit until it is taken, however often the player has looked at it.
        if (offer.ProductType is ShopProductType.Free && IsNews(offer)) breadcrumbs.LightAgain(leaf);
        else breadcrumbs.Follow(leaf, IsNews(offer));
    }

    public void ViewBreadcrumb(ShopOfferEntity offer)
    {
        if (BadgeOf(offer) is { } leaf) breadcrumbs.Dismiss(leaf);
    }

    public void RefreshBreadcrumbs()
    {
        foreach (var offer in Offers) HandleBreadcrumb(offer);
    }

    /// <summary>Marks the offers of the shop screen as seen. Free ones keep their badge until they are taken.</summary>
    public void ViewAllBreadcrumbs() => View(Offers);

    public void ViewCategoryBreadcrumbs(string categoryName) => View(Offers.Where(offer => offer.ShopCategory == categoryName));

    private static string BadgePath(ShopOfferEntity offer, params string?[] steps)
    {
        var timed = offer.Appearance is ShopOfferAppearance.Timed;
        var root = timed ? BreadcrumbService.TIME_OFFERS_BREADCRUMB_PARENT_NODE : BreadcrumbService.SHOP_BREADCRUMB_PARENT_NODE;
        return string.Join('.', steps.Where(step => !string.IsNullOrEmpty(step)).Prepend(root));
    }

    private string? BadgeOf(ShopOfferEntity offer) => !IgnoreBreadcrumb(offer) && GetBreadcrumbLeaf(offer) is { Length: > 0 } leaf ? leaf : null;

    private bool WaitsForItsTurn(ShopOfferEntity offer) =>
        Array.Find(Modules, module => module.Lists(offer.Id)) is { } module && module.RecordsOnShow.All(record => record.Id != offer.Id.Value);

    /// <summary>The countdown of a timed offer is its lifetime, and that of any other its cool-down.</summary>
    private bool IsNews(ShopOfferEntity offer) =>
        offer.Properties.HasFlag(ShopOfferProperties.ShowBreadcrumb) && offer.Available() && !offer.Claimed && !WaitsForItsTurn(offer)
        && (offer.Appearance is ShopOfferAppearance.Timed || offer.Timer is not { Completed: false });

    private void View(IEnumerable<ShopOfferEntity> offers)
    {
        foreach (var offer in offers.Where(offer => offer is { Appearance: not ShopOfferAppearance.Timed, ProductType: not ShopProductType.Free }))
            if (IsNews(offer)) ViewBreadcrumb(offer);
    }
}
