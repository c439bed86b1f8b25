using System;
using Engine;

namespace Tarnwick.Economy.Items.Vehicles;

/// <summary>The open back of a vehicle, as a run shows it.</summary>
public sealed class VehicleTrunk : Component
{
    [Authored(Required = true)] private Animator animator = null!;

    /// <summary>It shows for any loot at all.</summary>
    [Authored(Required = true)] private SceneObject valuables = null!;

    /// <summary>These show one after the other as the trunk fills.</summary>
    [Authored] private SceneObject[] crates = [];

    public void ShowLoad(bool anyLoot, float fullness)
    {
        valuables.SetActive(anyLoot);
        for (var i = 0; i < crates.Length; i++) crates[i].SetActive(i < MathF.Ceiling(fullness * crates.Length));
    }

    /// <param name="trigger">"Close", "Succeed" or "Fail".</param>
    public void Play(string trigger) => animator.SetTrigger(trigger);
}
