using System.Numerics;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Players;

namespace Tarnwick.InputService;

/// <summary>Brings the player into the game, with the controls in hand.</summary>
public sealed class InputManager : Component
{
    private AssetManager _assetManager = null!;
    private PlayerInputManager _playerInputManager = null!;

    /// <summary>Whichever is set makes its players from the game's template.</summary>
    public PlayerInputManager PlayerInputManager
    {
        get => _playerInputManager;
        set
        {
            _playerInputManager = value;
            value.PlayerTemplate = _assetManager.References.Player.Object;
            value.EnableJoining();
        }
    }

    public void Construct(AssetManager assetManager, PlayerInputManager playerInputManager)
    {
        _assetManager = assetManager;
        PlayerInputManager = playerInputManager;
    }

    /// <summary>The player is awake and enabled, and still waits for its services.</summary>
    public Player AddPlayer(string name)
    {
        var player = PlayerInputManager.Join().Get<Player>()!;
        player.Object.Name = name;
        player.Transform.SetParent(Transform, false);
        player.Transform.LocalPosition = Vector3.Zero;
        player.Transform.LocalRotation = Quaternion.Identity;
        return player;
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
