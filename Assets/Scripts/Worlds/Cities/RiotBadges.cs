/*
 * Raises a breadcrumb for each riot and lowers it once the riot's district is no longer claimed.
 * Initialize subscribes to every district and then lights the riots that are already there. The
 * list _lit links the two halves: only a riot that was counted up is counted down.
 */
using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Worlds.Districts.Args;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Worlds.Cities;

/// <summary>Lights the way to a riot as soon as it breaks out, also while the map is closed, and puts the badge out when the riot is lost.</summary>
public sealed class RiotBadges(CityEntity city, BreadcrumbService breadcrumbs) : IInitialize, IDisposable
{
    private readonly Subscriptions _subscriptions = new();
    private readonly List<ILocationEntity> _lit = [];

    public void Initialize()
    {
        foreach (var district in city.Districts)
        {
            _subscriptions.Add(() => district.OnRiotAdded += Light, () => district.OnRiotAdded -= Light);
            _subscriptions.Add(() => district.OnStateChanged += OnStateChanged, () => district.OnStateChanged -= OnStateChanged);
            foreach (var riot in district.SpawnableRiots) Light(riot);
        }
    }

    public void Dispose() => _subscriptions.Clear();

    private void Light(ILocationEntity riot)
    {
        if (riot.Completed) return;
        _lit.Add(riot);
        breadcrumbs.Increment(riot.BreadcrumbPath);
    }

    private void OnStateChanged(DistrictStateChangeArgs change)
    {
        // While the district is claimed, its riots stay lit.
        if (change.Entity.Claimed) return;
        // FindAll returns a new list, so removing from _lit doesn't disturb the loop. The riot's
        // own id names its district, so the district needn't hold the riot any more.
        foreach (var riot in _lit.FindAll(riot => riot.Id.DistrictId == change.Entity.Id))
        {
            _lit.Remove(riot);
            breadcrumbs.Decrement(riot.BreadcrumbPath);
        }
    }
}
