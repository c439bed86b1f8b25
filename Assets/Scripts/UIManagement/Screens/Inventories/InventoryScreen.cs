/*
 * Runs the inventory screen: worn gear, vehicle, set bonuses, power and the rotating figure. Open
 * registers every subscription with WhileOpen, as a pair of start and undo actions, and then fills
 * the parts. A change of equipment redraws the slots and answers with a sound, a particle effect
 * and a power popup. Close ends the cell flights, and Closed releases the figure.
 */
using System;
using System.Linq;
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Pawns.Equipments;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.CombatPowerFeedback;
using Tarnwick.UIManagement.Popups.SelectedItem;
using Tarnwick.UIManagement.Tabs;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens.Inventories;

/// <summary>Shows the player's figure between the things that he wears, and below it the things that he owns.</summary>
public sealed class InventoryScreen : UIScreen
{
    private const int CellsOfAPage = 30;

    private OwnedGear _gear = null!;
    private UIFactory _factory = null!;
    private UIFlyItemElementSequence _cellFlights = null!;
    /// <summary>
    /// Power of the last piece taken off and the frame in which it happened. It lets the equip half
    /// of a swap know what it replaces.
    /// </summary>
    private (int Power, long Frame) _lastRemoval;

    [Authored] private InventoryItemSlot[] equipmentsSlots = [];
    [Authored(Required = true)] private InventoryVehicleSlot vehicleSlot = null!;
    [Authored(Required = true)] private InventoryCombatPowerSlot combatPowerSlot = null!;
    [Authored(Required = true)] private InventorySetBonuses setBonuses = null!;
    [Authored(Required = true)] private CharacterPreviewPanel characterPreview = null!;
    [Authored(Required = true)] private PreviewRotator previewRotator = null!;
    [Authored(Required = true)] private TabGroup tabGroup = null!;
    [Authored(Required = true)] private ParticleSystem betterItemUIFx = null!;
    [Authored(Required = true)] private ParticleSystem sameItemUIFx = null!;
    [Authored(Required = true)] private ParticleSystem worseItemUIFx = null!;

    public event Action<Sounds.InventoryFeedback>? InventoryFeedback;

    public override bool HideObjectivePanel => true;

    public void Construct(OwnedGear gear, UIFactory factory, UIFlyItemElementSequence cellFlights) =>
        (_gear, _factory, _cellFlights) = (gear, factory, cellFlights);

    [Callable]
    public void OnClickBackButton() => ScreenManager.OpenPrevious(animate: true);

    /// <summary>Builds the figure and a page of cells once. The first time costs several frames, which nobody notices behind the loading screen.</summary>
    internal override void WarmUp()
    {
        // The open screen is already using the figure, and the OnClosed below would take it away.
        if (ScreenOpened) return;
        characterPreview.OnOpen();
        characterPreview.OnClosed();
        _factory.PrewarmItemElements(CellsOfAPage);
    }

    protected override void Open()
    {
        base.Open();
        var equipment = _gear.Equipment;
        WhileOpen.Add(() => UIManager.UIResourcePanel.Hide(nameof(InventoryScreen)), () => UIManager.UIResourcePanel.Show(nameof(InventoryScreen)));
        WhileOpen.Add(() => equipment.OnChanged += OnEquipmentChanged, () => equipment.OnChanged -= OnEquipmentChanged);
        // Subscribed before the figure's OnOpen below, so that the rotator hears of a target set
        // during that call.
        WhileOpen.Add(() => characterPreview.OnTargetSet += previewRotator.SetPreview, () => characterPreview.OnTargetSet -= previewRotator.SetPreview);
        WhileOpen.Add(() => previewRotator.Enabled = true, () => previewRotator.Enabled = false);
        // The loop variable is fresh for each pass, so every undo action removes the handler from
        // its own slot.
        foreach (var slot in equipmentsSlots) WhileOpen.Add(() => slot.OnClick += ShowDetails, () => slot.OnClick -= ShowDetails);

        ShowEquipment();
        combatPowerSlot.Setup();
        characterPreview.OnOpen();
        tabGroup.SelectFirstTab();
    }

    protected override void Close()
    {
        base.Close();
        _cellFlights.Kill();
    }

    protected override void Closed()
    {
        base.Closed();
        // Done here and not in Close, so the figure is still there while Close runs.
        characterPreview.OnClosed();
    }

    private void ShowEquipment()
    {
        // A slot with nothing in it gets null and draws itself as empty.
        foreach (var slot in equipmentsSlots) slot.SetItem(_gear.Equipment.TryGet(slot.SlotType, out var held) ? held : null);
        vehicleSlot.Setup(_gear.Equipment.TryGet<VehicleItemEntity>(PawnEquipmentSlot.Vehicle, out var vehicle) ? vehicle : null);
        setBonuses.Show();
    }

    private void ShowDetails(EquipmentItemEntity piece) => Popups.Open<SelectedItemPopup>(new OpenRequest
    {
        Context = new SelectedItemPopupContext([.. _gear.Worn], piece, _gear.All.OrderByWorth().FirstPerSlot()),
        SkipQueue = true,
    });

    // A swap arrives as two changes: the old piece comes off, then the new one goes on.
    private void OnEquipmentChanged(PawnEquipmentEntityChangeArgs change)
    {
        ShowEquipment();
        if (change.Unequipped is EquipmentItemEntity removed)
        {
            // Stored before the equip branch below, so a single change that carries both pieces is
            // compared correctly too.
            _lastRemoval = (removed.Power, Time.Frame);
            InventoryFeedback.TryInvoke(Sounds.InventoryFeedback.Unequip);
            CombatPowerFeedbackPopup.Show(this, -removed.Power);
        }
        if (change.Equipped is not EquipmentItemEntity worn) return;
        // Compares with the removed piece only within the same frame. Replacing power 120 with 150
        // gives a gain of 30 and the better effect. If the 120 came off in an earlier frame, the
        // gain is the full 150.
        var gain = worn.Power - (_lastRemoval.Frame == Time.Frame ? _lastRemoval.Power : 0);
        var effect = gain > 0 ? betterItemUIFx : gain < 0 ? worseItemUIFx : sameItemUIFx;
        // The effect is skipped if no slot on the screen has the type of this piece.
        equipmentsSlots.FirstOrDefault(slot => slot.SlotType == worn.Slot)?.Celebrate(effect);
        InventoryFeedback.TryInvoke(Sounds.InventoryFeedback.Equip);
        // Shows the full power, not the gain, because the removal has already reported its own
        // loss: -120 and then 150 in the example above.
        CombatPowerFeedbackPopup.Show(this, worn.Power);
    }
}
