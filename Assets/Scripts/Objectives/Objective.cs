using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Corvane.PoolManagement;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Cutscenes;
using Tarnwick.Interactions;
using Tarnwick.Levels;
using Tarnwick.Players;
using Tarnwick.UIManagement.Indicators;
using Tarnwick.Utility.Extensions;
using Tarnwick.Utility.Tools;
using Tarnwick.Worlds;

namespace Tarnwick.Objectives;

[Flags]
public enum ObjectiveOptions
{
    None = 0,
    Arrow = 1,
    CameraTarget = 2,
    Flash = 4,
    ScreenSpaceIndicator = 8,
}

/// <summary>
/// Marks an object that objectives are about. While one of them is tracked, an arrow floats over the object and an icon at the
/// window's edge points to it. Trackers look for their target on the marker's own object.
/// </summary>
public sealed class Objective : Component, IObjectRandomizerComponent
{
    /// <summary>Nearer than this, the arrow would cover the player and his fight.</summary>
    private const float Arrived = 1.8f;

    private PoolManager _poolManager = null!;
    private ScreenSpaceIndicatorFactory _indicatorFactory = null!;
    private CutsceneHandler _cutscenes = null!;
    private PlayerSpawner _playerSpawner = null!;
    private SceneObject _arrowTemplate = null!;
    private SceneObject? _arrow;
    private ScreenSpaceIndicator? _indicator;
    private Transform? _followed;
    private List<Interaction> _zones = [];
    private bool _done;

    /// <summary>The arrow moves with this. Without it the arrow stays where the marker stood.</summary>
    [Authored] private Transform? arrowParent;

    [Authored] private Vector3 arrowPosition = new(0, 2, 0);
    [Authored] private Vector3 arrowRotation;
    [Authored] private Vector3 arrowScale = Vector3.One;

    /// <summary>What flashes in a showcase. When this is empty, all meshes of the object flash.</summary>
    [Authored] private MeshRenderer[] meshRenderers = [];

    public event Action<Objective>? OnDestroyed;

    [Authored(Required = true)] public IReadOnlyList<ObjectiveRecord> Records { get; private set; } = [];

    [Authored]
    public ObjectiveOptions Options { get; private set; } =
        ObjectiveOptions.Arrow | ObjectiveOptions.CameraTarget | ObjectiveOptions.Flash | ObjectiveOptions.ScreenSpaceIndicator;

    /// <summary>The camera glides here when the objective begins.</summary>
    [Authored] public bool ForceOnObjectiveChange { get; private set; }

    [Authored] public bool ForceOnLevelLoad { get; private set; }
    [Authored] public ObjectToggler[] ObjectTogglers { get; private set; } = [];

    /// <summary>Without it the edge of the window shows the objective's icon.</summary>
    [Authored] public AssetReference OffscreenIndicatorSprite { get; private set; }

    public IEnumerable<MeshRenderer> MeshRenderers => meshRenderers.Length > 0 ? meshRenderers : Object.GetAllInChildren<MeshRenderer>();

    /// <summary>False once the marker's own share of the work is done, for example when its tree is felled.</summary>
    public bool Shown { get; private set; }

