using System;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement;

namespace Tarnwick.InputService;

/// <summary>Tells taps on the world from drags, long presses and presses on the interface.</summary>
/// <param name="onTap">Gets the pixel at which the finger or the button was released.</param>
public sealed class TapDetector(UIManager uiManager, Action<Vector2> onTap)
{
    private const float CLICK_FAIL_SQR_DISTANCE = 1000;
    private const float CLICK_FAIL_PRESS_TIME_DELTA = 0.5f;

    private PlayerInput? _input;
    private (Vector2 Position, double Time)? _press;

    /// <summary>Null stops the listening.</summary>
    public void ListenTo(PlayerInput? input)
    {
        _input?.OnTriggered -= OnTriggered;
        (_input, _press) = (input, null);
        _input?.OnTriggered += OnTriggered;
    }

    private void OnTriggered(InputContext context)
    {
        if (_input is null || context.Action.Name != "Click" || context.Phase is InputPhase.Performed) return;
        var (pointer, press) = (_input.CurrentMap["Point"].Value, _press);
        _press = null;
        if (uiManager.PositionOverUI(pointer)) return;
        if (context.Phase is InputPhase.Started) _press = (pointer, Time.RealNow);
        else if (press is var (position, time) && !ClickFailed(pointer - position, Time.RealNow - time)) onTap(pointer);
    }

    private bool ClickFailed(Vector2 drag, double seconds) =>
        (drag * uiManager.ScreenToDisplayRatio).LengthSquared() > CLICK_FAIL_SQR_DISTANCE || seconds > CLICK_FAIL_PRESS_TIME_DELTA;
}
