using Engine;

namespace Tarnwick.Worlds;

/// <summary>A kind of ground. Each kind of pawn says how it moves there.</summary>
public sealed class SurfaceRecord : Asset;
