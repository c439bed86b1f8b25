using System.Numerics;
using Engine;
using Tarnwick.Levels;
using Tarnwick.Players;

namespace Tarnwick.CameraService;

/// <summary>Owns the cameras that show the city, and knows where the player looks from.</summary>
[Order(100)]
public sealed class CameraManager : Component
{
    private PlayerSpawner _playerSpawner = null!;
    private LevelManager _levelManager = null!;

    [Authored(Required = true)] public Camera WorldCamera { get; private set; } = null!;
    [Authored(Required = true)] public CameraBrain Brain { get; private set; } = null!;

    /// <summary>Follows the player.</summary>
    [Authored(Required = true)] public FreeLookCamera FreeLookCamera { get; private set; } = null!;

    public Vector3 Position => WorldCamera.Transform.Position;
    public Vector3 Forward => WorldCamera.Transform.Forward;
    public Vector3 Right => WorldCamera.Transform.Right;

    public void Construct(PlayerSpawner playerSpawner, LevelManager levelManager)
    {
        _playerSpawner = playerSpawner;
        _levelManager = levelManager;
    }

    public void Enable() => WorldCamera.Enabled = true;

    /// <summary>While something covers the whole window.</summary>
    public void Disable() => WorldCamera.Enabled = false;

    protected override void Starting()
    {
        if (_playerSpawner.Spawned) Follow(_playerSpawner.Player);
        _playerSpawner.OnSpawned += Follow;
        _levelManager.OnLoaded += OnLevelLoaded;
    }

    protected override void LateUpdating()
    {
        if (WorldCamera.Enabled) Brain.Step();
    }

    protected override void Destroying()
    {
        _playerSpawner.OnSpawned -= Follow;
        _levelManager.OnLoaded -= OnLevelLoaded;
    }

    private void Follow(Player player) => FreeLookCamera.Follow = player.Pawn.Transform;

    /// <summary>The player came from far away: nobody wants to fly there.</summary>
    private void OnLevelLoaded(Level level) => FreeLookCamera.Cut();
}
