using Engine;
using Tarnwick.Worlds;

namespace Tarnwick.Pawns.Movement;

/// <summary>How a kind of pawn moves on a kind of ground.</summary>
public struct PawnMovementProfile
{
    [Authored(Required = true)] public SurfaceRecord Surface { get; set; }
    [Authored(Required = true)] public PawnMovementRecord Record { get; set; }
}
