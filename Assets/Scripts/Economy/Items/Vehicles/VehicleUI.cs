/*
 * Switches the indicator, the two buttons and the arrow over a vehicle. Starting subscribes to the
 * events, and Refresh derives what shows from three things: whether a run is on, whether the
 * vehicle can be upgraded and whether the interaction is occupied. Construct has to come first,
 * because Enabling and Starting use what it stores.
 */
using System;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Interactions;
using Tarnwick.Interactions.UI;
using Tarnwick.Levels;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Screens.CarUpgrade;
using Tarnwick.Worlds;

namespace Tarnwick.Economy.Items.Vehicles;

/// <summary>The panel over the player's vehicle. In town it leads to the upgrade screen, and in a run it lets the player leave early.</summary>
public sealed class VehicleUI : WorldUI
{
    private Vehicle _vehicle = null!;
    private Interaction _interaction = null!;
    private Inventory _inventory = null!;
    private LevelManager _levelManager = null!;
    private ScreenManager _screens = null!;
    private WorldObjectTracker _tracker = null!;
    /// <summary>
    /// Null until a level loads whose entity is an ICityLevelEntity, and again once one loads whose
    /// entity is not. Null allows the upgrade offer, a run allows leaving.
    /// </summary>
    private ICityLevelEntity? _run;

    [Authored(Required = true)] private InteractionIndicator indicator = null!;
    [Authored(Required = true)] private DynamicButton upgradeButton = null!;
    [Authored(Required = true)] private DynamicButton leaveButton = null!;

    /// <summary>Shows while the player can afford the next upgrade.</summary>
    [Authored(Required = true)] private SceneObject upgradeArrow = null!;

    private VehicleItemEntity Entity => _vehicle.Entity;

    public void Construct(
        Vehicle vehicle, Interaction interaction, Inventory inventory, LevelManager levelManager, ScreenManager screenManager, WorldObjectTracker tracker)
    {
        (_vehicle, _interaction, _inventory, _levelManager) = (vehicle, interaction, inventory, levelManager);
        (_screens, _tracker) = (screenManager, tracker);
    }

    protected override void Enabling() => _tracker.WorldUIs.Appendable.Enqueue(this);

    protected override void Starting()
    {
        base.Starting();
        upgradeButton.HideInstant();
        leaveButton.HideInstant();
        var subscriptions = new Subscriptions(this);
        subscriptions.Add(_interaction.OnInteractionEnter, Refresh);
        subscriptions.Add(_interaction.OnInteractionExit, Refresh);
        subscriptions.Add(upgradeButton.OnClick, OnClickUpgrade);
        subscriptions.Add(leaveButton.OnClick, OnClickLeave);
        subscriptions.Add(() => Entity.OnUpgrade += RefreshArrow, () => Entity.OnUpgrade -= RefreshArrow);
        subscriptions.Add(() => Entity.OnRepaired += Refresh, () => Entity.OnRepaired -= Refresh);
        subscriptions.AddInventory(_inventory, () => RefreshArrow(Entity));
        subscriptions.Add(() => _levelManager.OnLoaded += OnLevelLoaded, () => _levelManager.OnLoaded -= OnLevelLoaded);
        // A level that loaded before the subscription above would otherwise be missed, so it is
        // handled here by hand.
        if (_levelManager is { Loaded: true, Active: { } level }) OnLevelLoaded(level);
    }

    protected override void Disabling()
    {
        base.Disabling();
        _tracker.WorldUIs.Removable.Enqueue(this);
    }

    protected override void Destroying()
    {
        base.Destroying();
        // This handler moves from run to run, so it is removed here and not through the
        // subscriptions made in Starting.
        _run?.OnObjectivesCompleted -= Refresh;
    }

    private static void SetVisible(Button button, bool visible)
    {
        if (visible) button.Show();
        else button.Hide();
    }

    private void OnLevelLoaded(Level level)
    {
        // The previous run is let go before the field is overwritten, or its handler could no
        // longer be removed.
        _run?.OnObjectivesCompleted -= Refresh;
        _run = level.Entity as ICityLevelEntity;
        _run?.OnObjectivesCompleted += Refresh;
        Refresh();
    }

    private void Refresh()
    {
        // The indicator shows until the interaction is occupied, then the upgrade button takes its
        // place. A broken vehicle shows neither, because its Upgradable is false.
        var offersUpgrade = _run is null && Entity.Upgradable;
        indicator.SetVisible(offersUpgrade && !_interaction.Occupied);
        SetVisible(upgradeButton, offersUpgrade && _interaction.Occupied);
        SetVisible(leaveButton, _run is { ObjectivesCompleted: false } && _interaction.Occupied);
        // Comes last, because it depends on whether the upgrade button is visible.
        RefreshArrow(Entity);
    }

    private void RefreshArrow(IItemEntity changed)
    {
        // While the button is hidden, the arrow stays as it was. The argument only fits the
        // signature of OnUpgrade; the panel's own vehicle is what counts.
        if (upgradeButton.Visible) upgradeArrow.SetActive(!Entity.MaxedOut && _inventory.Enough(Entity.UpgradeCost));
    }

    private void OnClickUpgrade()
    {
        // The button works as a toggle: with the upgrade screen already active, a click goes back.
        if (_screens.Active is CarUpgradeScreen screen) screen.OnClickBackButton();
        else CarUpgradeScreen.TryOpen(_screens, Entity);
    }

    private void OnClickLeave()
    {
        if (_run is null) throw new InvalidOperationException("Leave button should not be visible");
        // Clicks do nothing once the run has ended or leaving has been requested.
        if (_run is { Ended: false, LeaveRequested: false }) _run.RequestLeave();
    }
}
