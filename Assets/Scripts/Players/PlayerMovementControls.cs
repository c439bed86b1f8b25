using System;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Core;
using Tarnwick.InputService;
using Tarnwick.Pawns.Movement;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Players;

/// <summary>
/// Leads the player's pawn by keys, or by a stick that appears wherever a drag begins on free screen.
/// </summary>
public sealed class PlayerMovementControls : Component
{
    private GameManager _gameManager = null!;
    private CameraManager _cameraManager = null!;
    private bool _clicked;
    private bool _dragging;
    private Vector2 _dragStart;

    [Authored(Required = true)] private PlayerControls controls = null!;
    [Authored(Required = true)] private PlayerPawnMovement movement = null!;

    /// <summary>How far to drag for full speed, as a part of the window's height.</summary>
    [Authored] private float joystickRange = 0.06f;

    /// <summary>Where on the screen the drag began.</summary>
    public event Action<Vector2>? OnDragStart;

    /// <summary>How far the stick is pushed: 1 is all the way.</summary>
    public event Action<Vector2>? OnDrag;

    public event Action? OnDragStop;

    public void Construct(GameManager gameManager, CameraManager cameraManager)
    {
        _gameManager = gameManager;
        _cameraManager = cameraManager;
    }

    protected override void Starting()
    {
        controls.OnInputDisabled += Release;
        controls.AddListener("Move", OnMove);
        controls.AddListener("Point", OnPoint);
        controls.AddListener("Click", OnClick);
    }

    protected override void Destroying()
    {
        controls.OnInputDisabled -= Release;
        controls.RemoveListener("Move", OnMove);
        controls.RemoveListener("Point", OnPoint);
        controls.RemoveListener("Click", OnClick);
    }

    private void OnClick(InputContext context)
    {
        if (context.Phase is InputPhase.Started) _clicked = _gameManager.State is GameManager.GameState.Playing;
        else if (context.Phase is InputPhase.Canceled) Release();
    }

    private void OnPoint(InputContext context)
    {
        var point = context.Value;
        if (_dragging)
        {
            var offset = (point - _dragStart) / (joystickRange * Window.Height);
            if (offset.LengthSquared() > 1) offset = Vector2.Normalize(offset);
            Lead(offset);
            OnDrag.TryInvoke(offset);
        }
        else if (_clicked && Pointers.Raycast(point) is null)
        {
            _dragging = true;
            _dragStart = point;
            OnDragStart.TryInvoke(point);
        }
        else
        {
            // A press that began on a button never leads the pawn.
            _clicked = false;
        }
    }

    private void OnMove(InputContext context)
    {
        if (!_dragging) Lead(context.Value);
    }

    private void Lead(Vector2 input)
    {
        movement.SetMoveDirection(InputManager.ApplyDeadzone(input), _cameraManager.Forward, _cameraManager.Right);
        movement.LookDirection = movement.MoveDirection;
    }

    private void Release()
    {
        _clicked = _dragging = false;
        movement.SetMoveDirection(Vector2.Zero, Vector3.Zero, Vector3.Zero);
        OnDragStop.TryInvoke();
    }
}
