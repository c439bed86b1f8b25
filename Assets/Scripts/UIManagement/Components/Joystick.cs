using System.Numerics;
using Engine;
using Tarnwick.Players;

namespace Tarnwick.UIManagement.Components;

/// <summary>Shows the stick under the finger that leads the player. It only shows: the player's controls decide.</summary>
public sealed class Joystick : CanvasComponent
{
    private PlayerSpawner _playerSpawner = null!;
    private UIScreen _screen = null!;
    private Player? _player;
    private bool _visible;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored(Required = true)] private RectTransform knobRectTransform = null!;
    [Authored] private float animationDuration = 0.1f;

    private float KnobRange => (RectTransform.Size.X - knobRectTransform.Size.X) / 2;

    public void Construct(PlayerSpawner playerSpawner, UIScreen screen)
    {
        _playerSpawner = playerSpawner;
        _screen = screen;
    }

    protected override void Starting()
    {
        if (_playerSpawner.Spawned) Attach(_playerSpawner.Player);
        _playerSpawner.OnSpawned += Attach;
    }

    protected override void Destroying()
    {
        _playerSpawner.OnSpawned -= Attach;
        Detach();
    }

    private void Attach(Player player)
    {
        Detach();
        _player = player;
        player.Movement.OnDragStart += OnDragStart;
        player.Movement.OnDrag += OnDrag;
        player.Movement.OnDragStop += Hide;
    }

    private void Detach()
    {
        if (_player is null) return;
        _player.Movement.OnDragStart -= OnDragStart;
        _player.Movement.OnDrag -= OnDrag;
        _player.Movement.OnDragStop -= Hide;
        _player = null;
    }

    private void OnDragStart(Vector2 screenPosition)
    {
        if (!_player!.Pawn.Object.ActiveInHierarchy) return;
        RectTransform.AnchoredPosition = screenPosition * _screen.ScreenToDisplayRatio;
        knobRectTransform.AnchoredPosition = Vector2.Zero;
        Fade(true);
    }

    private void OnDrag(Vector2 offset) => knobRectTransform.AnchoredPosition = offset * KnobRange;

    private void Hide() => Fade(false);

    private void Fade(bool visible)
    {
        if (_visible == visible) return;
        _visible = visible;
        Tweens.Kill(canvasGroup);
        canvasGroup.FadeTo(visible ? 1 : 0, animationDuration).Unscaled();
    }
}
