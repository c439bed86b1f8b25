using System;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Players;
using Tarnwick.UIManagement;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Drone;

/// <summary>Sits on a collider of the layer ClickableObject.</summary>
public interface IDroneClickable
{
    void Click();
}

/// <summary>Tells taps from drags in the drone's view, and finds the building under a tap.</summary>
public sealed class DroneClickHandler(CameraManager cameraManager, PlayerSpawner playerSpawner, UIManager uiManager) : IDisposable
{
    private const float CLICK_FAIL_SQR_DISTANCE = 1000;
    private const float CLICK_FAIL_PRESS_TIME_DELTA = 0.5f;

    private readonly LayerMask _clickable = LayerMask.Of("ClickableObject");
    private (Vector2 Position, double Time)? _press;

    /// <summary>The argument is null for a tap that hit nothing.</summary>
    public event Action<IDroneClickable?>? OnClick;

    public bool Enabled
    {
        get;
        set
        {
            if (field == value) return;
            (field, _press) = (value, null);
            if (!playerSpawner.Player.IsAlive()) return;
            var input = playerSpawner.Player.Controls.Input;
            if (value) input.OnTriggered += OnActionTriggered;
            else input.OnTriggered -= OnActionTriggered;
        }
    }

    public void Dispose() => Enabled = false;

    private void OnActionTriggered(InputContext context)
    {
        if (context.Action.Name != "Click" || context.Phase is InputPhase.Performed) return;
        var pointer = playerSpawner.Player!.Controls.Input.CurrentMap["Point"].Value;
        var press = _press;
        _press = null;
        if (uiManager.PositionOverUI(pointer)) return;
        if (context.Phase is InputPhase.Started) _press = (pointer, Time.RealNow);
        else if (press is var (position, time) && Time.RealNow - time <= CLICK_FAIL_PRESS_TIME_DELTA
                 && ((pointer - position) * uiManager.ScreenToDisplayRatio).LengthSquared() <= CLICK_FAIL_SQR_DISTANCE)
            Click(pointer);
    }

    private void Click(Vector2 pixel)
    {
        var ray = cameraManager.WorldCamera.ScreenToRay(pixel);
        var target = Physics.Raycast(ray, out var hit, layers: _clickable, triggers: Triggers.Include) ? hit.Collider.Get<IDroneClickable>() : null;
        target?.Click();
        OnClick.TryInvoke(target);
    }
}
