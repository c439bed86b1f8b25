/*
 * Feature unlocks and catalogue patches both lead to one refresh, which does nothing until the
 * world feature is unlocked. It then lights the current badge path of each catalogue and puts out
 * the one it replaced.
 */
using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Features;

namespace Tarnwick.Shop;

/// <summary>Lights a badge at each refill of the campaign store, until the player has been there.</summary>
public sealed class CatalogBadges(ShopCatalogService catalogs, BreadcrumbService breadcrumbs, FeatureService features) : IInitialize, IDisposable
{
    private readonly Dictionary<string, string> _lit = [];

    public void Initialize()
    {
        features.OnUnlocked += OnUnlocked;
        foreach (var catalog in catalogs.GetCatalogs()) catalog.OnPatched += Refresh;
        Refresh();
    }

    public void Dispose()
    {
        features.OnUnlocked -= OnUnlocked;
        foreach (var catalog in catalogs.GetCatalogs()) catalog.OnPatched -= Refresh;
    }

    private void OnUnlocked(string feature) => Refresh();

    private void Refresh()
    {
        if (!features.Unlocked(FeatureConstants.WORLD)) return;
        foreach (var catalog in catalogs.GetCatalogs())
        {
            // The path ends in the refill time, so a refill can turn "x-100" into "x-200". The
            // patched entity no longer knows the old path, hence the copy kept here.
            if (_lit.GetValueOrDefault(catalog.Id) is { } earlier && earlier != catalog.BreadcrumbPath) breadcrumbs.PutOut(earlier);
            breadcrumbs.Light(_lit[catalog.Id] = catalog.BreadcrumbPath);
        }
    }
}
