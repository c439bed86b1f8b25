using Engine;
using Tarnwick.Utility.Constants;

namespace Tarnwick.Gacha;

/// <summary>The animated chest of one gacha.</summary>
public sealed class GachaChestObject : Component
{
    [Authored(Required = true)] private Animator animator = null!;
    [Authored(Required = true)] private AnimationClip dropClip = null!;
    [Authored(Required = true)] private AnimationClip shakeClip = null!;

    /// <summary>The chest camera follows this point.</summary>
    [Authored(Required = true)] public Transform BodyPoint { get; private set; } = null!;

    /// <summary>The chest camera looks at this point.</summary>
    [Authored(Required = true)] public Transform AimPoint { get; private set; } = null!;

    [Authored(Required = true)] public Transform BurstParticleContainer { get; private set; } = null!;

    [Authored(Required = true)] public Transform ItemTriggerParticleContainer { get; private set; } = null!;

    [Authored(Required = true)] public Transform LightParticleContainer { get; private set; } = null!;

    /// <summary>The seconds between the lid's opening and the moment when the player can go on.</summary>
    [Authored] public float ChestOpenSuccessDuration { get; private set; } = 1.63f;

    public float DropDuration => dropClip.Length;

    public float ShakeDuration => shakeClip.Length;

    public void Dropdown() => animator.SetTrigger(AnimatorConstants.Gacha.ChestDropdown);

    /// <summary>The chest shakes, but stays shut.</summary>
    public void Open() => animator.SetTrigger(AnimatorConstants.Gacha.ChestOpen);

    public void OpenFailed() => animator.SetTrigger(AnimatorConstants.Gacha.ChestOpenFailed);

    public void OpenSuccess() => animator.SetTrigger(AnimatorConstants.Gacha.ChestOpenSuccess);

    public void Close() => animator.SetTrigger(AnimatorConstants.Gacha.ChestClose);

    public void ChestNextItem() => animator.SetTrigger(AnimatorConstants.Gacha.ChestNextItem);
}
