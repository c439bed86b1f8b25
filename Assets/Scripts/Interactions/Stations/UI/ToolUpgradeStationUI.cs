/*
 * Drives the upgrade bench on top of the station panel: Tool.Level serves both as the level shown
 * and as the index of the next recipe and look. A click either refuses with the missing resources
 * or asks the station to make the recipe, and then refreshes. After a claim, the offer stays
 * hidden behind _presentingTool until the popup reports back through OnToolPresented.
 */
using System;
using Engine;
using Tarnwick.Ads;
using Tarnwick.DeficitViewer;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Interactions.Stations.Strategies;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.ReceiveTool;
using Tarnwick.UIManagement.Popups.Skip;
using Tarnwick.UIManagement.Screens;

namespace Tarnwick.Interactions.Stations.UI;

/// <summary>The panel of the tool bench. Its card shows the tool's next look and what it costs.</summary>
public sealed class ToolUpgradeStationUI : StationUI
{
    private Inventory _inventory = null!;
    private ResourceDeficitViewer _deficitViewer = null!;
    private bool _presentingTool;

    [Authored(Required = true)] private StationPanel stationPanel = null!;

    protected override SkipPopupContext SkipContext => new(Entity.Id.Value, AdPlacements.StationToolSkip, Timer!);

    // The hammer is upgraded whatever the player holds at the moment.
    private ToolItemEntity Tool => (ToolItemEntity)_inventory.Get(Entity.Recipes[0].Output.Items[0])!;

    private bool CraftedLastRecipe => Tool.Level >= Entity.Recipes.Length;

    /// <summary>
    /// The index is capped at the last skin: with four skins, level 2 gives index 2, and level 4
    /// gives index 3 instead of running past the end.
    /// </summary>
    private AssetReference NextLook => Tool.Skins[Math.Min(Tool.Level, Tool.Skins.Length - 1)].Sprite;

    public void Construct(Inventory inventory, ResourceDeficitViewer deficitViewer) => (_inventory, _deficitViewer) = (inventory, deficitViewer);

    public override void OnClickCraftButton()
    {
        // CraftedLastRecipe must be ruled out before the next lines, which index Recipes with the
        // level.
        if (Entity.InProgress || CraftedLastRecipe || !CraftButton.CheckReady()) return;

        var recipe = Entity.Recipes[Tool.Level];
        if (_deficitViewer.ResourceInDeficit(recipe.Input)) CraftButton.Refuse(ResourceDeficitViewer.Refusal(_inventory.Missing(recipe.Input)));
        else CraftButton.Run(session => Station.MakeAsync(new StationMakeRequest(recipe, 1), session), Refresh);
    }

    protected override UIFlyerGroup[] SpawnReward() => RewardDrop.SpawnEquipment(NextLook, Tool.Rarity);

    protected override void ShowOffer(bool visible)
    {
        visible &= !_presentingTool;
        if (visible)
        {
            stationPanel.Title = CraftedLastRecipe ? "Max LVL" : $"Upgrade to LVL {Tool.Level + 1}";
            stationPanel.OutputIcon.SetSprite(NextLook);
            stationPanel.SetInputContainers(CraftedLastRecipe ? [] : Entity.Recipes[Tool.Level].Input);
        }

        stationPanel.SetVisible(visible);
        SetVisible(CraftButton.Button, visible && !CraftedLastRecipe);
    }

    protected override void ShowJob(Timer timer)
    {
        base.ShowJob(timer);
        ProgressPanel.OutputIcon.SetSprite(NextLook);
    }

    protected override void OnStationClaim()
    {
        if (Screens.Active is GameplayScreen screen)
        {
            // Set before the popup opens and before Refresh below, so that ShowOffer already holds
            // the next upgrade back. Without a gameplay screen it stays false and the offer
            // returns at once.
            _presentingTool = true;
            screen.Popups.Open<ReceiveToolPopup>(new OpenRequest { Context = new ReceiveToolPopupContext(Tool, OnToolPresented) });
        }

        Refresh();
    }

    private void OnToolPresented()
    {
        // Cleared first, or Refresh would hide the offer again. The popup may call back after the
        // panel is gone, hence the check.
        _presentingTool = false;
        if (this.IsAlive()) Refresh();
    }
}
