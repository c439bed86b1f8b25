/*
 * Chooses where a stack flies and what happens as it lands, then leaves the flight itself to
 * UIFly. ProcessItem picks one of three destinations, and each fills in the end of the request.
 * ProcessDrop sorts loot by kind: resources and currencies go through ProcessItem, everything else
 * through DropAt and back to the pawn. For the trunk and the counters, HoldCounterBack queues the
 * amount on the resource panel before the flight starts, and the flight's callbacks take it off
 * again.
 */
using System;
using System.Linq;
using Engine;
using Tarnwick.Economy.Items.Consumables;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Currencies;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Economy.Items.Resources;
using Tarnwick.Levels;
using Tarnwick.Pawns;
using Tarnwick.Players;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Fly;

/// <summary>
/// Turns a stack of items into a flight: to the trunk during a run, otherwise to the item's counter or to the bag. It holds
/// the counter back while the flyers travel and releases one share for each that lands.
/// </summary>
public sealed class UIFlyItemProcessor(
    UIManager uiManager, ItemRepository itemRepository, ScreenManager screenManager, UIFly uiFly, PlayerSpawner playerSpawner,
    LevelManager levelManager, InfoPopupFactory infoPopupFactory, UIFlyWorldSpaceSequence worldSpaceSequence, UIFlyDropSequenceSettings dropSettings)
{
    /// <summary>
    /// Equipment is drawn over resources, and both over other loot, which uses 0.
    /// </summary>
    private const int ResourceSortOrder = 1;
    private const int EquipmentSortOrder = 2;

    private readonly UIFlySequenceShrink _shrinkSequence = new(dropSettings);

    private UIResourcePanel Panel => uiManager.UIResourcePanel;

    /// <summary>
    /// Null when no level is active or the active one is not a city level. ProcessItem takes that
    /// to mean that no run is on.
    /// </summary>
    private ICityLevelEntity? Run => levelManager.Active?.Entity as ICityLevelEntity;

    public UIFlyerGroup ProcessItem(UIFlyItemDto uiFlyItemDto)
    {
        if (EntityOf(uiFlyItemDto.ItemContainer) is not { } item) return default;
        var amount = uiFlyItemDto.ItemContainer.Amount;

        // Callers share one settings object between stacks, so the callbacks of this stack go into a copy.
        var request = new UIFlyRequest(
            uiFlyItemDto.StartTransform, null!, new UIFlyerSpriteDto(item.Sprite), amount.ToParticleAmount(), uiFlyItemDto.UIFlySettings.Copy());
        // A finished or busted run matches neither of the first two cases, so its items go to the
        // bag even if the panel counts them. The same holds for settings that skip the trunk.
        return uiFly.Run(Run switch
        {
            { Finished: false, Busted: false } run when !request.Settings.SkipsTrunk => ToTrunk(request, item, amount, run),
            null when Panel.Counts(item) => ToCounter(request, item, amount),
            _ => ToBag(request),
        });
    }

    /// <summary>Resources fly from the source to where they are counted. All other items burst out around the receiver and return to him.</summary>
    public UIFlyerGroup[] ProcessDrop(ItemsDropRequest request)
    {
        if (request.Receiver is not Pawn { Alive: true } receiver) return [];
        // The order of the cases matters. Empty stacks must drop out before the resource case,
        // because ToTrunk raises the number of flyers to at least one. The result has one group
        // per stack in the same order, with a default group where nothing flies.
        return [.. request.Items.Select(stack => EntityOf(stack) switch
        {
            IConsumableItemEntity consumable => DropConsumable(receiver, consumable, stack.Amount),
            EquipmentItemEntity gear =>
                DropAt(receiver, new UIFlyerEquipmentDto(gear.Sprite, gear.Rarity), stack.Amount, WorldSettings(EquipmentSortOrder, worldSpaceSequence)),
            _ when stack.Amount <= 0 => default,
            (ResourceItemEntity or CurrencyItemEntity) and var item => DropResources(item, stack.Amount, request.Source.Transform),
            { } item => DropAt(receiver, new UIFlyerSpriteDto(item.Sprite), stack.Amount, WorldSettings(0, sequence: null)),
            null => default,
        })];
    }

    /// <summary>
    /// Without a sequence UIFly falls back to its drop sequence. Each call makes new settings, so
    /// callers may change them for one stack.
    /// </summary>
    private static UIFlySettings WorldSettings(int sortOrder, IUIFlySequence? sequence) =>
        new(flySequence: sequence, containerSettings: new UIFlyContainerSettings(overrideSorting: true) { SortOrder = sortOrder });

    private IItemEntity? EntityOf(ItemContainer stack) => stack.Item ?? (stack.ItemId is { } id ? itemRepository.Get<IItemEntity>(id) : null);

    private UIFlyRequest ToTrunk(UIFlyRequest request, IItemEntity item, int amount, ICityLevelEntity run)
    {
        if (!screenManager.TryGet<GameplayScreen>(out var screen)) throw new InvalidOperationException("Couldn't get GameplayScreen!");
        request = request with { EndTransform = screen.HeistHandler.LeaveButtonRectTransform, Amount = Math.Max(request.Amount, 1) };
        // Only droppable items with a weight are turned away by a full trunk. UIFly recognises the
        // shrink sequence and raises no OnLanded for its flyers.
        if (run.MaxWeightReached && request.Settings.Droppable && item.Weight > 0)
        {
            var start = request.StartTransform;
            request.OnStart = () => infoPopupFactory.CreateMaxCapacity(start.Position);
            request.FlySequence = _shrinkSequence;
        }
        // The run is captured now, so a late landing still counts for the run in which the flight
        // began.
        HoldCounterBack(request, item, amount, share => ConfirmCityLevelItem(run, item, share));
        return request;
    }

    private UIFlyRequest ToCounter(UIFlyRequest request, IItemEntity item, int amount)
    {
        HoldCounterBack(request, item, amount, _ => Panel.Bump(item.Id));
        if (amount > 0) Panel.ShowBriefly(item);
        return request with { EndTransform = Panel.GetTransform(item.Id) };
    }

    private UIFlyRequest ToBag(UIFlyRequest request)
    {
        // With no flyers UIFly raises OnComplete at once, so the pivot is involved only when
        // something really flies.
        if (request.Amount > 0) request.Settings.LandIn(uiManager.InventoryFlyPivot);
        return request with { EndTransform = uiManager.InventoryFlyPivot.Pivot };
    }

    /// <summary>Every flyer carries an equal share, and the last one also carries the remainder.</summary>
    private void HoldCounterBack(UIFlyRequest request, IItemEntity item, int amount, Action<int> onLanded)
    {
        // Nothing would land to release the amount, and the division below would fail.
        if (request.Amount <= 0) return;
        var queued = amount;
        // With 10 items and 3 flyers the share is 3. Two arrivals raise OnUpdate and land 3 each,
        // then OnComplete lands the remaining 4.
        var share = amount / request.Amount;
        var settings = request.Settings;
        Panel.Queue(item.Id, amount);

        // These run before the caller's callbacks, so an exception there can't leave the counter short.
        settings.OnUpdate = (() => Land(share)) + settings.OnUpdate;
        settings.OnComplete = (() => Land(queued)) + settings.OnComplete;
        // UIFlight ends this way if even one flyer was discarded. The panel gets back all that has
        // not landed yet, but onLanded is not called for it.
        settings.OnDiscarded = (() => Panel.Dequeue(item.Id, queued)) + settings.OnDiscarded;

        void Land(int landed)
        {
            // The rest is reduced before any call that could throw, so the closing callback never
            // releases the same share twice.
            queued -= landed;
            Panel.Dequeue(item.Id, landed);
            onLanded(landed);
        }
    }

    private void ConfirmCityLevelItem(ICityLevelEntity run, IItemEntity item, int amount)
    {
        if (item is IConsumableItemEntity { AutoUse: true } consumable)
            for (var i = 0; i < amount && playerSpawner.Spawned; i++) consumable.Use(playerSpawner.Player.Pawn);
        else if (item is ResourceItemEntity or CurrencyItemEntity) run.ConfirmCollectedItem(item, amount);
    }

    private UIFlyerGroup DropResources(IItemEntity item, int amount, Transform source)
    {
        var settings = WorldSettings(ResourceSortOrder, worldSpaceSequence);
        settings.Droppable = item.Weight > 0;
        // This goes through ProcessItem rather than DropAt, so the resources reach the trunk or
        // their counter instead of the pawn.
        return ProcessItem(new UIFlyItemDto(new ItemContainer(item, amount), source, settings));
    }

    private UIFlyerGroup DropConsumable(Pawn receiver, IConsumableItemEntity item, int amount)
    {
        var settings = WorldSettings(0, worldSpaceSequence);
        // The whole amount is used once, when the last flyer arrives, and not at all if the flight
        // is discarded. The check for an amount matters because an empty request completes at
        // once.
        if (Run is { } run && amount > 0) settings.OnComplete = () => ConfirmCityLevelItem(run, item, amount);
        return DropAt(receiver, new UIFlyerSpriteDto(item.Sprite), amount, settings);
    }

    private UIFlyerGroup DropAt(Pawn receiver, IUIFlyerDto flyer, int amount, UIFlySettings settings)
    {
        // Loot in the world follows the game's time scale, whereas UIFly otherwise defaults to
        // unscaled time.
        settings.SequenceParams = new UIFlyTweenParams(Unscaled: false);
        var body = receiver.SkinHandler.Skin?.Transform ?? receiver.Transform;
        return uiFly.Run(new UIFlyRequest(receiver.Transform, body, flyer, amount.ToParticleAmount(), settings));
    }
}
