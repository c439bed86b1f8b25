/*
 * Runs the boost of one piece, from the click to the shown result. A click checks the server
 * button and the selection, asks for confirmation if a chosen piece is precious, and then
 * BoostAsync sends the request while the choices are locked. The piece and the grid are set up
 * again after each answer, and also when the inventory loses a piece outside a request. The
 * selection component is shared with the grid and the item view, so it holds the one list of
 * pieces to burn.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.BoostScreenWarning;
using Tarnwick.UIManagement.Popups.CombatPowerFeedback;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens.Boost;

/// <summary>Raises the level of one piece of gear by burning other pieces.</summary>
public sealed class BoostScreen : UIScreen
{
    private ItemUpgradeService _upgrades = null!;
    private OwnedGear _gear = null!;
    private InventoryEntity _inventory = null!;
    /// <summary>
    /// Set when a piece leaves the inventory and cleared by ShowPiece. Several removals in one
    /// frame thus cost one rebuild, and removals during a request wait until it has ended.
    /// </summary>
    private bool _outdated;

    [Authored(Required = true)] private BoostScreenItem boostScreenItem = null!;
    [Authored(Required = true)] private BoostScreenInventory boostScreenInventory = null!;
    [Authored(Required = true)] private BoostScreenInventorySelection selection = null!;
    [Authored(Required = true)] private BoostScreenParticleController particles = null!;
    [Authored(Required = true)] private DynamicButton boostButton = null!;
    [Authored(Required = true)] private ServerButton boostCall = null!;

    /// <summary>Holds the grid and the filter, which take no presses while the server is asked.</summary>
    [Authored(Required = true)] private CanvasGroup choices = null!;

    /// <summary>The player is asked before he burns a piece whose rarity has a higher priority than this, or one that is better than what he wears.</summary>
    [Authored] private int warnAbovePriority = 3;

    public event Action<Sounds.InventoryFeedback>? InventoryFeedback;

    /// <summary>Set it before the screen opens.</summary>
    public EquipmentItemEntity EquipmentItemEntityToBoost { get; set; } = null!;

    public override bool HideObjectivePanel => true;

    public void Construct(ItemUpgradeService upgrades, OwnedGear gear, Inventory inventory) =>
        (_upgrades, _gear, _inventory) = (upgrades, gear, inventory.Entity);

    [Callable]
    public void OnClickBack()
    {
        // Leaving is refused while a request runs, so the player is still here to see its answer.
        if (!boostCall.Waiting) ScreenManager.OpenPrevious(animate: true);
    }

    [Callable]
    public void OnClickBoost()
    {
        if (!boostCall.CheckReady()) return;
        if (selection.SelectedItems.Count == 0)
        {
            boostButton.SetAnimationType(ButtonAnimationType.Negative);
            Audio(Sounds.InputFeedback.Unavailable);
            return;
        }
        InventoryFeedback.TryInvoke(Sounds.InventoryFeedback.BoostAttempt);
        // The popup gets just the precious pieces to show, but confirming it boosts with the whole
        // selection.
        var precious = selection.SelectedItems.Where(IsPrecious).ToList();
        if (precious.Count == 0) ContinueClick();
        else Popups.Open<BoostScreenWarningPopup>(new OpenRequest { Context = new BoostScreenWarningPopupContext(precious, ContinueClick) });
    }

    public void ContinueClick()
    {
        // Checked again because time may have passed in the popup since the check in OnClickBoost.
        if (boostCall.CheckReady()) BoostAsync(EquipmentItemEntityToBoost).Forget();
    }

    protected override void Open()
    {
        base.Open();
        WhileOpen.Add(() => UIManager.UIResourcePanel.Hide(nameof(BoostScreen)), () => UIManager.UIResourcePanel.Show(nameof(BoostScreen)));
        // The handler is added and removed as a pair, so a closed screen does not react to
        // inventory changes.
        WhileOpen.Add(() => _inventory.OnRemoved += OnPieceGone, () => _inventory.OnRemoved -= OnPieceGone);
        ShowPiece();
    }

    protected override void Updating()
    {
        if (_outdated && !boostCall.Waiting) ShowPiece();
    }

    // After a boost whose reply was lost, the pieces leave only when the inventory has been read again.
    private void OnPieceGone(IItemEntity piece) => _outdated = true;

    /// <summary>
    /// The last condition catches waste: if the boosted piece needs 300 more experience and this
    /// one gives 500, 200 would be lost. It looks at each piece alone, not at the sum of the
    /// selection. A piece without a rarity never counts as precious by priority, since comparing
    /// null gives false.
    /// </summary>
    private bool IsPrecious(EquipmentItemEntity piece) =>
        piece.Rarity?.Priority > warnAbovePriority || _gear.IsBetterThanWorn(piece) || piece.ExperienceGain > EquipmentItemEntityToBoost.ExperienceTillMaxed;

    private void ShowPiece()
    {
        _outdated = false;
        boostScreenItem.Setup(EquipmentItemEntityToBoost);
        boostScreenInventory.Setup(EquipmentItemEntityToBoost);
    }

    private async Task BoostAsync(EquipmentItemEntity piece)
    {
        // Read before the request, because the piece itself is compared with these values
        // afterwards to find the gain.
        var (level, power) = (piece.Level, piece.Power);
        particles.Begin();
        // Keeps the selection as it was sent until the answer is in.
        choices.BlocksRays = false;
        var boosted = await boostCall.RunAsync(token => _upgrades.UpgradeAsync(piece, [.. selection.SelectedItems], token));
        choices.BlocksRays = true;
        if (boosted) particles.Success();
        else particles.Failed();
        // The player may have left the screen during the wait; the choices are unlocked before
        // this, so they work when it opens again.
        if (!ScreenOpened) return;

        // Runs after a failure too, which clears the selection and makes the player choose again.
        ShowPiece();
        if (!boosted) return;
        InventoryFeedback.TryInvoke(Sounds.InventoryFeedback.BoostSuccess);
        if (piece.Level > level) particles.LevelUp();
        // Only worn gear changes the player's power, so boosting a spare piece shows no feedback.
        if (_gear.Wears(piece)) CombatPowerFeedbackPopup.Show(this, piece.Power - power);
    }
}
