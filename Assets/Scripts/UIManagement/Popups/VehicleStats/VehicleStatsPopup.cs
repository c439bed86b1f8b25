/*
 * Fills its labels and preview from one VehicleItemEntity as the popup opens, and doesn't follow
 * later changes of that entity. Construct must run first, because Open reads the entity. The
 * upgrade button leads to the upgrade screen or, for a vehicle that can't be upgraded, to a notice
 * above the button; the change button only shows a notice. The preview's asset is held from Open
 * until Closed.
 */
using Corvane.Utility;
using Engine;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Screens.CarUpgrade;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.VehicleStats;

public sealed record VehicleStatsPopupContext(VehicleItemEntity VehicleEntity) : IPopupContext;

/// <summary>A summary of a vehicle, with a shortcut to its upgrade screen.</summary>
public sealed class VehicleStatsPopup : UIPopup
{
    private ScreenManager _screenManager = null!;
    private InfoPopupFactory _infoPopups = null!;

    [Authored(Required = true)] private Label vehiclePowerLabel = null!;
    [Authored(Required = true)] private Label levelLabel = null!;
    [Authored(Required = true)] private Label horsePowerLabel = null!;
    [Authored(Required = true)] private Label fuelLabel = null!;
    [Authored(Required = true)] private Label capacityLabel = null!;
    [Authored(Required = true)] private LoadablePreview carLoadablePreview = null!;
    [Authored(Required = true)] private DynamicButton upgradeButton = null!;
    [Authored(Required = true)] private DynamicButton changeButton = null!;

    public VehicleItemEntity VehicleEntity { get; private set; } = null!;

    public void Construct(VehicleStatsPopupContext context, ScreenManager screenManager, InfoPopupFactory infoPopups) =>
        (VehicleEntity, _screenManager, _infoPopups) = (context.VehicleEntity, screenManager, infoPopups);

    [Callable]
    public void OnClickUpgrade()
    {
        // Upgradable is read again at the press, so the answer follows the vehicle's present state
        // even if the button's look dates from Open. The popup closes only when TryOpen returns
        // true, and then without animation; otherwise it stays.
        if (!VehicleEntity.Upgradable) _infoPopups.CreateAbove(upgradeButton.RectTransform, LockedNotice.Until(VehicleEntity.LockedUntil));
        else if (CarUpgradeScreen.TryOpen(_screenManager, VehicleEntity)) Screen.Popups.Close(this, animate: false);
    }

    [Callable]
    public void OnClickChange() => _infoPopups.CreateAbove(changeButton.RectTransform, "Locked");

    protected override void Open()
    {
        base.Open();
        upgradeButton.SetType(VehicleEntity.Upgradable ? ButtonType.Neutral : ButtonType.Disabled);
        levelLabel.Text = $"Level {VehicleEntity.Level} {VehicleEntity.Name}";
        vehiclePowerLabel.Text = "Icon_14".ToSpriteTag() + VehicleEntity.Power.ToSuffixed();
        capacityLabel.Text = "Icon_15".ToSpriteTag() + VehicleEntity.Capacity.ToSuffixed();
        // Vehicles have no engine or fuel stats.
        horsePowerLabel.Text = "Icon_40".ToSpriteTag() + 0;
        fuelLabel.Text = "Icon_39".ToSpriteTag() + 0;
        carLoadablePreview.Asset = VehicleEntity.VisualTemplate;
    }

    protected override void Closed()
    {
        // The release comes first, because base.Closed raises OnClosed, where the popup factory's
        // handler destroys this object.
        carLoadablePreview.Release();
        base.Closed();
    }
}
