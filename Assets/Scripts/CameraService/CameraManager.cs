using System;
using System.Numerics;
using Engine;
using Tarnwick.Levels;
using Tarnwick.Players;
using Tarnwick.Utility.Extensions;
using Utility.Extensions;

namespace Tarnwick.CameraService;

/// <summary>Owns the cameras that show the city: says which view is live, and knows where the player looks from.</summary>
[Order(100)]
public sealed class CameraManager : Component
{
    public const int DEFAULT_CULL_DISTANCE = 45;

    private LevelManager? _levelManager;
    private PlayerSpawner? _playerSpawner;
    private VirtualCamera? _virtualCamera;
    private bool _wasBlending;
    private bool _startsAnew;

    [Authored(Required = true)] private CameraShake shakeListener = null!;

    public event Action? OnBlendStarted;

    public event Action? OnBlendEnded;

    [Authored(Required = true)] public CameraProfileManager Profiles { get; private set; } = null!;
    [Authored(Required = true)] public Camera WorldCamera { get; private set; } = null!;

    /// <summary>Draws the panels that stand in the world, over everything else in it.</summary>
    [Authored(Required = true)] public Camera WorldUICamera { get; private set; } = null!;

    [Authored(Required = true)] public CameraBrain Brain { get; private set; } = null!;

    /// <summary>Follows the player.</summary>
    [Authored(Required = true)] public FreeLookCamera FreeLookCamera { get; private set; } = null!;

    [Authored(Required = true)] public VirtualCamera ShowcaseCamera { get; private set; } = null!;
    [Authored(Required = true)] public VirtualCamera DroneCamera { get; private set; } = null!;

    /// <summary>The world camera's pose at the end of the last frame, or after the last switch.</summary>
    public Vector3 Position { get; private set; }

    public Quaternion Rotation { get; private set; } = Quaternion.Identity;
    public Vector3 Forward { get; private set; } = Vector3.UnitZ;
    public Vector3 Right { get; private set; } = Vector3.UnitX;
    public Vector3 Up { get; private set; } = Vector3.UnitY;

    public Transform CameraTransform => WorldCamera.Transform;

    public bool HasStartedBlending => Brain.Blending && !_wasBlending;

    public bool HasEndedBlending => _wasBlending && !Brain.Blending;

    /// <summary>The live view. Setting another one blends to it.</summary>
    public VirtualCamera VirtualCamera
    {
        get => _virtualCamera ?? FreeLookCamera;
        set
        {
            if (value == _virtualCamera) return;
            if (_virtualCamera.IsAlive()) _virtualCamera.Enabled = false;
            _virtualCamera = value;
            value.Enabled = true;
            FrameShowcase();
            Refresh();
        }
    }

    public void Construct(LevelManager levelManager, PlayerSpawner playerSpawner)
    {
        _levelManager = levelManager;
        _playerSpawner = playerSpawner;
    }

    public void Enable() => Brain.Enabled = WorldCamera.Enabled = WorldUICamera.Enabled = true;

    /// <summary>Stops rendering the world. Call it while something covers the whole window.</summary>
    public void Disable() => Brain.Enabled = WorldCamera.Enabled = WorldUICamera.Enabled = false;

    public void EnableShake() => shakeListener.Enabled = true;

    public void DisableShake() => shakeListener.Enabled = false;

    /// <summary>In seconds. Only blends that the brain lists by these names count.</summary>
    public float GetBlendDuration(string fromCameraName, string toCameraName) =>
        Brain.FindBlend(fromCameraName, toCameraName)?.Duration
        ?? throw new MissingFieldException($"Camera blend from {fromCameraName} to {toCameraName} does not exist");

