/*
 * Opening writes the duration, the gold price, the stat gains and the requirements of the next
 * level. Both buttons pass through CheckRequirements, and the gold button then checks its price as
 * well. A click only starts the service call; the popup closes when the entity raises OnUpgrade or
 * OnInstantUpgrade, which both lead to OnPaid.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Audio.Definitions;
using Tarnwick.Businesses;
using Tarnwick.Core;
using Tarnwick.DeficitViewer;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Currencies;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.Businesses;

/// <summary>Offers a business's next level: after a timer, or at once for gold on top of the cost. It lies over the components popup.</summary>
public sealed class BusinessUpgradePopup : BusinessPopup
{
    private BusinessService _service = null!;
    private IConfig _config = null!;
    private Inventory _inventory = null!;
    private ResourceDeficitViewer _deficit = null!;
    private CurrencyItemRecord _gold = null!;

    [Authored(Required = true)] private Label upgradeTimeText = null!;
    [Authored(Required = true)] private Label gemCostText = null!;
    [Authored(Required = true)] private RequirementList stats = null!;
    [Authored(Required = true)] private RequirementList requirements = null!;
    [Authored(Required = true)] private ServerButton upgradeButton = null!;
    [Authored(Required = true)] private ServerButton upgradeForCoinsButton = null!;

    /// <summary>It is kept from the opening, because the business's next level changes when an upgrade ends.</summary>
    private BusinessUpgradeDefinition Upgrade => field ??= Entity.NextUpgrade!;

    public void Construct(BusinessService service, IConfig config, Inventory inventory, ResourceDeficitViewer deficit, AssetManager assetManager) =>
        (_service, _config, _inventory, _deficit, _gold) = (service, config, inventory, deficit, assetManager.Data.GoldCoin);

    /// <summary>Each whole minute of the upgrade has its price, and at least one minute is charged.</summary>
    public int GetGoldCoinCost() =>
        Math.Max(1, Upgrade.Duration / 60) * (_config.CompleteCost.FirstOrDefault(line => line.ItemId?.RecordId == _gold.Id)?.Amount ?? 0);

    [Callable]
    public void OnClickUpgrade()
    {
        if (CheckRequirements(upgradeButton)) upgradeButton.Run(session => _service.UpgradeAsync(Entity, session));
    }

    [Callable]
    public void OnClickUpgradeForGoldCoins()
    {
        if (!CheckRequirements(upgradeForCoinsButton)) return;
        // The price holds only the gold. The upgrade's normal cost has already been checked by
        // CheckRequirements.
        var price = new ItemContainer(_inventory.Entity.Find(_gold.Id), GetGoldCoinCost());
        if (!_inventory.Enough(price)) upgradeForCoinsButton.Refuse(ResourceDeficitViewer.Refusal(price));
        else upgradeForCoinsButton.Run(session => _service.UpgradeInstantAsync(Entity, session));
    }

    protected override void Open()
    {
        base.Open();
        upgradeTimeText.Text = BusinessPopupHelper.DurationText(Upgrade);
        // With a price of 5 per minute, a Duration of 150 counts as 2 minutes and costs 10, while
        // 45 is raised to 1 minute and costs 5. Without a price line for gold the result is 0.
        gemCostText.Text = $"{_gold.Sprite.Name.ToSpriteTag()} {GetGoldCoinCost()}";
        Helper.AddStats(stats, Entity, WriteGain);
        // Each parent must have at least the level this business is about to reach: for a step
        // from 2 to 3, a parent at level 2 is still too low.
        foreach (var parent in Entity.ParentBusinesses) Helper.AddRequirement(requirements, Entity.Level + 1, parent);
        requirements.AddCosts(Upgrade.Cost);
        WhileOpen.Add(() => Entity.OnUpgrade += OnPaid, () => Entity.OnUpgrade -= OnPaid);
        WhileOpen.Add(() => Entity.OnInstantUpgrade += OnPaid, () => Entity.OnInstantUpgrade -= OnPaid);
    }

    /// <summary>
    /// A stat that is missing from the next level reads as 0 and is left out. A value of 1.5 with 2
    /// next gives "1.5 +0.5", and a next value that is equal or lower gives just "1.5".
    /// </summary>
    private string? WriteGain(string stat, float value)
    {
        var next = Entity.Stats.Next.GetValueOrDefault(stat);
        if (next <= 0) return null;
        var gain = next > value ? $" +{BusinessPopupHelper.Format(next - value)}".Color(ColorConstants.BUTTON_GREEN) : "";
        return BusinessPopupHelper.Format(value) + gain;
    }

    /// <summary>
    /// A button that isn't ready ends the check before any refusal is worked out. The cost is
    /// looked at only when all parents are high enough, so the player gets one reason at a time,
    /// and the unmet rows pop along with it.
    /// </summary>
    private bool CheckRequirements(ServerButton button)
    {
        if (!button.CheckReady()) return false;
        var refusal = Helper.ParentRefusal(Entity) ?? (_deficit.ResourceInDeficit(Upgrade.Cost) ? Helper.CostRefusal(Upgrade.Cost) : null);
        if (refusal is null) return true;
        requirements.PopUnmet();
        return button.Refuse(refusal);
    }

    /// <summary>
    /// It closes this popup first and then the components popup underneath.
    /// </summary>
    private void OnPaid()
    {
        Audio(Sounds.InputFeedback.Success);
        OnClickClose();
        Screen.Popups.TryClosePopup<BusinessComponentsPopup>();
    }
}
