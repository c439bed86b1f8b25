/*
 * Shows one piece of gear out of a list and lets the player equip it, boost it or page on. The
 * shared state is an index into the context's list: Open finds it from the selected piece, Page
 * moves it, and the Piece property, which the other methods use, reads the list through it. Show
 * copies the current piece into the sub-panels and buttons. Equipping goes through a server
 * button, and while that waits, paging and boosting are ignored.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Core;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Pawns.Equipments;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Screens.Boost;

namespace Tarnwick.UIManagement.Popups.SelectedItem;

/// <param name="InventoryItemsToSwitch">The pieces that the arrows page through.</param>
/// <param name="BestEquipmentDictionary">The strongest piece of each slot.</param>
public sealed record SelectedItemPopupContext(
    IReadOnlyList<EquipmentItemEntity> InventoryItemsToSwitch, EquipmentItemEntity SelectedItem,
    IReadOnlyDictionary<PawnEquipmentSlot, EquipmentItemEntity> BestEquipmentDictionary) : IPopupContext;

/// <summary>The details of an owned piece of gear, with buttons to wear it, to boost it and to page to its neighbours.</summary>
public sealed class SelectedItemPopup : UIPopup
{
    private const string GO_LEFT_ANIMATION_TAG = "GoLeft";
    private const string GO_RIGHT_ANIMATION_TAG = "GoRight";

    private SelectedItemPopupContext _context = null!;
    private OwnedGear _gear = null!;
    private EquipmentService _equipment = null!;
    private ScreenManager _screenManager = null!;
    private InfoPopupFactory _infoPopups = null!;
    private ILogger _logger = null!;
    /// <summary>
    /// Has to be a valid index before Show or a button handler reads Piece. Open sets it, and Page
    /// keeps it in range.
    /// </summary>
    private int _shownItemIndex;

    [Authored(Required = true)] private SelectedItemStats selectedItemStats = null!;
    [Authored(Required = true)] private SelectedItemSetEffects selectedItemSetEffects = null!;
    [Authored(Required = true)] private SelectedItemAttributes selectedItemAttributes = null!;
    [Authored(Required = true)] private SceneObject arrows = null!;
    [Authored(Required = true)] private ServerButton equipButton = null!;
    [Authored(Required = true)] private Label equipButtonLabel = null!;
    [Authored(Required = true)] private DynamicButton boostButton = null!;
    [Authored(Required = true)] private SceneObject boostButtonUpgradeArrow = null!;
    [Authored(Required = true)] private SceneObject strongestRibbon = null!;

    /// <summary>A badge on the equip button, for the strongest piece of a slot that is still empty.</summary>
    [Authored(Required = true)] private SceneObject fakeBreadcrumb = null!;

    /// <summary>After a page step, the content changes this much later, while the window is on its way.</summary>
    [Authored] private float popupUpdateDelay = 0.05f;

    private EquipmentItemEntity Piece => _context.InventoryItemsToSwitch[_shownItemIndex];

    private bool Boostable => Piece.Upgradable && Piece.Level < Piece.MaxLevel;

    public void Construct(
        SelectedItemPopupContext context, OwnedGear gear, EquipmentService equipment, ScreenManager screenManager,
            InfoPopupFactory infoPopups, ILogger logger) =>
        (_context, _gear, _equipment, _screenManager, _infoPopups, _logger) = (context, gear, equipment, screenManager, infoPopups, logger);

    /// <summary>
    /// The choice between equipping and unequipping is made inside the callback, by what is worn
    /// when it runs. OnClickClose is handed over as the follow-up to the request.
    /// </summary>
    [Callable]
    public void OnClickEquip() =>
        equipButton.Run(token => _gear.Wears(Piece) ? _equipment.UnequipAsync(Piece, token) : _equipment.EquipAsync(Piece, token), OnClickClose);

    [Callable]
    public void OnClickBoost()
    {
        // A press does nothing while the equip request is still waiting, so the popup isn't closed
        // under it.
        if (equipButton.Waiting) return;
        if (!Boostable)
        {
            // Tells apart a piece at its top level and one that can't be upgraded at all.
            _infoPopups.CreateAbove(boostButton.RectTransform, Piece.Upgradable ? GearTexts.MaxLevelReached : "boost not available");
            return;
        }
        // Piece is computed from the index on each read. The local keeps the piece that was shown
        // at the press, whenever the screen has finished loading.
        var piece = Piece;
        _screenManager.Load<BoostScreen>(screen =>
        {
            screen.EquipmentItemEntityToBoost = piece;
            _screenManager.Open<BoostScreen>(animate: true);
        });
        OnClickClose();
    }

    [Callable]
    public void OnClickLeftArrow() => Page(-1, GO_LEFT_ANIMATION_TAG);

    [Callable]
    public void OnClickRightArrow() => Page(1, GO_RIGHT_ANIMATION_TAG);

    protected override void Open()
    {
        base.Open();
        _shownItemIndex = _context.InventoryItemsToSwitch.ToList().IndexOf(_context.SelectedItem);
        // IndexOf gives -1 when the selected piece isn't in the list. Reading Piece would then
        // throw, so Show is skipped.
        if (_shownItemIndex < 0)
        {
            _logger.Error("Selected item was not found in array of items to switch");
            // The close is put off by a tween with no delay, so that it isn't called from within
            // Open.
            Tweens.Later(0, OnClickClose).Unscaled().For(this);
            return;
        }
        Animation.Add(GO_LEFT_ANIMATION_TAG);
        Animation.Add(GO_RIGHT_ANIMATION_TAG);
        arrows.SetActive(_context.InventoryItemsToSwitch.Count > 1);
        Show(animate: false);
    }

    private void Page(int step, string animationTag)
    {
        if (Toggling || equipButton.Waiting) return;
        var count = _context.InventoryItemsToSwitch.Count;
        // Adding count keeps the left operand from going negative, as % in C# keeps its sign. With
        // 5 pieces, a step left from 0 gives (0 - 1 + 5) % 5 = 4, and a step right from 4 gives 10
        // % 5 = 0.
        _shownItemIndex = (_shownItemIndex + step + count) % count;
        Animation.Play(animationTag, animate: true, () => { });
        // The index has already moved and only the display follows later. Show reads Piece when it
        // runs, so it draws whatever the index points to by then.
        Tweens.Later(popupUpdateDelay, () => Show(animate: true)).Unscaled().For(this);
    }

    private void Show(bool animate)
    {
        if (animate) selectedItemStats.Build(Piece);
        else selectedItemStats.BuildInstant(Piece);
        selectedItemSetEffects.Build(Piece);
        selectedItemAttributes.Build(Piece);

        // A slot missing from the dictionary gives null, which matches no piece, so the ribbon
        // stays off.
        var strongest = _context.BestEquipmentDictionary.GetValueOrDefault(Piece.Slot) == Piece;
        strongestRibbon.SetActive(strongest);
        fakeBreadcrumb.SetActive(strongest && !_gear.Equipment.Contains(Piece.Slot));
        equipButtonLabel.Text = _gear.Wears(Piece) ? "Unequip" : "Equip";
        // Whoever only goes on must not take off what he wears.
        equipButton.Button.Key = _gear.Wears(Piece) ? ButtonKey.None : ButtonKey.Continue;
        boostButton.SetType(Boostable ? ButtonType.Brown : ButtonType.Disabled);
        // The arrow goes by CanRaise and not by Boostable, so the button's look and the arrow are
        // decided separately.
        boostButtonUpgradeArrow.SetActive(_gear.CanRaise(Piece));
    }
}
