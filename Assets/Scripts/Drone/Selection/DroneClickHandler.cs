using System;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.InputService;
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
    private readonly LayerMask _clickable = LayerMask.Of("ClickableObject");
    private TapDetector? _taps;

    /// <summary>The argument is null for a tap that hit nothing.</summary>
    public event Action<IDroneClickable?>? OnClick;

    public bool Enabled
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            _taps ??= new TapDetector(uiManager, Click);
            _taps.ListenTo(value && playerSpawner.Player.IsAlive() ? playerSpawner.Player.Controls.Input : null);
        }
    }

    public void Dispose() => Enabled = false;

    private void Click(Vector2 pixel)
    {
        var ray = cameraManager.WorldCamera.ScreenToRay(pixel);
        var target = Physics.Raycast(ray, out var hit, layers: _clickable, triggers: Triggers.Include) ? hit.Collider.Get<IDroneClickable>() : null;
        target?.Click();
        OnClick.TryInvoke(target);
    }
}
