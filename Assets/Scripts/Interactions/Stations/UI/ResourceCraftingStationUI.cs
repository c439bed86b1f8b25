/*
 * Adds to StationUI what is special to a workshop: the way to its screen, the job's product and
 * amount, and a reward that flies as items.
 */
using Corvane.Utility;
using Tarnwick.Ads;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Popups.Skip;
using Tarnwick.UIManagement.Screens.Workshop;

namespace Tarnwick.Interactions.Stations.UI;

/// <summary>The panel of a workshop station. Its craft button opens the workshop screen at the station's recipe.</summary>
public sealed class ResourceCraftingStationUI : StationUI
{
    /// <summary>
    /// Needs a job, because the context is built around its timer.
    /// </summary>
    protected override SkipPopupContext SkipContext => new(Entity.Id.Value, AdPlacements.StationResourceSkip, Timer!);

    public override void OnClickCraftButton()
    {
        if (!CraftButton.CheckReady()) return;

        // The first output of the first recipe stands for the station, so there must be at least
        // one recipe with an output.
        var product = Entity.Recipes[0].Output.Items[0];
        Screens.Load<WorkshopScreen>(screen =>
        {
            // A workshop screen that is already active is left as it is, and no recipe is opened
            // in it.
            if (Screens.Active != screen) Screens.Open<WorkshopScreen>(animate: true, opened => opened.OpenRecipe(product));
        });
    }

    protected override UIFlyerGroup[] SpawnReward() => RewardDrop.Spawn();

    protected override void ShowOffer(bool visible) => SetVisible(CraftButton.Button, visible);

    protected override void ShowJob(Timer timer)
    {
        base.ShowJob(timer);
        // The entity sets and clears Result together with its timer, so there is a result whenever
        // a job is shown.
        var product = Entity.Result!.Items[0].Item!;
        ProgressPanel.OutputIcon.SetSprite(product.Sprite);
        (ProgressPanel.Title, ProgressPanel.OutputTitle) = (product.Name, Entity.Amount.ToSuffixed());
    }
}
