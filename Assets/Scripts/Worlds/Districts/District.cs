/*
 * Ties a DistrictEntity to its collider, materials, UI and location markers. Construct must run
 * before Starting, which hands a WorldFollower the refresh for an opened map and the listeners.
 * After that, events of the entity, the city and the selection lead to three refreshes that read
 * the current state: UpdateAccess for collider, cover and UI, UpdateGraphics for the material, and
 * UpdateLocations for the markers. A click doesn't set Selected itself: it asks the
 * SelectionHandler, or starts the claim of a completed mission.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading;
using Engine;
using Tarnwick.Core;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Cities;
using Tarnwick.Worlds.Districts.Args;
using Tarnwick.Worlds.Locations;
using Tarnwick.Worlds.Locations.Riots;

namespace Tarnwick.Worlds.Districts;

/// <summary>A point of a district's border, in world coordinates.</summary>
public readonly record struct DistrictPoint(Vector3 Position, bool Corner);

/// <summary>A district on the map. It shows the state of its entity, takes clicks and carries the markers of its locations.</summary>
public sealed partial class District : Component, IClickable
{
    /// <summary>
    /// The selection and the intro hide the UI under separate ids, so that showing it again for one
    /// isn't taken for the other.
    /// </summary>
    private const string UI_VISIBILITY_REQUEST_ID = "Visibility";
    private const string UI_INTRO_REQUEST_ID = "Intro";

    private ILogger _logger = null!;
    private DistrictUI _ui = null!;
    private DistrictEffects _effects = null!;
    private DistrictMarkers _markers = null!;
    private City _city = null!;
    private World _world = null!;
    private WorldService _worldService = null!;
    private ScreenManager _screenManager = null!;
    private OverlayBackground _overlay = null!;
    private SelectionHandler _selection = null!;
    private CancellationToken _session;
    private WorldFollower? _follower;

    /// <summary>The corners of the border, clockwise and relative to the district.</summary>
    [Authored] private Vector3[] borderCorners = [];

    /// <summary>Metres between the points of the border. A neighbour's border can join this one only at such a point.</summary>
    [Authored] private float borderSpacing = 5;

    /// <summary>Shown while the district is locked and none is selected.</summary>
    [Authored] private SceneObject? lockedCover;

    public event Action<DistrictLocationChangeArgs>? OnLocationsUpdated;

    [Authored] public int MaxVisibleLocations { get; private set; } = 3;

    /// <summary>Where districts overlap, the one with the highest draws the border and takes the click.</summary>
    [Authored] public int BorderPriority { get; private set; }

    public DistrictEntity Entity { get; private set; } = null!;
    public DistrictStyleRecord StyleRecord { get; private set; } = null!;
    public BoxCollider BoxCollider { get; private set; } = null!;
    public IReadOnlyList<MeshRenderer> Renderers { get; private set; } = [];

    /// <summary>
    /// Worked out at the first read and then kept, so a district that is moved later keeps its old
    /// points.
    /// </summary>
    public DistrictPoint[] BorderPoints => field ??= [.. WalkBorder()];
    public int Priority => BorderPriority;
    public IReadOnlyList<Location> Locations => _markers.All;
    public int LocationCount => Locations.Count;
    public Vector3 Position => Transform.Position;
    public Button Button => _ui.Button;
    /// <summary>
    /// The distance from the world's origin, not the size of the district.
    /// </summary>
    public float Magnitude => Position.Length();

    /// <summary>Claimed, and without a riot.</summary>
    public bool Finished => Entity is { State: DistrictState.Claimed, Rioting: false };

    /// <summary>Only the <see cref="SelectionHandler"/> sets it.</summary>
    public bool Selected
    {
        get;
        set
        {
            field = value;
            UpdateGraphics();
        }
    }

    /// <summary>What the player is told while the server settles a missed riot and nobody can go there.</summary>
    public string? Refusal => Entity.Cooldown ? "Available Shortly" : null;

    private bool Locked => Entity.State == DistrictState.Locked;

    public void Construct(
        ILogger logger, DistrictEntity entity, DistrictUI ui, DistrictEffects effects, DistrictStyleRecord styleRecord, City city, World world,
        BoxCollider boxCollider, MeshRenderer[] renderers, DistrictMarkers markers, WorldService worldService, ScreenManager screenManager,
        OverlayBackground overlay, SelectionHandler selection, CancellationToken session)
    {
        (_logger, Entity, _ui, _effects, StyleRecord, _city, _world) = (logger, entity, ui, effects, styleRecord, city, world);
        (BoxCollider, Renderers, _markers, _worldService, _screenManager) = (boxCollider, renderers, markers, worldService, screenManager);
        (_overlay, _selection, _session) = (overlay, selection, session);
    }

    public void Click()
    {
        // The city disables the selection while a district is being claimed, so clicks on all
        // districts end here during that time.
        if (Locked || Entity.Base || !_selection.Enabled) return;
        // The refusal is tested first, so during a cooldown a click neither claims a mission nor
        // selects. It closes the district that is open and tells the player why.
        if (Refusal is { } refusal)
        {
            _selection.TryDeselectDistrict();
            _ui.Inform(refusal);
        }
        else if (Finished && Entity.MissionEntity.Completed) ClaimMissionAsync().Forget();
        else if (!Selected) _selection.SelectedDistrict = this;
    }

    /// <summary>
    /// Compared axis by axis in local space, so it also holds for a rotated district. With a centre
    /// of 0 and a size of (20, 4, 10), the local point (10, 0, -5) is on the edge and counts as
    /// inside.
    /// </summary>
    public bool Contains(Vector3 worldPosition) =>
        Vector3.LessThanOrEqualAll(Vector3.Abs(Transform.ToLocalPoint(worldPosition) - BoxCollider.Center), BoxCollider.Size / 2);

    public bool Contains(MeshRenderer renderer) => Renderers.Contains(renderer);

    /// <summary>The scale that stretches an effect of one metre over the district.</summary>
    public Vector3 Footprint(float multiplier) => (BoxCollider.Size * multiplier) with { Y = 1 };

    protected override void Starting()
    {
        _follower = new WorldFollower(_world, OnWorldOpen, Listen);
        _world.OnIntroPlay += () => _ui.Hide(UI_INTRO_REQUEST_ID);
        _world.OnIntroComplete += () => _ui.Show(UI_INTRO_REQUEST_ID);
    }

    /// <summary>
    /// The null checks cover an object that is destroyed before Construct or Starting has run.
    /// </summary>
    protected override void Destroying()
    {
        _follower?.Dispose();
        _effects?.Dispose();
        _markers?.Clear();
    }

    private void OnWorldOpen()
    {
        UpdateAccess();
        UpdateGraphics();
        UpdateLocations();
    }

    private void Listen(Subscriptions whileOpen)
    {
        whileOpen.Add(() => Entity.OnStateChanged += OnStateChanged, () => Entity.OnStateChanged -= OnStateChanged);
        whileOpen.Add(() => Entity.OnRiotAdded += OnRiotAdded, () => Entity.OnRiotAdded -= OnRiotAdded);
        whileOpen.Add(() => Entity.OnCooldownTimerUpdated += OnCooldownUpdated, () => Entity.OnCooldownTimerUpdated -= OnCooldownUpdated);
        whileOpen.Add(() => Entity.MissionEntity.OnCompleted += Deselect, () => Entity.MissionEntity.OnCompleted -= Deselect);
        whileOpen.Add(() => _city.OnClaimableDistrictClaimed += OnClaimableClaimed, () => _city.OnClaimableDistrictClaimed -= OnClaimableClaimed);
        whileOpen.Add(() => _selection.OnSelectedDistrictChange += OnSelected, () => _selection.OnSelectedDistrictChange -= OnSelected);
    }

    /// <summary>
    /// Locked to Accessible passes the first test, and a fall from Claimed passes the second.
    /// Accessible to Pending passes neither and is left to RunClaimAsync, which repaints at its
    /// end.
    /// </summary>
    private void OnStateChanged(DistrictStateChangeArgs change)
    {
        // A step to pending or claimed shows when its claim has been celebrated.
        if (change.NewState == DistrictState.Accessible || change.NewState < change.OldState)
        {
            UpdateGraphics();
            UpdateLocations();
        }
        if (Locked) Deselect();
        // Needed after every change, also one whose graphics wait. It follows Deselect because it
        // reads the selection.
        UpdateAccess();
    }

    private void OnRiotAdded(RiotLocationEntity riot)
    {
        // The first riot ends the finished state that the player was looking at. A further one
        // leaves the selection alone.
        if (Entity.RiotCount == 1) Deselect();
        UpdateGraphics();
        UpdateLocations();
    }

    private void OnCooldownUpdated(Timer? timer)
    {
        // While a timer runs nobody can go there, so the selection is given up. Its end needs
        // nothing here, since Click reads Refusal afresh.
        if (timer is not null) Deselect();
    }

    private void OnClaimableClaimed(District district)
    {
        // RunClaimAsync repaints the claimed district itself, so only its markers are brought up
        // to date here.
        if (district == this) UpdateLocations();
        else UpdateGraphics();
    }

    private void OnSelected(DistrictSelectionArgs args)
    {
        // In any other state of the world the access is left alone, and OnWorldOpen refreshes it.
        if (_world.State == WorldState.Opened) UpdateAccess();
    }

    private void Deselect()
    {
        // A claim keeps the camera until its reward is taken.
        if (Selected && _city.ClaimableDistrict != this) _selection.TryDeselectDistrict();
        // Tested apart from the district, because a marker can be selected while the claim above
        // keeps the district.
        if (Locations.Contains(_selection.SelectedLocation)) _selection.TryDeselectLocation();
    }

    private void UpdateAccess()
    {
        BoxCollider.Enabled = !Locked;
        // Any selected district counts here, not just this one, so covers and UI give way on the
        // whole map.
        lockedCover?.SetActive(Locked && _selection.SelectedDistrict is null);
        if (Locked || _selection.SelectedDistrict is not null) _ui.Hide(UI_VISIBILITY_REQUEST_ID);
        else _ui.Show(UI_VISIBILITY_REQUEST_ID);
    }

    private void UpdateGraphics()
    {
        // Locked outranks the selection, and the selection outranks Finished: a finished district
        // that isn't selected has the default material.
        var material = Locked ? StyleRecord.LockedMaterial
            : !Selected ? StyleRecord.DefaultMaterial
            : Finished ? StyleRecord.SelectedCompletedMaterial : StyleRecord.SelectedInProgressMaterial;
        foreach (var renderer in Renderers) renderer.Material = material;
    }

    private void UpdateLocations()
    {
        if (_markers.Update() is not { } change) return;
        // The selected marker may be among those just removed, so it is let go before the
        // listeners hear of the change.
        if (change.DespawnedLocations.Contains(_selection.SelectedLocation)) _selection.TryDeselectLocation();
        OnLocationsUpdated.TryInvoke(change);
    }

    /// <summary>
    /// Cuts each side of the closed border into equal steps of at most borderSpacing, which must be
    /// above 0. A side of 12 with a spacing of 5 gives 3 steps, with points at 0, 4 and 8. The
    /// point at 12 is left to the next side, as its corner, so none comes twice. Without corners
    /// there are no points.
    /// </summary>
    private IEnumerable<DistrictPoint> WalkBorder()
    {
        for (var i = 0; i < borderCorners.Length; i++)
        {
            // The remainder leads from the last corner back to the first.
            var (from, to) = (borderCorners[i], borderCorners[(i + 1) % borderCorners.Length]);
            // Two equal corners in a row give 0 steps, so that side adds no point.
            var steps = (int)MathF.Ceiling(Vector3.Distance(from, to) / borderSpacing);
            // The vector is multiplied by step before it is divided, so this is no division of
            // whole numbers, which would give 0 for every step.
            for (var step = 0; step < steps; step++) yield return new DistrictPoint(Transform.ToWorldPoint(from + (to - from) * step / steps), step == 0);
        }
    }
}