    protected override void Starting()
    {
        Disable();
        VirtualCamera = FreeLookCamera;
        Profiles.OnShowcaseChanged += FrameShowcase;
        Profiles.SetDefault();
        EaseFreeLook(rest: 0);
        if (_levelManager!.Loaded) Enable();
        if (_playerSpawner!.Spawned) Follow(_playerSpawner.Player);
        _levelManager.OnLoad += OnLevelLoad;
        _levelManager.OnUnload += OnLevelUnload;
        _levelManager.OnLoaded += OnLevelLoaded;
        _playerSpawner.OnSpawned += Follow;
        _playerSpawner.OnDied += OnPlayerDied;
    }

    protected override void LateUpdating()
    {
        if (VirtualCamera == FreeLookCamera) EaseFreeLook(MathF.Min(1, MathF.Pow(2, -Profiles.ActiveFreeLook.TransitionSpeed * Time.Delta)));
        Refresh();
        if (HasStartedBlending) OnBlendStarted.TryInvoke();
        if (HasEndedBlending) OnBlendEnded.TryInvoke();
        _wasBlending = Brain.Blending;
    }

    protected override void Destroying()
    {
        Profiles.OnShowcaseChanged -= FrameShowcase;
        if (_levelManager is not null)
        {
            _levelManager.OnLoad -= OnLevelLoad;
            _levelManager.OnUnload -= OnLevelUnload;
            _levelManager.OnLoaded -= OnLevelLoaded;
        }
        if (_playerSpawner is not null)
        {
            _playerSpawner.OnSpawned -= Follow;
            _playerSpawner.OnDied -= OnPlayerDied;
        }
    }

    private void Refresh()
    {
        Brain.Step();
        var pose = CameraTransform;
        (Position, Rotation, Forward, Right, Up) = (pose.Position, pose.Rotation, pose.Forward, pose.Right, pose.Up);
        (WorldUICamera.FieldOfView, WorldUICamera.Near, WorldUICamera.Far) = (WorldCamera.FieldOfView, WorldCamera.Near, WorldCamera.Far);
    }

    /// <summary>Leaves this share of the way to the active profile.</summary>
    private void EaseFreeLook(float rest)
    {
        var (rig, goal) = (FreeLookCamera, Profiles.ActiveFreeLook);
        rig.FieldOfView = float.Lerp(goal.FOV, rig.FieldOfView, rest);
        rig.AxisY = float.Lerp(goal.AxisY, rig.AxisY, rest);
        rig.AxisX = float.Lerp(goal.AxisX, rig.AxisX, rest);
    }

    /// <summary>A showcase that is over keeps its frame, because its view still fades.</summary>
    private void FrameShowcase()
    {
        if (VirtualCamera != ShowcaseCamera) return;
        var (record, composer) = (Profiles.ActiveShowcase, ShowcaseCamera.Get<Composer>()!);
        var body = ShowcaseCamera.Get<OrbitalBody>()!;
        (body.Heading, body.Offset) = (record.AxisX, record.Offset);
        (composer.ScreenX, composer.ScreenY) = (record.ScreenX, record.ScreenY);
        (composer.SoftZoneWidth, composer.SoftZoneHeight) = (record.SoftZoneWidth, record.SoftZoneHeight);
    }

    private void OnLevelLoad(LoadLevelEventArgs args) => _startsAnew = !_levelManager!.Cached(args.Request.Id);

    /// <summary>The loading screen covers the window by now. While it faded in, the old level showed through.</summary>
    private void OnLevelUnload(Level level)
    {
        if (!_startsAnew) return;
        Disable();
        VirtualCamera = FreeLookCamera;
        Profiles.Clear();
        EaseFreeLook(rest: 0);
    }

    private void OnLevelLoaded(Level level)
    {
        // The player came from far away: nobody wants to fly there.
        FreeLookCamera.Cut();
        Enable();
    }

    private void Follow(Player player) =>
        FreeLookCamera.SetFollowPoint(player.Pawn.Transform).SetLookAtPoint(player.Pawn.Transform).CutToTargetPoint();

    private void OnPlayerDied(Player player) => Profiles.RemoveAllFreeLooks();
}
