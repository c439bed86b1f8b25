using System;
using System.Numerics;
using Engine;
using Tarnwick.Pawns.Movement;
using Tarnwick.Players;

namespace Tarnwick.UIManagement;

/// <summary>A finger that traces a loop, to say that dragging walks. It leaves for good with the player's first step.</summary>
public sealed class MoveIndicator : CanvasComponent
{
    private const float FadeSeconds = 0.25f;
    private PlayerSpawner _playerSpawner = null!;
    private IPawnMovement? _movement;
    private GroupFade _fade = null!;
    private bool _available = true;

    /// <summary>Holds the loop and the finger.</summary>
    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;

    [Authored(Required = true)] private RectTransform finger = null!;

    /// <summary>How far the finger's tip goes to the side and upwards.</summary>
    [Authored] private Vector2 reach = new(200, 80);

    [Authored] private float showDelay = 1;
    [Authored] private float loopDuration = 2.6f;

    public void Construct(PlayerSpawner playerSpawner) => _playerSpawner = playerSpawner;

    protected override void Waking()
    {
        _fade = new GroupFade(canvasGroup);
        _fade.Set(false);
    }

    protected override void Enabling()
    {
        if (!_available) return;
        if (_playerSpawner.Spawned) Follow(_playerSpawner.Player);
        _playerSpawner.OnSpawned += Follow;
        Tweens.Later(showDelay, Show).For(this);
    }

    protected override void Disabling()
    {
        Stop();
        _fade.Set(false);
    }

    private void Follow(Player player)
    {
        _movement?.OnMoveStart -= OnPlayerInput;
        _movement = player.Pawn.Movement;
        _movement.OnMoveStart += OnPlayerInput;
    }

    private void Show()
    {
        _fade.ShowAnew(FadeSeconds, Ease.OutQuad);
        Tweens.Run(0, MathF.Tau, loopDuration, angle => finger.AnchoredPosition = reach * new Vector2(MathF.Sin(angle), MathF.Sin(2 * angle)))
            .Ease(Ease.Linear).Loop().For(this);
    }

    private void OnPlayerInput()
    {
        _available = false;
        Stop();
        _fade.Hide(FadeSeconds, Ease.OutQuad);
    }

    private void Stop()
    {
        Tweens.Kill(this);
        _playerSpawner.OnSpawned -= Follow;
        _movement?.OnMoveStart -= OnPlayerInput;
        _movement = null;
    }
}