    public ObjectiveEntity? Tracking
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Hide();
            Enable();
        }
    }

    bool IObjectRandomizerComponent.enabled
    {
        get => Enabled;
        set => Enabled = value;
    }

    public void Construct(
        PoolManager poolManager, AssetManager assetManager, ScreenSpaceIndicatorFactory indicatorFactory, CutsceneHandler cutscenes,
        PlayerSpawner playerSpawner)
    {
        (_poolManager, _indicatorFactory, _cutscenes, _playerSpawner) = (poolManager, indicatorFactory, cutscenes, playerSpawner);
        _arrowTemplate = assetManager.References.ObjectiveArrow;
    }

    public bool Serves(ObjectiveEntity objective) => Records.Any(record => record.Id == objective.Id);

    [Callable]
    public void Enable()
    {
        _done = false;
        Show();
    }

    /// <summary>The marker's share of the work is done. It stays hidden until it is enabled or another objective begins.</summary>
    [Callable]
    public void Disable()
    {
        _done = true;
        Hide();
    }

    /// <summary>Arrow and icon go with that object from now on, as with an enemy that leaves its post.</summary>
    public void Follow(Transform target)
    {
        _followed = target;
        if (!Shown) return;
        Hide();
        Show();
    }

    /// <summary>Puts a marker that belongs to nothing yet on a place where the player gets some goods. The icon shows what it is.</summary>
    public void MarkSource(ILevelObject source, AssetReference goods)
    {
        var zone = source.Object.GetInChildren<Interaction>();
        var model = Array.Find(source.Stages, stage => stage.Object.ActiveInHierarchy);
        Transform.Position = (zone?.Transform ?? source.Object.Transform).Position;
        arrowPosition = Vector3.UnitY * (zone is null && model is not null ? model.Bounds.Max.Y - Transform.Position.Y + 0.6f : 2.2f);
        (meshRenderers, ObjectTogglers, OffscreenIndicatorSprite) = (source.Stages, source.Zone?.ObjectTogglers ?? [], goods);
    }

    // Coming back from the map enables the whole level again.
    protected override void Enabling() => Show();

    protected override void Updating()
    {
        if (!_arrow.IsAlive()) return;
        if (_followed.IsAlive()) _arrow.Transform.Position = _followed.Position + arrowPosition;
        // One sign is enough: the arrow, or the icon that shows the way to it. Under a button the arrow can't be told from it.
        _arrow.Transform.Children[0].Object.SetActive(_indicator is null or { Shown: false, InSight: true } && !IsPlayerThere());
    }

    protected override void Disabling() => Hide();

    protected override void Destroying()
    {
        Tracking = null;
        OnDestroyed.TryInvoke(this);
    }

    private void Show()
    {
        if (_done || Shown || Tracking is null || !ActiveAndEnabled) return;
        Shown = true;
        if (Options.HasFlag(ObjectiveOptions.Arrow)) SpawnArrow();
        if (!Options.HasFlag(ObjectiveOptions.ScreenSpaceIndicator)) return;
        var sprite = OffscreenIndicatorSprite == default ? Tracking.Icon : OffscreenIndicatorSprite;
        // The arrow rises above its place, so it needs more room at the top.
        _indicator = _indicatorFactory.Create(new ScreenSpaceIndicatorSettings(
            _arrow?.Transform ?? _followed ?? Transform, sprite, InsideBoundsBehaviour.Hide, "",
            TopPadding: 120, RightPadding: 50, BottomPadding: 120, LeftPadding: 50, Goal: _followed ?? _zones.FirstOrDefault()?.Transform ?? Transform));
    }

    private void Hide()
    {
        if (_arrow is not null) ReturnArrow(_arrow);
        if (_indicator.IsAlive()) _indicatorFactory.Return(_indicator);
        (_arrow, _indicator, Shown) = (null, null, false);
    }

    /// <summary>A zone tells it itself: see <see cref="ShowArrow()"/>.</summary>
    private bool IsPlayerThere() =>
        _zones.Count == 0 && _playerSpawner is { Spawned: true, Player.Pawn: { } pawn }
        && Vector3.Distance(pawn.Transform.Position, (_followed ?? Transform).Position) < Arrived;

    private void SpawnArrow()
    {
        _arrow = _poolManager.Spawn(_arrowTemplate);
        var arrow = _arrow.Transform;
        if (arrowParent is { Object.ActiveInHierarchy: true }) arrow.AttachTo(arrowParent);
        arrow.Position = (arrowParent ?? Transform).Position + arrowPosition;
        arrow.Rotation = Rotations.FromEuler(arrowRotation.X, arrowRotation.Y, arrowRotation.Z);
        arrow.LocalScale = arrowScale;
        _cutscenes.OnPlay += ShowArrow;
        _cutscenes.OnStop += ShowArrow;
        _zones = Object.GetAllInChildren<Interaction>();
        foreach (var zone in _zones)
        {
            zone.OnInteractionEnter.Add(ShowArrow);
            zone.OnInteractionExit.Add(ShowArrow);
        }
        ShowArrow();
    }

    private void ReturnArrow(SceneObject arrow)
    {
        _cutscenes.OnPlay -= ShowArrow;
        _cutscenes.OnStop -= ShowArrow;
        foreach (var zone in _zones)
        {
            zone.OnInteractionEnter.Remove(ShowArrow);
            zone.OnInteractionExit.Remove(ShowArrow);
        }
        if (!arrow.IsAlive() || !_poolManager.IsAlive()) return;
        // The map takes its arrows from the same pool, and it doesn't know that this one was hidden.
        arrow.Transform.Children[0].Object.SetActive(true);
        _poolManager.Return(_arrowTemplate, arrow);
    }

    private void ShowArrow(Cutscene cutscene) => ShowArrow();

    /// <summary>Whoever stands in the marked zone has arrived, and the arrow would only cover him.</summary>
    private void ShowArrow()
    {
        if (_arrow.IsAlive()) _arrow.SetActive(!_cutscenes.Playing && !_zones.Any(zone => zone.Occupied));
    }
}
