using System.Numerics;
using Engine;

namespace Tarnwick.Worlds.Districts;

/// <summary>How districts look on the map, and the timing of their claim.</summary>
public sealed class DistrictStyleRecord : Asset
{
    [Authored(Required = true)] public Material DefaultMaterial { get; private set; } = null!;
    [Authored(Required = true)] public Material LockedMaterial { get; private set; } = null!;
    [Authored(Required = true)] public Material SelectedInProgressMaterial { get; private set; } = null!;
    [Authored(Required = true)] public Material SelectedCompletedMaterial { get; private set; } = null!;
    [Authored] public AssetReference MissionClaimPopupBanner { get; private set; }
    [Authored] public Sprite? DistrictClaimPopupBanner { get; private set; }

    /// <summary>For the frame around a selected district that isn't finished: one colour for each of its particle systems.</summary>
    [Authored] public Color[] LockedSelectionColors { get; private set; } = [];

    /// <summary>The same for a finished district.</summary>
    [Authored] public Color[] DefaultSelectionColors { get; private set; } = [];

    /// <summary>It is scaled to the district's collider, so author it one metre wide.</summary>
    [Authored(Required = true)] public ParticleSystem ClaimEffectPrefab { get; private set; } = null!;

    [Authored] public float ClaimEffectSizeMultiplier { get; private set; } = 1.15f;
    [Authored] public Vector3 ClaimEffectOffset { get; private set; }

    /// <summary>Seconds from the claim effect to the progress banner.</summary>
    [Authored] public float ClaimDelay { get; private set; } = 0.75f;

    /// <summary>Seconds from the progress banner to the reward.</summary>
    [Authored] public float ClaimRewardDelay { get; private set; } = 0.5f;
}
