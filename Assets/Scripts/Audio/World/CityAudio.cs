/*
 * Turns events of the city's districts and locations into interface sounds. While enabled, it
 * listens to each district through _whileEnabled and to each location's claim through _locations,
 * which OnLocationsUpdated keeps current as locations spawn and despawn. Construct must run before
 * the component is enabled, because Enabling reads the city and the subscriptions.
 */
using System.Collections.Generic;
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Worlds.Cities;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Districts.Args;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Audio;

/// <summary>Plays the sounds of the city map when locations and districts are claimed or opened.</summary>
public sealed class CityAudio : Component
{
    /// <summary>The claim's animation reaches its peak after so many seconds.</summary>
    private const double LocationClaimDelay = 0.8;

    private readonly HashSet<Location> _locations = [];
    private Subscriptions _whileEnabled = null!;
    private City _city = null!;
    private UISoundController _sounds = null!;

    public void Construct(City city, UISoundController sounds) => (_city, _sounds, _whileEnabled) = (city, sounds, new Subscriptions(this));

    protected override void Enabling()
    {
        foreach (var district in _city.Districts)
        {
            _whileEnabled.Add(() => district.OnLocationsUpdated += OnLocationsUpdated, () => district.OnLocationsUpdated -= OnLocationsUpdated);
            _whileEnabled.Add(() => district.OnClaimFX += OnAreaComplete, () => district.OnClaimFX -= OnAreaComplete);
            _whileEnabled.Add(() => district.Entity.OnStateChanged += OnDistrictStateChanged, () => district.Entity.OnStateChanged -= OnDistrictStateChanged);
            foreach (var location in district.Locations) Follow(location);
        }
    }

    protected override void Disabling()
    {
        _whileEnabled.Clear();
        // Locations come and go one by one, so their handlers are kept apart from _whileEnabled
        // and taken off here.
        foreach (var location in _locations) location.OnClaim -= OnLocationClaim;
        // Without this, Follow would take the locations for known at the next Enabling and their
        // claims would stay silent.
        _locations.Clear();
    }

    private void Follow(Location location)
    {
        // Add returns false for a location that is already followed, so one reported twice still
        // gets one handler and sounds once per claim.
        if (_locations.Add(location)) location.OnClaim += OnLocationClaim;
    }

    private void OnLocationsUpdated(DistrictLocationChangeArgs args)
    {
        // Despawned locations go first, so a location in both lists ends up followed.
        foreach (var location in args.DespawnedLocations)
            if (_locations.Remove(location)) location.OnClaim -= OnLocationClaim;
        foreach (var location in args.SpawnedLocations) Follow(location);
    }

    private void OnLocationClaim() => _sounds.PlayDelayed(nameof(Sounds.GameFeedback.LocationClaim), LocationClaimDelay);

    private void OnAreaComplete() => _sounds.Game(Sounds.GameFeedback.DistrictClaimed);

    private void OnDistrictStateChanged(DistrictStateChangeArgs args)
    {
        if (args.NewState == DistrictState.Claimed) _sounds.Interaction(Sounds.InteractionsFeedback.OnActionComplete);
        else if (args.NewState == DistrictState.Accessible) _sounds.Inventory(Sounds.InventoryFeedback.Select);
    }
}
