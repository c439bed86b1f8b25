/*
 * Carries a position and a rotation, either of which may be null.
 */
using System.Numerics;

namespace Tarnwick.Pawns;

public readonly record struct PawnRespawnRequest(Vector3? Position, Quaternion? Rotation);
