using Engine;
using Tarnwick.Pawns;

namespace Tarnwick.Players;

/// <summary>The one who plays: a pawn in the city, and the controls that lead it.</summary>
public sealed class Player : Component
{
    [Authored(Required = true)] public Pawn Pawn { get; private set; } = null!;
    [Authored(Required = true)] public PlayerControls Controls { get; private set; } = null!;
    [Authored(Required = true)] public PlayerMovementControls Movement { get; private set; } = null!;
}
