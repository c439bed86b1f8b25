using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Core;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Districts.Args;

namespace Tarnwick.Worlds.Cities;

/// <summary>A city on the map. It knows which district the player should play next, and which one is being claimed.</summary>
public sealed class City : Component
{
    private const string RequestId = nameof(City);

    private ILogger _logger = null!;
    private World _world = null!;
    private SelectionHandler _selection = null!;
    private WorldFollower? _follower;

    /// <summary>Everything below it is dimmed while a district is selected.</summary>
    [Authored(Required = true)] private Transform environment = null!;

    /// <summary>Shifts the camera's home away from the base district, so that the whole city is in view.</summary>
    [Authored] private Vector3 homeOffset;

    public event Action<DistrictActivationArgs>? OnActiveDistrictChange;

    /// <summary>The argument is the district that has stopped being claimable.</summary>
    public event Action<District>? OnClaimableDistrictClaimed;

    [Authored] public District[] Districts { get; private set; } = [];

    public CityEntity Entity { get; private set; } = null!;

    public IReadOnlyList<MeshRenderer> EnvironmentRenderers =>
        field ??= [.. environment.Object.GetAllInChildren<MeshRenderer>(), .. Districts.SelectMany(district => district.Renderers)];

    public IEnumerable<District> BaseDistricts => Districts.Where(district => district.Entity.Base);

    /// <summary>Where the camera starts and returns to.</summary>
    public Vector3 HomePosition => BaseDistricts.First().Position + homeOffset;

    /// <summary>Null once every district is claimed.</summary>
    public District? ActiveDistrict
    {
        get;
        private set
        {
            var previous = field;
            field = value;
            OnActiveDistrictChange.TryInvoke(new DistrictActivationArgs(value, previous));
        }
    }

    /// <summary>While it is set, it stays selected and the player can select nothing else.</summary>
    public District? ClaimableDistrict
    {
        get;
        set
        {
            var previous = field;
            field = value;
            if (value is not null)
            {
                _selection.Disable(RequestId);
                _selection.SelectedDistrict = value;
                return;
            }
            _selection.Enable(RequestId);
            if (previous is { Selected: true, Entity.State: DistrictState.Claimed }) _selection.TryDeselectDistrict();
            UpdateActiveDistrict();
            if (previous is not null) OnClaimableDistrictClaimed.TryInvoke(previous);
        }
    }

    public void Construct(ILogger logger, CityEntity entity, World world, SelectionHandler selection) =>
        (_logger, Entity, _world, _selection) = (logger, entity, world, selection);

    public bool TryGetClaimableDistrict([NotNullWhen(true)] out District? district)
    {
        district = Array.Find(Districts, district => district.Entity is { State: DistrictState.Pending } or { PendingLocationCount: > 0 });
        return district is not null;
    }

    public void UpdateActiveDistrict()
    {
        if (Entity.Completed)
        {
            if (ActiveDistrict is not null) ActiveDistrict = null;
            _logger.Info($"City {Entity.Id} has been completed!");
            return;
        }
        var entities = Entity.Districts;
        if (entities.Length != Districts.Length)
            _logger.Warning($"City ({Entity.Id}) has {(entities.Length > Districts.Length ? "more" : "less")} district entities than district gameObjects");
        var next = entities.Where(entity => entity.State is DistrictState.Accessible or DistrictState.Pending)
            .OrderByDescending(entity => entity.State).ThenBy(entity => entity.Order).FirstOrDefault();
        if (next is null) _logger.Error($"City {Entity.Id} has no active district");
        else if (Array.Find(Districts, district => district.Entity == next) is not { } district)
            _logger.Error($"Active district {next.Id} was not found in city {Entity.Id}");
        else if (district != ActiveDistrict) ActiveDistrict = district;
    }

    protected override void Starting() => _follower = new WorldFollower(_world, UpdateActiveDistrict);

    protected override void Destroying() => _follower?.Dispose();
}
