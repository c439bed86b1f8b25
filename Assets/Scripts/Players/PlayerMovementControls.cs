using System;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Core;
using Tarnwick.InputService;
using Tarnwick.Pawns.Movement;
using Tarnwick.UIManagement;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Players;

/// <summary>Leads the player's pawn by keys, or by a stick that appears wherever a drag begins on free screen.</summary>
public sealed class PlayerMovementControls : Component
{
    private const string Move = "Move";
    private const string Point = "Point";
    private const string Click = "Click";

    private GameManager? _gameManager;
    private UIManager _uiManager = null!;
    private CameraManager _cameraManager = null!;
    private Player _player = null!;
    private PlayerPawnMovement? _movement;
    private bool _clicked;
    private bool _dragging;
    private bool _waiting;
    private Vector2 _dragStart;

    /// <summary>How far to drag for full speed, as a part of the window's height.</summary>
    [Authored] private float joystickRange = 0.06f;

    /// <summary>Where on the screen the drag began.</summary>
    public event Action<Vector2>? OnDragStart;

    /// <summary>A key leads the player.</summary>
    public event Action? OnKey;

    /// <summary>How far the stick is pushed: 1 is all the way.</summary>
    public event Action<Vector2>? OnDrag;

    public event Action? OnDragStop;

    public bool Leading => Controls.Enabled && (_dragging || ValueOf(Move) != Vector2.Zero);

    private PlayerControls Controls => _player.Controls;

    public void Construct(GameManager gameManager, UIManager uiManager, CameraManager cameraManager, Player player) =>
        (_gameManager, _uiManager, _cameraManager, _player) = (gameManager, uiManager, cameraManager, player);

    protected override void Starting()
    {
        Controls.OnInputDisabled += ResetMovement;
        if (_gameManager!.State == GameManager.GameState.Playing) Connect();
        else _gameManager.OnLoaded += Connect;
    }

    /// <summary>Whoever still holds a key when a talk or a popup has gone walks on.</summary>
    protected override void Updating()
    {
        if (!_waiting || ClickTargets.WorldIsCovered) return;
        _waiting = false;
        FollowKeys();
    }

    protected override void Destroying()
    {
        if (_gameManager is not null) _gameManager.OnLoaded -= Connect;
    }

    private void Connect()
    {
        _movement = _player.Pawn.Movement as PlayerPawnMovement;
        Controls.AddListener(Move, OnMove);
        Controls.AddListener(Point, OnPoint);
        Controls.AddListener(Click, OnClick);
        FollowKeys();
    }

    private void OnClick(InputContext context)
    {
        if (context.Phase is InputPhase.Started) (_clicked, _dragStart) = (!_uiManager.PositionOverUI(ValueOf(Point)), ValueOf(Point));
        else if (context.Phase is InputPhase.Canceled) ResetMovement();
    }

    private void OnPoint(InputContext context)
    {
        if (_clicked && !_dragging)
        {
            // Something may have come up under the finger since. Where it is now doesn't matter: a quick hand is far away already.
            _clicked = _dragging = !_uiManager.PositionOverUI(_dragStart);
            if (_dragging) OnDragStart.TryInvoke(_dragStart);
        }
        if (!_dragging) return;
        var offset = (context.Value - _dragStart) / (joystickRange * Window.Height);
        if (offset.LengthSquared() > 1) offset = Vector2.Normalize(offset);
        Lead(offset);
        OnDrag.TryInvoke(offset);
    }

    private void OnMove(InputContext context)
    {
        if (_dragging) return;
        // Under a popup these keys select buttons. Who walks already may stop.
        _waiting = context.Value != Vector2.Zero && ClickTargets.WorldIsCovered;
        if (_waiting) return;
        Lead(context.Value);
        if (context.Value != Vector2.Zero) OnKey.TryInvoke();
    }

    private void ResetMovement()
    {
        _clicked = _dragging = false;
        FollowKeys();
        OnDragStop.TryInvoke();
    }

    /// <summary>A key that is held already tells nothing by itself.</summary>
    private void FollowKeys() => Lead(Controls.Enabled ? ValueOf(Move) : Vector2.Zero);

    private Vector2 ValueOf(string action) => Controls.Input.CurrentMap.Find(action)?.Value ?? Vector2.Zero;

    private void Lead(Vector2 input)
    {
        if (_movement is null) return;
        _movement.SetMoveDirection(InputManager.ApplyDeadzone(input), _cameraManager.Forward, _cameraManager.Right);
        _movement.LookDirection = _movement.MoveDirection;
    }
}
