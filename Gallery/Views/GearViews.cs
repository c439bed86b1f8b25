/*
 * Shows the inventory, item details, boost, vehicle and unlock views for different sets of owned
 * gear. Views inside a screen are reached through its buttons, so the helpers chain:
 * OpenInventory, then InInventory with a button, then OpenBoost presses on from there. Popups that
 * only need data are opened directly, some with an item from Piece or Held. The gear that the
 * steps ask for has to be owned at the start, or the search for it throws.
 */
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Popups.CombatPowerFeedback;
using Tarnwick.UIManagement.Popups.ItemStats;
using Tarnwick.UIManagement.Popups.ReceiveTool;
using Tarnwick.UIManagement.Popups.Unlock;
using Tarnwick.UIManagement.Popups.UnlockedFree;
using Tarnwick.UIManagement.Popups.VehicleStats;
using Tarnwick.UIManagement.Screens.Inventories;

namespace Gallery.Views;

public sealed class GearViews : ILiveViews
{
    /// <summary>
    /// The guard pieces and a watch are worn, the street pieces are not. Some records occur twice,
    /// such as the worn epic guard head and a loose rare one, so a record id alone does not name
    /// one piece.
    /// </summary>
    private const string Wardrobe = """
        everything open
        gear eq-guard-head rarity=epic stars=3 level=12 worn; gear eq-guard-torso rarity=epic stars=3 level=9 worn
        gear eq-guard-legs rarity=epic stars=2 level=7 worn; gear eq-guard-hands rarity=epic stars=2 level=4 worn
        gear eq-guard-feet rarity=epic stars=3 level=20 worn; gear eq-watch rarity=epic stars=1 worn; gear to-tool level=5
        gear eq-street-head rarity=epic stars=3; gear eq-street-torso rarity=epic stars=2; gear eq-street-feet rarity=epic; gear eq-street-badge rarity=epic
        gear eq-street-legs rarity=rare stars=2; gear eq-street-hands rarity=rare; gear eq-guard-head rarity=rare; gear eq-watch; gear eq-guard-feet
        """;

    /// <summary>
    /// The full inventory adds the same watch entry 40 times, which gives "everything open; gear
    /// eq-watch; gear eq-watch" and so on.
    /// </summary>
    public IEnumerable<LiveView> Views =>
    [
        new("InventoryScreen", OpenInventory),
        new("InventoryScreen.new", OpenInventory, savedGame: ""),
        new("InventoryScreen.rich", OpenInventory, Wardrobe),
        new("InventoryScreen.full", OpenInventory, $"everything open{string.Concat(Enumerable.Repeat("; gear eq-watch", 40))}"),
        new("GameplayScreen.dressed", () => { }, Wardrobe),
        new("InventoryScreen.resources", () => InInventory("Tabs/ResourcesTab")),
        new("InventoryScreen.stats", () => InInventory("Figure/Power")),
        new("InventoryScreen.equipped", () => { ShowDetails("eq-guard-head"); Press("SelectedItem/*/Equip"); }),
        new("SelectedItemPopup", () => ShowDetails("eq-street-hands")),
        new("SelectedItemPopup.epic", () => ShowDetails("eq-guard-head")),
        new("SelectedItemPopup.noset", () => ShowDetails("eq-watch"), "gear eq-watch rarity=rare level=15"),
        new("ItemStatsPopup", () => OpenPopup<ItemStatsPopup>(new ItemStatsPopupContext(Piece("eq-street-torso")))),
        new("CombatPowerFeedbackPopup", () => ShowPower(24)),
        new("CombatPowerFeedbackPopup.loss", () => ShowPower(-12)),
        new("BoostScreen", OpenBoost),
        new("BoostScreen.picked", () => { OpenBoost(); Press("Filters/Rare"); }, Wardrobe),
        new("BoostScreen.boosted", () => { OpenBoost(); Press("Filters/Common"); Seconds(1); Press("Footer/Burn"); Press("BoostScreenWarning/*/Continue"); }),
        // The filter's note that the boost is full is gone by then.
        new("BoostScreenWarningPopup", () => { OpenBoost(); Press("Filters/Epic"); Seconds(3.5f); Press("Footer/Burn"); }, Wardrobe),
        new("CarUpgradeScreen", OpenGarage, "everything open; gear veh-ventura level=3"),
        new("CarUpgradeScreen.new", OpenGarage),
        new("CarUpgradeScreen.star", OpenGarage, "everything open; gear veh-ventura level=10 stars=1"),
        new("CarUpgradeScreen.starred", () => { OpenGarage(); Press("Footer/Upgrade"); }, "everything open; gear veh-ventura level=5"),
        new("CarUpgradeScreen.max", OpenGarage, "everything open; gear veh-ventura level=15 stars=2"),
        new("VehicleStatsPopup", () => OpenPopup<VehicleStatsPopup>(new VehicleStatsPopupContext(Held<VehicleItemEntity>()))),
        new("ReceiveToolPopup", () => OpenPopup<ReceiveToolPopup>(new ReceiveToolPopupContext(Held<ToolItemEntity>(), null)), "gear to-tool level=3"),
        new("UnlockPopup", OpenUnlock),
        new("UnlockPopup.bought", () => { OpenUnlock(); Press("Unlock/*/Buy"); }),
        new("UnlockedFreePopup", () => OpenPopup<UnlockedFreePopup>(new UnlockedFreePopupContext(2, null))),
    ];

    /// <summary>
    /// Takes the first piece with this record id, so a second copy is passed over; throws when none
    /// is owned.
    /// </summary>
    private static EquipmentItemEntity Piece(string id) => Get<OwnedGear>().All.First(piece => piece.Id.RecordId == id);

    /// <summary>
    /// Takes the first owned item of the type, and throws when there is none.
    /// </summary>
    private static T Held<T>() => Get<OwnedGear>().Equipment.Entities.OfType<T>().First();

    private static void OpenInventory() => OpenScreen<InventoryScreen>();

    /// <summary>
    /// The action handed over does nothing, as no game step has to follow here.
    /// </summary>
    private static void OpenUnlock() => OpenPopup<UnlockPopup>(new UnlockPopupContext(null, () => { }));

    private static void OpenGarage() => InInventory("Figure/Vehicle");

    private static void InInventory(string button)
    {
        OpenInventory();
        Press(button);
    }

    private static void ShowDetails(string id)
    {
        OpenInventory();
        // A cell without an item gives null and never matches. Of several cells with the same
        // record id, the first one found is pressed.
        Press(FindAll<ItemElement>().First(cell => cell.ItemEntity?.Id.RecordId == id));
    }

    private static void OpenBoost()
    {
        // The boost button sits in the details of a selected item, so the torso cell is pressed
        // first to bring them up.
        InInventory("Figure/Torso/Cell");
        Press("SelectedItem/*/Boost");
    }

    /// <summary>
    /// The popup is shown on the inventory screen, so that is opened first. The sign of change
    /// tells gain from loss: 24 or -12.
    /// </summary>
    private static void ShowPower(int change) => CombatPowerFeedbackPopup.Show(OpenScreen<InventoryScreen>(), change);
}
