using System;
using System.Collections.Generic;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Features;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Worlds.Cities;

/// <summary>
/// Lights the way to every heist, riot, mission and raid that waits for the player, also while the map is closed. The player dismisses
/// a badge by looking at its location.
/// </summary>
public sealed class CityBadges(CityEntity city, BreadcrumbService breadcrumbs, FeatureService features, ITicker ticker) : IInitialize, IDisposable
{
    // A lost riot leaves its district, so it is remembered here until its badge is out.
    private readonly HashSet<ILocationEntity> _riots = [];

    public static string RaidPath(ILocationEntity raid) => $"{BreadcrumbService.RAID_PANEL}.{raid.Id.Value}";

    public void Initialize()
    {
        ticker.OnFullTick += Refresh;
        Refresh();
    }

    public void Dispose() => ticker.OnFullTick -= Refresh;

    private void Refresh()
    {
        if (!features.Unlocked(FeatureConstants.WORLD)) return;
        foreach (var district in city.Districts)
            if (!district.Base) Refresh(district);
    }

    private void Refresh(DistrictEntity district)
    {
        var claimed = district.State == DistrictState.Claimed;
        foreach (var heist in district.Heists) Follow(heist, district.State == DistrictState.Accessible && !heist.Completed);
        Follow(district.MissionEntity, claimed && !district.Rioting && district.MissionEntity is { Started: false } or { Completed: true });

        _riots.UnionWith(district.Riots);
        foreach (var riot in _riots)
            if (riot.Id.DistrictId == district.Id) Follow(riot, claimed && !riot.Completed && !riot.Destroyed);

        var raidsOpen = claimed && district.RaidsUnlocked && features.Unlocked(FeatureConstants.RAIDS);
        foreach (var raid in district.Raids) breadcrumbs.Follow(RaidPath(raid), raidsOpen);
    }

    private void Follow(ILocationEntity location, bool waits) => breadcrumbs.Follow(location.BreadcrumbPath, waits);
}
