using System;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Levels;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Utility.Showcases;

/// <summary>
/// Shows the player where something is: the camera glides there and the target flashes. The showcase ends when its time is up,
/// when the player moves, when a screen opens or when a level loads.
/// </summary>
public sealed class Showcase(
    LevelManager levelManager, PlayerSpawner playerSpawner, ScreenManager screenManager,
    ShowcaseCamera camera, ShowcaseFlasher flasher, ShowcaseObjectToggler toggler) : IInitialize, IDisposable
{
    private const string ControlsRequest = "Showcase";

    private PlayerControls? _controls;
    private Tween? _countdown;

    public event Action? OnActivate;

    /// <summary>Raised when the camera has reached the target.</summary>
    public event Action? OnActivated;

    public event Action? OnDeactivated;

    public ShowcaseRequest Request { get; private set; }

    public void Initialize()
    {
        camera.OnTargetReached += OnTargetReached;
        screenManager.OnActiveChanged += OnScreenChanged;
        levelManager.OnLoad += OnLevelLoad;
    }

    public void Dispose()
    {
        _countdown?.Kill();
        camera.OnTargetReached -= OnTargetReached;
        screenManager.OnActiveChanged -= OnScreenChanged;
        levelManager.OnLoad -= OnLevelLoad;
    }

    /// <summary>Replaces the showcase that is running, if there is one.</summary>
    public void Activate(ShowcaseRequest request)
    {
        if (request.Transform is not { } target) throw new ArgumentException($"The showcase {request.Key} has no target.", nameof(request));
        var repeated = request.Key == Request.Key && target == Request.Transform;
        if (!repeated)
        {
            Clear();
            Request = request;
        }
        if (_countdown.Running()) StartCountdown();
        if (repeated) return;

        _controls = playerSpawner.Player?.Controls;
        // Whoever is walking stands still, because he wouldn't see where he goes.
        if (request.Forced || _controls is { Movement.Leading: true }) _controls?.Disable(ControlsRequest);
        toggler.Activate(target, request.ObjectTogglers);
        camera.Activate(target, request.CameraShowcaseProfile);
        _controls?.Movement.OnDragStart += OnDragStart;
        _controls?.Movement.OnKey += Deactivate;
        OnActivate.TryInvoke();
    }

    public void Deactivate()
    {
        if (Request.Transform is null) return;
        _countdown?.Kill();
        Clear();
        camera.Deactivate();
        Request = default;
        OnDeactivated.TryInvoke();
    }

    private void Clear()
    {
        if (Request.Transform is not { } target) return;
        UnlockMovement();
        _controls?.Movement.OnDragStart -= OnDragStart;
        _controls?.Movement.OnKey -= Deactivate;
        toggler.Deactivate(target, Request.ObjectTogglers);
    }

    private void UnlockMovement()
    {
        if (_controls.IsAlive()) _controls.Enable(ControlsRequest);
    }

    private void StartCountdown()
    {
        _countdown?.Kill();
        if (Request.Duration > 0) _countdown = Tweens.Later(Request.Duration, Deactivate);
    }

    private void OnTargetReached()
    {
        if (!Request.Transform.IsAlive())
        {
            Deactivate();
            return;
        }
        UnlockMovement();
        // A key that is held leads the player at once, which ends the showcase.
        if (Request.Transform is null) return;
        flasher.Activate(Request.MeshRenderers);
        StartCountdown();
        OnActivated.TryInvoke();
    }

    private void OnScreenChanged(ActiveScreenChangeArgs change)
    {
        if (change.Opened is not null) Deactivate();
    }

    private void OnDragStart(Vector2 position) => Deactivate();

    private void OnLevelLoad(LoadLevelEventArgs load) => Deactivate();
}
