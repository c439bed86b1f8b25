/*
 * Keeps one pooled arrow, and one marked button, on the place that the current story objective
 * points to. Initialize makes a follower that hands Listen a subscription list; Listen pairs each
 * handler with its removal and also feeds in the main objective tracked at that moment. Activate
 * turns an objective into a district and perhaps a location and stores both in the fields.
 * PlaceArrow only reads those fields, so it can run again on each selection change, and Deactivate
 * returns the arrow and clears them.
 */
using System;
using System.Linq;
using System.Numerics;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Core;
using Tarnwick.Objectives;
using Tarnwick.Server.Objectives;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Districts.Args;

namespace Tarnwick.Worlds;

/// <summary>
/// Hangs an arrow over the district that the story asks for. While that district is selected, it hangs over the heist, or over the first place
/// if the story names none. When the district is locked, the arrow shows the one that has to be claimed first.
/// </summary>
public sealed class WorldObjectiveShowcase(ILogger logger, World world, PoolManager poolManager, AssetManager assetManager, ObjectiveTrackerManager trackers)
    : IInitialize, IDisposable
{
    private const float ArrowScale = 18;
    private static readonly Vector3 DistrictArrowOffset = new(0, 62, 0);
    private static readonly Vector3 LocationArrowOffset = new(0, 29, 0);

    private WorldFollower? _follower;
    private ObjectiveEntity? _objective;
    private string? _locationId;
    private SceneObject? _arrow;
    private Button? _button;

    public District? ActiveDistrict { get; private set; }

    public void Initialize() => _follower = new WorldFollower(world, listen: Listen);

    public void Dispose() => _follower?.Dispose();

    private void Listen(Subscriptions whileOpen)
    {
        // Held in a local so that adding and removing the handler reach the same object.
        var selection = world.SelectionHandler;
        whileOpen.Add(() => trackers.OnStarted += OnStarted, () => trackers.OnStarted -= OnStarted);
        whileOpen.Add(() => trackers.OnStopped += OnStopped, () => trackers.OnStopped -= OnStopped);
        whileOpen.Add(() => selection.OnSelectedDistrictChange += OnSelected, () => selection.OnSelectedDistrictChange -= OnSelected);
        foreach (var district in world.ActiveCity.Districts)
            whileOpen.Add(() => district.Entity.OnStateChanged += OnDistrictChanged, () => district.Entity.OnStateChanged -= OnDistrictChanged);
        // The main objective may have started before the handler above was added, so it goes
        // through the same method. Deactivate is its counterpart and gives the arrow back.
        whileOpen.Add(() => OnStarted(trackers.GetTracked(ObjectiveCatalogues.MAIN)), Deactivate);
    }

    private void OnStarted(TrackedObjective? tracked)
    {
        // A null objective matches neither pattern. One of another type passes only if it names a
        // district, and one that doesn't pass leaves the current arrow alone.
        if (tracked?.Entity is { Type: ObjectiveType.HEIST or ObjectiveType.DISTRICT } or { District.Length: > 0 }) Activate(tracked.Entity);
    }

    private void OnStopped(TrackedObjective tracked)
    {
        if (tracked.Entity == _objective) Deactivate();
    }

    private void OnSelected(DistrictSelectionArgs args) => PlaceArrow();

    private void OnDistrictChanged(DistrictStateChangeArgs change)
    {
        // A change of state can change which district is the first open one, so the choice is made
        // again from the stored objective.
        if (_objective is not null) Activate(_objective);
    }

    private void Activate(ObjectiveEntity objective)
    {
        var (districtId, locationId) = objective.Requirements switch
        {
            HeistObjectiveRequirements heist => (heist.DistrictId, heist.HeistId),
            DistrictObjectiveRequirementPayload district => (district.DistrictId, null),
            _ => (objective.District, null),
        };
        // The fields are set only in the last branch, so an objective without a known district is
        // logged and changes nothing.
        if (string.IsNullOrEmpty(districtId)) logger.Error($"[WorldObjectiveShowcase] No district found for objective {objective.Id}");
        else if (Array.Find(world.ActiveCity.Districts, district => district.Entity.Id == districtId) is not { } target)
            logger.Error($"[WorldObjectiveShowcase] District {districtId} not found");
        else
        {
            // The location is kept only when the target itself is open. If the objective lies in C
            // but A must be claimed first, A is stored with a null location. The lookup relies on
            // FirstOpen being a district of the active city.
            var first = Array.Find(world.ActiveCity.Districts, district => district.Entity == target.Entity.FirstOpen)!;
            (_objective, ActiveDistrict, _locationId) = (objective, first, first == target ? locationId : null);
            // An arrow already held is used again, so repeated calls take no second one from the
            // pool.
            _arrow ??= poolManager.Spawn(assetManager.References.ObjectiveArrow);
            (_arrow.Transform.Rotation, _arrow.Transform.LocalScale) = (Quaternion.Identity, new Vector3(ArrowScale));
            PlaceArrow();
        }
    }

    private void Deactivate()
    {
        if (_arrow.IsAlive())
        {
            // The levels take their arrows from the same pool.
            _arrow.Transform.LocalScale = Vector3.One;
            poolManager.Return(assetManager.References.ObjectiveArrow, _arrow);
        }
        PointAt(null);
        (_arrow, _objective, ActiveDistrict, _locationId) = (null, null, null, null);
    }

    private void PlaceArrow()
    {
        if (ActiveDistrict is not { } district || !_arrow.IsAlive()) return;
        // A null id matches the first marker. An id that no marker has gives null, and the arrow
        // then stays over the district although it is selected.
        var location = district.Selected ? district.Locations.FirstOrDefault(marker => _locationId is null || marker.Entity.Id.Value == _locationId) : null;
        _arrow.Transform.Position = location is null ? district.Position + DistrictArrowOffset : location.Position + LocationArrowOffset;
        PointAt(location is null ? district.Button : location.Button);
    }

    private void PointAt(Button? button)
    {
        // The old button is cleared before the new one is set. In the other order, pointing at the
        // same button twice would leave it unmarked.
        _button?.PointedAt = false;
        _button = button;
        button?.PointedAt = true;
    }
}
