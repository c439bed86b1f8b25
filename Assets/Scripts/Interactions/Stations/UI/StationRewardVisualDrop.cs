/*
 * Turns a job's result into flyers that start at the station's reward point. Both methods return
 * an empty array unless the gameplay screen is active. Spawn reads the entity's Result, so it has
 * to run before the claim clears it.
 */
using System;
using System.Linq;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Misc;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Interactions.Stations.UI;

/// <summary>Flies the result of a station's job to the bag. The caller confirms or discards the flyers.</summary>
public sealed class StationRewardVisualDrop(StationEntity entity, Lazy<Station> station, ScreenManager screens, UIFly uiFly, UIManager uiManager)
{
    private Transform Start => station.Value.RewardPoint;

    /// <summary>
    /// Result holds a single run, so each of its stacks is combined with the job's Amount.
    /// </summary>
    public UIFlyerGroup[] Spawn() => screens.Active is GameplayScreen
        ? uiFly.Run([.. entity.Result!.Items.Select(stack => new UIFlyItemDto(new ItemContainer(stack, entity.Amount), Start))])
        : [];

    public UIFlyerGroup[] SpawnEquipment(AssetReference sprite, Rarity? rarity)
    {
        if (screens.Active is not GameplayScreen) return [];

        // The bag serves both as the target of the flight and as the place to land in.
        var bag = uiManager.InventoryFlyPivot;
        return [uiFly.Run(new UIFlyRequest(Start, bag.Pivot, new UIFlyerEquipmentDto(sprite, rarity), 1, new UIFlySettings().LandIn(bag)))];
    }
}
