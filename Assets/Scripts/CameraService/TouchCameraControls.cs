using System;
using System.Numerics;
using Corvane.ProcessManagement;
using Engine;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility;

namespace Tarnwick.CameraService;

/// <summary>
/// Moves a top-down camera by dragging, pinching, the wheel and the keys. The drone and the map share it: each sets its own camera and settings
/// before it enables the controls. They only react while the overview screen is open.
/// </summary>
public sealed partial class TouchCameraControls(
    PlayerSpawner playerSpawner, ScreenManager screenManager, CameraManager cameraManager, UIManager uiManager, ProcessManager processManager)
    : IInitialize, ITick, IDisposable
{
    private readonly RequestSet _enableRequests = new();
    private readonly ProcessHandle _inertiaProcess = new("TouchCameraControls/InertiaDragSequence");
    private bool _supportedScreen;
    private Vector3 _lookPosition;
    private Vector3 _cameraTargetPosition;
    private Tween? _moveTween;

    /// <summary>A point to look at. The offset is along the camera's right and up axes; what is left out comes from the settings.</summary>
    public record struct ShowcaseRequest(
        Vector3 Position, Vector3 Offset = default, float? Distance = null, float? TransitionDuration = null, Ease? TransitionEase = null);

    public event Action? OnDragged;
    public event Action? OnFingerReleased;
    public event Action<float>? OnFovChange;

    public bool Enabled { get; private set; }

    /// <summary>The field of view divided by that of the settings. An owner resets it when it takes the controls.</summary>
    public float ZoomValue { get; set; } = 1;

    /// <summary>Where the keys or the stick pan to, on the ground plane.</summary>
    public Vector3 MoveDirection { get; set; }

    public bool MultiTouch { get; private set; }

    /// <summary>An owner sets it each time when it takes the controls.</summary>
    public TouchCameraSettingsRecord SettingsRecord
    {
        get;
        set => (field, _startFov) = (value, value.StartFov);
    } = null!;

    public VirtualCamera VirtualCamera { get; set; } = null!;

    private Transform CameraTransform => VirtualCamera.Transform;

    public void Initialize()
    {
        _supportedScreen = screenManager.Active is OverviewScreen;
        screenManager.OnActiveChanged += OnActiveScreenChanged;
    }

    public void Tick()
    {
        if (!_supportedScreen) return;
        FollowShape();
        if (!Enabled) return;
        FollowTouchCount();
        Zoom();
        if (!MultiTouch && MoveDirection != Vector3.Zero) Pan(MoveDirection * SettingsRecord.KeyboardMoveSpeed * Time.RealDelta);
    }

    public void Dispose()
    {
        screenManager.OnActiveChanged -= OnActiveScreenChanged;
        if (Enabled) Switch(false);
        ResetCamera();
    }

    /// <summary>The controls are on while any id has enabled them.</summary>
    public void Enable(string requestId)
    {
        if (_enableRequests.Add(requestId)) Switch(true);
    }

    public void Disable(string requestId)
    {
        if (_enableRequests.Remove(requestId)) Switch(false);
    }

    public void Showcase(ShowcaseRequest request)
    {
        ResetCamera();
        _lookPosition = request.Position;
        var pose = CameraTransform;
        var offset = pose.Right * request.Offset.X + pose.Up * request.Offset.Y - pose.Forward * (request.Distance ?? SettingsRecord.Distance);
        MoveCamera(request.Position + offset, request.TransitionDuration, request.TransitionEase);
    }

    /// <summary>Moves back to the usual distance from the point that the camera looks at.</summary>
    public void RestoreHeight() => Showcase(new ShowcaseRequest(_lookPosition));

    public void MoveCamera(Vector3 position, float? duration = null, Ease? ease = null)
    {
        _moveTween?.Kill();
        _cameraTargetPosition = SettingsRecord.Clamp(position);
        var seconds = duration ?? SettingsRecord.ShowcaseTransitionDuration;
        if (seconds == 0) CameraTransform.Position = _cameraTargetPosition;
        else
            _moveTween = CameraTransform.MoveTo(_cameraTargetPosition, seconds).Ease(ease ?? SettingsRecord.ShowcaseTransitionEase).Unscaled()
                .OnKill(() => _moveTween = null);
    }

    /// <summary>Stops every motion and forgets the running drag.</summary>
    public void ResetCamera()
    {
        _moveTween?.Kill();
        StopInput();
    }

    private void Switch(bool on)
    {
        Enabled = on;
        StopInput();
        if (!playerSpawner.Player.IsAlive()) return;
        var input = playerSpawner.Player.Controls.Input;
        if (on) input.OnTriggered += OnActionTriggered;
        else input.OnTriggered -= OnActionTriggered;
        input.SwitchMap(on ? "World" : "Player");
    }

    private void OnActiveScreenChanged(ActiveScreenChangeArgs change)
    {
        _supportedScreen = change.Opened is OverviewScreen;
        if (!_supportedScreen) StopInput();
    }

    private void StopInput()
    {
        processManager.Kill(_inertiaProcess);
        ResetTouch();
        _wheelNotches = 0;
    }

    private void Pan(Vector3 step) => Place(SettingsRecord.Clamp(CameraTransform.Position + step));

    private void Place(Vector3 position)
    {
        CameraTransform.Position = position;
        _lookPosition = position + CameraTransform.Forward * SettingsRecord.Distance;
    }
}
