using System.Numerics;
using Engine;
using Tarnwick.Players;
using Tarnwick.Utility.Triggers;

namespace Tarnwick.Worlds;

/// <summary>Takes the player to another place in the level, as a ferry or a bus does.</summary>
public sealed class Teleport : Component
{
    private PlayerSpawner _playerSpawner = null!;
    private WayFinder _ways = null!;

    [Authored(Required = true)] private Transform teleportTransform = null!;

    /// <summary>When it is set, the player only leaves after its expression.</summary>
    [Authored] private PawnExpressionTrigger? expressionTrigger;

    /// <summary>When it is set, the player sees how he gets there.</summary>
    [Authored] private Shuttle? shuttle;

    public Vector3 Destination => teleportTransform.Position;

    public void Construct(PlayerSpawner playerSpawner, WayFinder ways) => (_playerSpawner, _ways) = (playerSpawner, ways);

    public void TeleportPlayer()
    {
        if (!_playerSpawner.Spawned) return;
        var pawn = _playerSpawner.Player.Pawn;
        if (shuttle is not null) shuttle.Carry(_playerSpawner.Player, Destination);
        else if (expressionTrigger is null) Move();
        else expressionTrigger.Play(pawn.Interactor, Move);

        void Move() => pawn.Teleport(Destination, pawn.Transform.Rotation);
    }

    protected override void Enabling() => _ways.Add(this);

    protected override void Disabling() => _ways.Remove(this);
}
