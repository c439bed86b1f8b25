/*
 * Shows the vehicle in the player's vehicle slot and handles a press on it. Setup stores the
 * vehicle and fills the labels, icon and padlock, and OnClick later acts on the stored one.
 * Nothing here follows changes of the vehicle, so Setup has to be called again to show them.
 */
using Corvane.Utility;
using Engine;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Screens.CarUpgrade;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens.Inventories;

/// <summary>The player's vehicle on the inventory screen. A press opens its upgrade screen.</summary>
public sealed class InventoryVehicleSlot : CanvasComponent
{
    private ScreenManager _screenManager = null!;
    private InfoPopupFactory _infoPopups = null!;
    private VehicleItemEntity? _vehicle;

    [Authored(Required = true)] private LoadableImage vehicleIcon = null!;
    [Authored(Required = true)] private Label powerLabel = null!;
    [Authored(Required = true)] private Label levelLabel = null!;
    [Authored(Required = true)] private SceneObject padlock = null!;

    public void Construct(ScreenManager screenManager, InfoPopupFactory infoPopups) => (_screenManager, _infoPopups) = (screenManager, infoPopups);

    /// <summary>The slot is hidden without a vehicle.</summary>
    public void Setup(VehicleItemEntity? entity)
    {
        _vehicle = entity;
        Object.SetActive(entity is not null);
        // The slot is hidden by now, so the old icon and texts can stay.
        if (entity is null) return;
        vehicleIcon.SetSprite(entity.Sprite);
        powerLabel.Text = $"{"Icon_14".ToSpriteTag()} {entity.Power.ToSuffixed()}";
        levelLabel.Text = $"{entity.Name} LVL {entity.Level}";
        padlock.SetActive(entity.Broken);
    }

    [Callable]
    public void OnClick()
    {
        // Relies on Setup having hidden the slot when there is no vehicle, since a press with none
        // would fail here. A vehicle that can't be upgraded gets a notice above its level label
        // instead.
        if (_vehicle!.Upgradable) CarUpgradeScreen.TryOpen(_screenManager, _vehicle);
        else _infoPopups.CreateAbove(levelLabel.RectTransform, LockedNotice.Until(_vehicle.LockedUntil));
    }
}
