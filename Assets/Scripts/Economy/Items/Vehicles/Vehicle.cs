/*
 * Shows a vehicle entity's condition in the scene. Waking subscribes to upgrades and repairs and
 * applies the current state; Destroying unsubscribes. ShowState derives all visibility from the
 * entity, so it can be repeated without harm.
 */
using System;
using System.Numerics;
using Corvane.Traits;
using Engine;
using Tarnwick.Economy.Items.Core;

namespace Tarnwick.Economy.Items.Vehicles;

/// <summary>Lets a vehicle's template react when an upgrade reaches exactly this level and star level.</summary>
[Authored]
public sealed class VehicleUpgradeEvent
{
    public int Level { get; set; }
    public int StarLevel { get; set; }
    public AuthoredEvent OnCompleted { get; set; } = new();
}

/// <summary>The player's car, as it stands in a level.</summary>
public sealed class Vehicle : EquipableItem
{
    [Authored] public MeshRenderer[] MeshRenderers { get; private set; } = [];
    [Authored] private SceneObject? whole;
    [Authored] private SceneObject? broken;

    /// <summary>What each star adds to the vehicle.</summary>
    [Authored] private SceneObject[] stars = [];

    [Authored] public VehicleUpgradeEvent[] UpgradeEvents { get; private set; } = [];

    public new VehicleItemEntity Entity => (VehicleItemEntity)base.Entity;
    public ItemId Id => Entity.Id;
    public TraitsHandler Traits => Entity.Traits;

    public void Teleport(Vector3 position, Quaternion rotation) => Transform.SetPose(position, rotation);

    public override void SetRendererLayer(int layer)
    {
        foreach (var renderer in MeshRenderers) renderer.Object.Layer = layer;
    }

    protected override void Waking()
    {
        Entity.OnUpgrade += OnUpgrade;
        Entity.OnRepaired += ShowState;
        ShowState();
    }

    protected override void Destroying()
    {
        Entity.OnUpgrade -= OnUpgrade;
        Entity.OnRepaired -= ShowState;
    }

    private void ShowState()
    {
        whole?.SetActive(!Entity.Broken);
        broken?.SetActive(Entity.Broken);
        // Sets each star both ways, so the display also follows a drop: at star level 2, indexes 0
        // and 1 are on and the rest off.
        for (var i = 0; i < stars.Length; i++) stars[i].SetActive(i < Entity.StarLevel);
    }

    private void OnUpgrade(IEquipmentEntity _)
    {
        ShowState();
        // Runs after ShowState, so the reaction starts from the updated model. Both numbers must
        // match, and the first match wins: a jump from level 4 to 6 skips an event for level 5.
        Array.Find(UpgradeEvents, step => step.Level == Entity.Level && step.StarLevel == Entity.StarLevel)?.OnCompleted.Invoke();
    }
}
