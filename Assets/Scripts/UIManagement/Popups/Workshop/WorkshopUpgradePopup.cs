/*
 * Compares the workshop's current upgrade definition with the next one and sends the purchase.
 * Open fills the bonuses from the difference between the two, and the requirements from the
 * current one. A press runs Refusal, which returns either a reason to show on the button or null,
 * and null lets the request start. The popup doesn't close on the press but when the workshop
 * raises OnUpgraded.
 */
using System;
using System.Linq;
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.DeficitViewer;
using Tarnwick.Economy;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups.Businesses;
using Tarnwick.UIManagement.Screens.Workshop;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;
using Tarnwick.Workshops;

namespace Tarnwick.UIManagement.Popups.Workshop.WorkshopUpgrade;

/// <summary>Shows what the workshop's next level brings and needs, and buys it.</summary>
public sealed class WorkshopUpgradePopup : UIPopup
{
    private WorkshopService _workshops = null!;
    private Inventory _inventory = null!;
    private ResourceDeficitViewer _deficitViewer = null!;
    private BusinessPopupHelper _businessRows = null!;
    /// <summary>
    /// The definition of the level the workshop has now. Its Cost and RequiredBusinesses are what
    /// the step to the next level takes. Open sets it, and the button's handler and Refusal rely on
    /// it.
    /// </summary>
    private WorkshopEntity.UpgradeDefinition _current = null!;

    [Authored(Required = true)] private Label titleLeft = null!;
    [Authored(Required = true)] private Label titleRight = null!;
    [Authored(Required = true)] private RequirementList bonuses = null!;
    [Authored(Required = true)] private RecipeStrip newRecipes = null!;
    [Authored(Required = true)] private RequirementList requirements = null!;
    [Authored(Required = true)] private ServerButton upgradeButton = null!;

    public void Construct(WorkshopService workshops, Inventory inventory, ResourceDeficitViewer deficitViewer, BusinessPopupHelper businessRows) =>
        (_workshops, _inventory, _deficitViewer, _businessRows) = (workshops, inventory, deficitViewer, businessRows);

    [Callable]
    public void OnClickUpgrade()
    {
        if (!upgradeButton.CheckReady()) return;

        if (Refusal() is not { } refusal)
        {
            upgradeButton.Run(_workshops.UpgradeAsync);
            return;
        }

        upgradeButton.Refuse(refusal);
        requirements.PopUnmet();
        // Refusal names an unfinished business before any missing item. So the deficit is shown
        // only when the businesses are all complete and the items are what holds the upgrade back.
        if (_current.RequiredBusinesses.All(need => need.Completed)) _deficitViewer.ResourceInDeficit(_current.Cost);
    }

    protected override void Open()
    {
        base.Open();
        var workshop = _workshops.Get();
        // Whoever opens this popup must make sure that there is a next level; at the top level
        // opening throws.
        var next = workshop.NextUpgrade ?? throw new InvalidOperationException("The workshop is at its top level");
        _current = workshop.CurrentUpgrade;
        (titleLeft.Text, titleRight.Text) = ($"LVL {workshop.Level}", $"{workshop.Level + 1}");

        var faster = Gain(WorkshopTexts.Speed(next.CraftingSpeed - _current.CraftingSpeed));
        bonuses.Clear();
        bonuses.Add(new UITextPairRequest("Crafting Speed", $"{WorkshopTexts.Speed(_current.CraftingSpeed)}x {faster}"));
        // The gain is the difference and not the new limit: a limit of 10 now and 15 next reads as
        // 10 +5.
        bonuses.Add(new UITextPairRequest("Crafting Limit per Batch", $"{_current.CraftingLimit} {Gain($"{next.CraftingLimit - _current.CraftingLimit}")}"));
        newRecipes.Show(next.Recipes);

        requirements.Clear();
        foreach (var need in _current.RequiredBusinesses) _businessRows.AddRequirement(requirements, need.Level, need.Business!);
        requirements.AddCosts(_current.Cost);
        // The workshop comes from the service and isn't owned by the popup, so the handler has to
        // be taken off it again when the popup closes.
        WhileOpen.Add(() => workshop.OnUpgraded += OnUpgraded, () => workshop.OnUpgraded -= OnUpgraded);
    }

    private static string Gain(string amount) => $"+{amount}".Color(ColorConstants.BUTTON_GREEN);

    private string? Refusal()
    {
        if (Array.Find(_current.RequiredBusinesses, need => !need.Completed) is { Business: { } business, Level: var level })
            return $"{business.Title} level {level} required";

        // Reached when no unfinished business was found. An empty list means the cost is covered,
        // and the null tells OnClickUpgrade to go ahead.
        var missing = _inventory.Missing(_current.Cost).ToList();
        return missing.Count > 0 ? ResourceDeficitViewer.Refusal(missing) : null;
    }

    private void OnUpgraded()
    {
        // The sound is requested before closing, because Closed drops the AudioResponse handlers.
        Audio(Sounds.InputFeedback.Success);
        OnClickClose();
    }
}
