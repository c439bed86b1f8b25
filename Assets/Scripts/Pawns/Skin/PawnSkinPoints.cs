using Engine;

namespace Tarnwick.Pawns.Skin;

public sealed class PawnSkinPoints
{
    /// <summary>The top of the head.</summary>
    [Authored(Required = true)] public Transform Peak { get; private set; } = null!;

    [Authored(Required = true)] public Transform Body { get; private set; } = null!;

    /// <summary>Where a tool hangs while it isn't used.</summary>
    [Authored(Required = true)] public Transform Holster { get; private set; } = null!;
}
