using Engine;

namespace Tarnwick.Worlds.Locations;

/// <summary>The animations of a location's marker. Times are in seconds.</summary>
public sealed class LocationUIStyleRecord : Asset
{
    [Authored(Required = true)] public ParticleSystem CompletedParticlePrefab { get; private set; } = null!;
    [Authored] public float ClaimStartDelay { get; private set; } = 1;

    /// <summary>From the start of the fill to the burst.</summary>
    [Authored] public float ClaimParticleDelay { get; private set; } = 0.84f;

    /// <summary>Left out when the claim of the whole district follows.</summary>
    [Authored] public float ClaimEndDelay { get; private set; } = 1;

    [Authored] public float ShowDuration { get; private set; } = 0.2f;
    [Authored] public float HideDuration { get; private set; } = 0.15f;
    [Authored] public float FillDuration { get; private set; } = 1;
    [Authored] public Ease ShowEase { get; private set; } = Ease.OutBack;
    [Authored] public Ease HideEase { get; private set; } = Ease.OutCubic;
    [Authored] public Ease FillEase { get; private set; } = Ease.OutCubic;
}
