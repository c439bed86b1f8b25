/*
 * Ties one location's entity to its panel, and shows or hides that panel as the world opens and
 * the selection changes. The factory spawns a marker for an entity and its district; OnSpawned
 * passes both to the panel, hides it and creates a follower that is given OnWorldOpen and Listen.
 * What Listen subscribes to then drives the visibility. A click writes to the shared selection
 * handler, so other markers hear of it through the handler's event. OnDespawned ends the follower
 * and clears the entity.
 */
using System;
using System.Numerics;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Breadcrumbs;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Districts.Args;

namespace Tarnwick.Worlds.Locations;

/// <summary>The pooled marker of a heist, a riot or a mission. It shows while its district is selected and no other location is.</summary>
public sealed class Location : Component, ISpawned<ILocationEntity, District>, IDisposable
{
    private LocationUI _ui = null!;
    private World _world = null!;
    private WorldService _worldService = null!;
    private SelectionHandler _selection = null!;
    private BreadcrumbService _breadcrumbs = null!;
    private District _district = null!;
    /// <summary>
    /// Create sets it once Spawn has returned, and OnDespawned clears it. From then on Dispose does
    /// nothing.
    /// </summary>
    private Factory? _pool;
    private WorldFollower? _follower;

    /// <summary>
    /// Raised before the claim animation; OnClaimed follows after it.
    /// </summary>
    public event Action? OnClaim;
    public event Action? OnClaimed;

    /// <summary>Null while the marker lies in its pool.</summary>
    public ILocationEntity Entity { get; private set; } = null!;

    public Vector3 Position => Transform.Position;

    public Button Button => _ui.Button;

    public void Construct(LocationUI ui, World world, WorldService worldService, SelectionHandler selection, BreadcrumbService breadcrumbs) =>
        (_ui, _world, _worldService, _selection, _breadcrumbs) = (ui, world, worldService, selection, breadcrumbs);

    public void OnSpawned(ILocationEntity entity, District district)
    {
        (Entity, _district) = (entity, district);
        _ui.OnSpawned(entity, district);
        _ui.Hide();
        _follower = new WorldFollower(_world, OnWorldOpen, Listen);
    }

    public void OnDespawned()
    {
        // The follower's callbacks read Entity, so it is disposed of before Entity is cleared.
        _follower?.Dispose();
        (_follower, _pool, Entity) = (null, null, null!);
        _ui.OnDespawned();
    }

    /// <summary>Returns the marker to its pool.</summary>
    public void Dispose() => _pool?.Despawn(this);

    [Callable]
    public void Click()
    {
        // The handler raises its event for every assignment, so selecting the same location again
        // would notify all listeners for nothing.
        if (_selection.SelectedLocation == this) return;
        _breadcrumbs.Dismiss(Entity.BreadcrumbPath);
        _selection.SelectedLocation = this;
    }

    /// <summary>Ticks a completed location off. Its district removes the marker afterwards.</summary>
    public async Task ClaimAsync(CancellationToken canceller)
    {
        OnClaim.TryInvoke();
        _worldService.DisablePendingStatus(Entity);
        await _ui.PlayClaimAnimationAsync(canceller);
        OnClaimed.TryInvoke();
    }

    private void OnWorldOpen()
    {
        if (_district.Selected) _ui.Show();
        else _ui.Hide();
    }

    private void Listen(Subscriptions whileOpen)
    {
        // A pending location doesn't follow the selection. Only OnWorldOpen decides whether it
        // shows.
        if (Entity.Pending) return;
        whileOpen.Add(() => _selection.OnSelectedDistrictChange += OnDistrictSelected, () => _selection.OnSelectedDistrictChange -= OnDistrictSelected);
        whileOpen.Add(() => _selection.OnSelectedLocationChange += OnLocationSelected, () => _selection.OnSelectedLocationChange -= OnLocationSelected);
    }

    private void OnDistrictSelected(DistrictSelectionArgs args)
    {
        // Assigning the same district again passes it as both selected and deselected. The first
        // test wins then, so the marker stays visible.
        if (args.SelectedDistrict == _district) _ui.ShowInstant();
        else if (args.DeselectedDistrict == _district) _ui.Hide();
    }

    private void OnLocationSelected(LocationSelectionArgs args)
    {
        // The marker that is selected or deselected keeps its state, and so do markers outside the
        // selected district. When X is selected, its neighbours hide; when X is deselected for
        // null, they come back at once.
        if (args.SelectedLocation == this || args.DeselectedLocation == this || !_district.Selected) return;
        if (args.SelectedLocation is null) _ui.ShowInstant();
        else _ui.Hide();
    }

    public sealed class Factory(Container container, Location template, Transform parent)
        : SpawnPool<Location, ILocationEntity, District>(container, template, parent)
    {
        public Location Create(ILocationEntity entity, District district)
        {
            var marker = Spawn(entity, district);
            marker._pool = this;
            return marker;
        }
    }
}
