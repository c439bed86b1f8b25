using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.Features;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Locations;
using Tarnwick.Worlds.Locations.Heists;
using Tarnwick.Worlds.Locations.Raids;

namespace Tarnwick.Worlds.Cities;

/// <summary>
/// Lights the way to every heist, riot, mission and raid that waits for the player, also while the map is closed. The player dismisses
/// a badge by looking at its location.
/// </summary>
public sealed class CityBadges(CityEntity city, BreadcrumbService breadcrumbs, FeatureService features, ITicker ticker) : IInitialize, IDisposable
{
    // A lost riot leaves its district, so it is remembered here until its badge is out.
    private readonly HashSet<ILocationEntity> _riots = [];

    // Both are made once, because they are needed every second.
    private readonly Dictionary<ILocationEntity, string> _paths = [];
    private readonly (DistrictEntity District, HeistLocationEntity[] Heists, RaidLocationEntity[] Raids)[] _districts =
        [.. city.Districts.Where(district => !district.Base).Select(district => (district, district.Heists, district.Raids))];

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
        foreach (var (district, heists, raids) in _districts) Refresh(district, heists, raids);
    }

    private void Refresh(DistrictEntity district, HeistLocationEntity[] heists, RaidLocationEntity[] raids)
    {
        var claimed = district.State == DistrictState.Claimed;
        foreach (var heist in heists) Follow(heist, district.State == DistrictState.Accessible && !heist.Completed);
        Follow(district.MissionEntity, claimed && !district.Rioting && district.MissionEntity is { Started: false } or { Completed: true });

        _riots.UnionWith(district.Riots);
        foreach (var riot in _riots)
            if (riot.Id.DistrictId == district.Id) Follow(riot, claimed && !riot.Completed && !riot.Destroyed);

        var raidsOpen = claimed && district.RaidsUnlocked && features.Unlocked(FeatureConstants.RAIDS);
        foreach (var raid in raids) Follow(raid, raidsOpen);
    }

    private void Follow(ILocationEntity location, bool waits)
    {
        if (!_paths.TryGetValue(location, out var path)) _paths[location] = path = location.Id is RaidId ? RaidPath(location) : location.BreadcrumbPath;
        breadcrumbs.Follow(path, waits);
    }
}
