using System.Numerics;
using Engine;
using Tarnwick.Players;

namespace Tarnwick.InputService;

/// <summary>Brings the player into the game, with the controls in hand.</summary>
public sealed class InputManager : Component
{
    private Container _container = null!;

    public PlayerInputManager PlayerInputManager { get; private set; } = null!;

    public void Construct(Container container, PlayerInputManager playerInputManager)
    {
        _container = container;
        PlayerInputManager = playerInputManager;
        playerInputManager.EnableJoining();
    }

    public Player AddPlayer(string name)
    {
        var player = PlayerInputManager.Join(item => _container.Inject(item)).Object;
        player.Name = name;
        player.Transform.SetParent(Transform, false);
        return player.Get<Player>()!;
    }

    public void RemovePlayer(Player player) => player.Object.Destroy();

    /// <summary>Nothing for a stick at rest, and never more than all.</summary>
    public static Vector2 ApplyDeadzone(Vector2 direction)
    {
        var length = direction.Length();
        if (length < Input.DeadZoneMin) return Vector2.Zero;
        return length > Input.DeadZoneMax ? direction / length * Input.DeadZoneMax : direction;
    }
}
