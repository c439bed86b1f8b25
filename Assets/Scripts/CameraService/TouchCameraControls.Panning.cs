/*
 * Turns input actions into panning. A press takes the pointer state from Idle to Touching, the
 * first move to Holding, later moves drag, and the release may start a glide that runs in
 * _inertiaProcess. Keys only set MoveDirection, which Tick turns into steps. Drag and glide both
 * move the camera through Place, which keeps the look position in step. Switch subscribes
 * OnActionTriggered while the controls are on.
 */
using System;
using System.Collections;
using System.Numerics;
using Engine;
using Tarnwick.InputService;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.CameraService;

public sealed partial class TouchCameraControls
{
    private const float DragDamping = 55;
    /// <summary>
    /// About 0.08 squared. Shorter steps still move the camera but don't raise OnDragged.
    /// </summary>
    private const float SmallestDragSquared = 0.0065f;

    private readonly CameraSwipe _swipe = new();
    private Vector2 _pointer;
    private Vector2 _keys;
    private PointerState _pointerState;

    private enum PointerState
    {
        Idle,
        Touching,
        Holding,
    }

    private void OnActionTriggered(InputContext context)
    {
        // The pointer is followed under other screens too, so that the next press knows where it is.
        var previous = _pointer;
        if (context.Action.Name == "Point" && Input.Touches.Count < 2) _pointer = context.Value;
        if (!_supportedScreen) return;
        switch (context.Action.Name, context.Phase)
        {
            case ("Move", _): OnMove(context); break;
            case ("Point", InputPhase.Performed) when Input.Touches.Count < 2: OnPointerMoved(_pointer - previous); break;
            case ("Click", InputPhase.Started) when Input.Touches.Count < 2: OnPressed(); break;
            case ("Click", InputPhase.Canceled): OnReleased(); break;
        }
    }

    private void OnMove(InputContext context)
    {
        // Stored during a drag too, so that OnReleased can take up what the keys say by then.
        _keys = context.Value;
        if (_pointerState is PointerState.Holding) return;
        if (context.Phase is InputPhase.Started) processManager.Kill(_inertiaProcess);
        FollowKeys();
    }

    private void FollowKeys() => MoveDirection = OnGround(InputManager.ApplyDeadzone(_keys));

    private void OnPressed()
    {
        if (uiManager.PositionOverUI(_pointer)) return;
        // Finishes a running transition at once, or its tween would go on writing the position
        // against the drag.
        if (_moveTween is not null) MoveCamera(_cameraTargetPosition, duration: 0);
        processManager.Kill(_inertiaProcess);
        _swipe.Restart();
        _pointerState = PointerState.Touching;
    }

    private void OnPointerMoved(Vector2 pixels)
    {
        // The first move after a press only decides whether a drag begins; its own pixels are
        // dropped.
        if (_pointerState is PointerState.Touching) _pointerState = uiManager.PositionOverUI(_pointer) ? PointerState.Idle : PointerState.Holding;
        else if (_pointerState is PointerState.Holding) Drag(pixels * uiManager.ScreenToDisplayRatio / DragDamping);
    }

    private void Drag(Vector2 delta)
    {
        // The camera goes against the pointer. Dragging 110 canvas units gives a delta of length
        // 2, which Sensitivity and ZoomValue then scale.
        var step = -OnGround(delta) * SettingsRecord.Sensitivity * ZoomValue;
        Pan(step);
        // Add is called first, so the swipe also records deltas whose step is too short for the
        // event.
        if (_swipe.Add(delta) && step.LengthSquared() >= SmallestDragSquared) OnDragged.TryInvoke();
    }

    private void OnReleased()
    {
        // Must be read before the state goes back to Idle on the next line.
        var glide = _pointerState is PointerState.Holding ? _swipe.Glide(SettingsRecord, uiManager.ScreenToDisplayRatio) : Vector2.Zero;
        (_pointerState, _pinchDistance) = (PointerState.Idle, 0);
        FollowKeys();
        OnFingerReleased.TryInvoke();
        if (glide == Vector2.Zero) return;
        // Glide doesn't clamp, so its destination is limited here.
        var destination = SettingsRecord.Clamp(CameraTransform.Position - OnGround(glide) * ZoomValue);
        processManager.Run(_inertiaProcess, Glide(destination, _swipe.Duration + SettingsRecord.InertiaSmoothTime));
    }

    private IEnumerator Glide(Vector3 destination, float duration)
    {
        var start = CameraTransform.Position;
        // With frames of 0.1 s and a duration of 0.5 s, t starts at 0.2. The final Place reaches
        // the destination whatever the curve ends at.
        for (var t = Time.RealDelta / duration; t < 1; t += Time.RealDelta / duration)
        {
            Place(Vector3.Lerp(start, destination, Math.Clamp(SettingsRecord.InertiaCurve.Evaluate(t), 0, 1)));
            yield return null;
        }
        Place(destination);
    }

    /// <summary>
    /// A pinch distance of 0 makes Pinch take its next measurement as a new start instead of
    /// zooming by the difference.
    /// </summary>
    private void ResetTouch() => (_pointerState, _keys, MoveDirection, _pinchDistance) = (PointerState.Idle, Vector2.Zero, Vector3.Zero, 0);

    private Vector3 OnGround(Vector2 onScreen) => cameraManager.Forward.Flattened() * onScreen.Y + cameraManager.Right.Flattened() * onScreen.X;
}
