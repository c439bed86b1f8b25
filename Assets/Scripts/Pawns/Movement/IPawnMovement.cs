using System;
using System.Numerics;

namespace Tarnwick.Pawns.Movement;

/// <summary>How a pawn gets about, whoever leads it.</summary>
public interface IPawnMovement
{
    bool Moving { get; }
    bool Enabled { get; }
    Vector3 MoveDirection { get; }

    /// <summary>The direction in which the pawn turns.</summary>
    Vector3 LookDirection { get; set; }

    event Action? OnMoveStart;
    event Action? OnMoveStop;

    /// <summary>It moves again once every id that disabled it has enabled it.</summary>
    void Enable(string requestId);

    void Disable(string requestId);
}
