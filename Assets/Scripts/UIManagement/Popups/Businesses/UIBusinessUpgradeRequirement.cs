/*
 * Ties a go button to the state of one business and takes the player to that business's popup.
 * Assigning Business moves the OnUpgraded subscription to the new entity and refreshes the button,
 * and disabling the row clears it. Refusal drives both the button's look and what a press does.
 */
using Engine;
using Tarnwick.Businesses;
using Tarnwick.Drone;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Screens.Workshop;

namespace Tarnwick.UIManagement.Popups.Businesses;

/// <summary>The row of a business that something else depends on. Its button opens that business's popup.</summary>
public sealed class UIBusinessUpgradeRequirement : UITextPair
{
    private ScreenManager _screens = null!;
    private InfoPopupFactory _infoPopups = null!;
    private DroneBusinessPopups _businessPopups = null!;

    [Authored(Required = true)] private DynamicButton goButton = null!;

    public BusinessEntity? Business
    {
        get;
        set
        {
            // The old entity is released before the field changes, so assigning the same business
            // twice still leaves one subscription.
            field?.OnUpgraded -= RefreshButton;
            field = value;
            field?.OnUpgraded += RefreshButton;
            if (value is not null) RefreshButton();
        }
    }

    /// <summary>
    /// Null means that the player may go. A running timer is reported first, even for a business
    /// that has no current upgrade yet.
    /// </summary>
    private string? Refusal =>
        Business?.UpgradeTimer is not null ? "Upgrade in progress"
        : Business?.CurrentUpgrade is null ? LockedNotice.Until("until it is built") : null;

    public void Construct(ScreenManager screenManager, InfoPopupFactory infoPopups, DroneBusinessPopups businessPopups) =>
        (_screens, _infoPopups, _businessPopups) = (screenManager, infoPopups, businessPopups);

    [Callable]
    public void OnClickGo()
    {
        // Refusal is read afresh at the press, because the button's look is refreshed only on
        // assignment and on OnUpgraded.
        if (Refusal is { } refusal)
        {
            _infoPopups.CreateAbove(goButton.RectTransform, refusal);
            return;
        }
        // The business is copied first, because closing the popups can disable this row, which
        // sets Business to null.
        var business = Business!;
        _screens.Active?.Popups.CloseAll(animate: true);
        if (_screens.Active is WorkshopScreen workshop) workshop.OnClickBack();
        _businessPopups.Open(business);
    }

    protected override void Disabling() => Business = null;

    private void RefreshButton() => goButton.SetType(Refusal is null ? ButtonType.Neutral : ButtonType.Disabled);
}
