using Engine;

namespace Tarnwick.AssetManagement;

/// <summary>The flash of whatever is hit.</summary>
public sealed class AssetEffectRecord : Asset
{
    [Authored] public Color DefaultHitEffect { get; private set; } = Color.White;

    /// <summary>For a hit that does nothing, as with too weak a tool.</summary>
    [Authored] public Color DeclinedHitEffect { get; private set; } = new(1, 0, 0);

    /// <summary>In seconds.</summary>
    [Authored] public float HitEffectDuration { get; private set; } = 0.2f;
}
