/*
 * Raises businesses and their components through two errands that lead to each other: a business
 * may first need a component, and a component at its limit first needs the business. First names
 * what is missing, Press works through the open windows, and Go walks to the business, where the
 * Manage button shows. Both errands find the business in the level by its entity.
 */
using Corvane.Tickwell.Timers;
using Tarnwick.Businesses;
using Tarnwick.Businesses.Components;
using Tarnwick.UIManagement.Popups.Businesses;
using static Workbench.Driver;

namespace Workbench;

/// <summary>Builds a business, or raises its level.</summary>
internal sealed class RaiseBusiness(BusinessEntity business) : Errand
{
    public override Timer? Job => business.UpgradeTimer;

    /// <summary>
    /// An unmet parent comes first, then a component, then the cost. At level 0 the component step
    /// is skipped.
    /// </summary>
    public override Errand? First =>
        business.UnmetParent is { } parent ? new RaiseBusiness(parent)
        : business is { Level: > 0, UpgradeAvailable: false } ? new RaiseComponent(business.NextComponent!)
        : Supplies.For(business.NextUpgrade!.Cost);

    public override bool Press() =>
        TryPress("BusinessBuild/*/Build") || TryPress("BusinessUpgrade/*/Timed") || TryPress("BusinessComponents/*/UpgradeBusiness")
        || TryManage(business);

    public override void Go(Walker walker) => Approach(walker, business);

    /// <summary>The button shows while the player stands before the business.</summary>
    public static bool TryManage(BusinessEntity business) => PlaceOf(business) is { } place && TryPress($"{place.Name}/*/Canvas/Manage");

    public static void Approach(Walker walker, BusinessEntity business) =>
        walker.ApproachZone(PlaceOf(business) ?? throw new DriverException($"There is no {business.Title} in the level."));

    /// <summary>
    /// Null when the level has no such business: TryManage then returns false, while Approach
    /// throws.
    /// </summary>
    private static Business? PlaceOf(BusinessEntity business) => FindAll<Business>().Find(placed => placed.Entity == business);
}

/// <summary>Buys the next level of a component of a business.</summary>
internal sealed class RaiseComponent(BusinessComponentEntity component) : Errand
{
    public override Errand? First =>
        component.MaxLevelForBusinessReached ? new RaiseBusiness(component.Business) : Supplies.For(component.UpgradeCost);

    /// <summary>
    /// Select comes before the purchase, and returns false once the popup shows this component.
    /// </summary>
    public override bool Press() => Select() || TryPress("UpgradeComponent") || RaiseBusiness.TryManage(component.Business);

    public override void Go(Walker walker) => RaiseBusiness.Approach(walker, component.Business);

    private bool Select() =>
        FindAll<BusinessComponentsPopup>() is [var popup] && popup.SelectedBusinessComponentUI?.Entity != component
        && FindAll<BusinessComponentUI>().Exists(tile => tile.Entity == component && TryPress(tile));
}
