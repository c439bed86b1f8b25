using Engine;
using Tarnwick.Core;
using Tarnwick.Pawns.Movement;

namespace Tarnwick.Pawns;

/// <summary>A kind of pawn.</summary>
public sealed class PawnRecord : Asset, IIdentifiable
{
    [Authored(Required = true)] public string Id { get; private set; } = "";

    /// <summary>In metres per second.</summary>
    [Authored] public float MovementSpeed { get; private set; } = 4.8f;

    [Authored(Required = true)] public PawnMovementRecord MovementRecordDefault { get; private set; } = null!;
}
