/*
 * Places a stick where a drag begins, moves its knob with the drag and fades it out when the drag
 * stops. Starting hooks it to the spawned player, and Attach moves the hooks over whenever another
 * one spawns. Visible holds the state that Show and Hide aim for, while the fade may still be on
 * its way there.
 */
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
    private GroupFade? _fade;
    /// <summary>
    /// Null until first read; StartVisible then takes the state from the authored object.
    /// </summary>
    private bool? _visible;
    /// <summary>
    /// Cached by KnobRange, where 0 means not yet measured. A base 200 wide with a knob 80 wide
    /// gives (200 - 80) / 2 = 60.
    /// </summary>
    private float _knobRange;

    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored(Required = true)] private SceneObject graphicsObject = null!;
    [Authored(Required = true)] private RectTransform knobRectTransform = null!;
    [Authored] private float animationDuration = 0.1f;

    public bool Visible
    {
        get => _visible ??= StartVisible();
        set => _visible = value;
    }

    /// <summary>How far the knob goes from the middle, in canvas units.</summary>
    public float KnobRange => _knobRange != 0 ? _knobRange : _knobRange = (RectTransform.Size.X - knobRectTransform.Size.X) / 2;

    private GroupFade Fade => _fade ??= new GroupFade(canvasGroup, graphicsObject);

    public void Construct(PlayerSpawner playerSpawner, UIScreen screen)
    {
        _playerSpawner = playerSpawner;
        _screen = screen;
    }

    public void Show()
    {
        // Without this check a repeated call would start the fade again.
        if (Visible) return;
        Visible = true;
        Fade.Show(animationDuration, Ease.OutQuad);
    }

    public void Hide()
    {
        if (!Visible) return;
        Visible = false;
        Fade.Hide(animationDuration, Ease.OutQuad);
    }

    protected override void Starting()
    {
        // The player may have spawned before this component started, and that event would be
        // missed.
        if (_playerSpawner.Spawned) Attach(_playerSpawner.Player);
        _playerSpawner.OnSpawned += Attach;
    }

    protected override void Disabling() => Fade.Settle(Visible);

    protected override void Destroying()
    {
        _playerSpawner.OnSpawned -= Attach;
        Detach();
    }

    private void Attach(Player player)
    {
        // Drops the handlers on the previous player, so that its drags no longer move the stick.
        Detach();
        Hide();
        _player = player;
        player.Controls.Movement.OnDragStart += OnDragStart;
        player.Controls.Movement.OnDrag += OnDrag;
        player.Controls.Movement.OnDragStop += Hide;
    }

    private void Detach()
    {
        if (_player is null) return;
        _player.Controls.Movement.OnDragStart -= OnDragStart;
        _player.Controls.Movement.OnDrag -= OnDrag;
        _player.Controls.Movement.OnDragStop -= Hide;
        _player = null;
    }

    private void OnDragStart(Vector2 screenPosition)
    {
        if (!_player!.Pawn.Object.ActiveInHierarchy) return;
        // The drag arrives in screen pixels, but the anchored position is in canvas units.
        RectTransform.AnchoredPosition = screenPosition * _screen.ScreenToDisplayRatio;
        knobRectTransform.AnchoredPosition = Vector2.Zero;
        Show();
    }

    /// <summary>
    /// The offset is a fraction of the range: with a range of 60, an offset of 0.5 puts the knob 30
    /// units from the middle.
    /// </summary>
    private void OnDrag(Vector2 offset) => knobRectTransform.AnchoredPosition = offset * KnobRange;

    private bool StartVisible()
    {
        if (!graphicsObject.ActiveSelf) canvasGroup.Alpha = 0;
        return graphicsObject.ActiveSelf;
    }
}
