using Engine;

namespace Tarnwick.Worlds.Districts;

/// <summary>The pictures with which a district's panel tells its situation.</summary>
public sealed class DistrictUIStyleRecord : Asset
{
    [Authored(Required = true)] public Sprite InProgressMarkerSprite { get; private set; } = null!;

    /// <summary>It also shows without a logo, so it needs an emblem of its own that logos cover.</summary>
    [Authored(Required = true)] public Sprite CompletedMarkerSprite { get; private set; } = null!;

    [Authored(Required = true)] public Sprite MissionMarkerSprite { get; private set; } = null!;

    /// <summary>For the base district.</summary>
    [Authored] public AssetReference DefaultLogo { get; private set; }

    [Authored] public AssetReference ContestedLogo { get; private set; }
    [Authored] public AssetReference MissionLogo { get; private set; }

    /// <summary>Takes the logo's place while a mission waits to be claimed.</summary>
    [Authored(Required = true)] public SceneObject RewardPrefab { get; private set; } = null!;

    [Authored(Required = true)] public ParticleSystem ClaimedIdleEffectPrefab { get; private set; } = null!;
    [Authored] public float InfoPopupOffsetY { get; private set; } = 380;
}
