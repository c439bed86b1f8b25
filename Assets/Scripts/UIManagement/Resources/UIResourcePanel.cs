using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Server.Energies;
using Tarnwick.Utility;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement;

/// <summary>
/// The column of counters that all screens share. A counter shows what the player owns, minus the amount that is queued
/// because it is still flying.
/// </summary>
public sealed class UIResourcePanel : CanvasComponent
{
    // A counter is made once for each item and is only switched on and off, so a flight never loses its target to another item.
    private readonly Dictionary<string, UIResource> _counters = [];
    private readonly Dictionary<string, int> _queued = [];
    private readonly RequestSet _hideRequests = new();
    private UIResourceFactory _factory = null!;
    private ItemRepository _itemRepository = null!;
    private EnergyManager _energyManager = null!;
    private AssetManager _assetManager = null!;
    private Lazy<ScreenManager> _screenManager = null!;
    private bool _fuelPreviousState;

    [Authored(Required = true)] private UIResource uiResourceTemplate = null!;
    [Authored(Required = true)] private VerticalLayout layoutGroup = null!;

    /// <summary>Flights end here when their counter is not shown.</summary>
    [Authored(Required = true)] private Transform uiParticleFallbackTransform = null!;

    public event Action? OnDequeue;

    /// <summary>The counters of the street, from top to bottom.</summary>
    [Authored] public IReadOnlyList<ItemRecord> DefaultCurrencies { get; private set; } = [];

    /// <summary>The counters of these items appear for a few seconds when a reward flies to them. All other items fly to the bag.</summary>
    [Authored] public IReadOnlyList<ItemRecord> AdditionalCurrencies { get; private set; } = [];

    /// <summary>The counters that are switched on, from top to bottom.</summary>
    public IEnumerable<UIResource> Shown => _counters.Values.Where(counter => counter.Object.ActiveSelf).OrderBy(counter => counter.Transform.SiblingIndex);

    public void Construct(
        UIResourceFactory factory, ItemRepository itemRepository, EnergyManager energyManager, AssetManager assetManager, Lazy<ScreenManager> screenManager)
    {
        _factory = factory;
        _itemRepository = itemRepository;
        _energyManager = energyManager;
        _assetManager = assetManager;
        _screenManager = screenManager;
    }

    /// <summary>Hides the whole panel until every requester has called <see cref="Show"/> with its id.</summary>
    public void Hide(string requestId)
    {
        if (_hideRequests.Add(requestId)) Object.SetActive(false);
    }

    public void Show(string requestId)
    {
        if (_hideRequests.Remove(requestId)) Object.SetActive(true);
    }

    public void ShowOnlyDefaultResources() => ShowOnly(DefaultCurrencies);

    /// <summary>An energy that the server has not sent is left out.</summary>
    public void ShowOnly(params IEnumerable<ItemRecord> records) => ShowOnly(records.Select(Find).OfType<IItemEntity>());

    public void ShowOnly(params IEnumerable<IItemEntity> items)
    {
        HideAllResources();
        foreach (var item in items) ShowResource(item);
    }

    public void ShowResource(IItemEntity item)
    {
        var counter = GetCounter(item);
        if (!counter.Object.ActiveSelf) Append(counter);
        counter.Show();
        RebuildLayout();
    }

    /// <summary>
    /// Adds the item's counter below the others for a few seconds, unless it is shown for good. Only the street and the overview have room
    /// for it; other screens have their titles there.
    /// </summary>
    public void ShowBriefly(IItemEntity item)
    {
        if (!Object.ActiveInHierarchy || _screenManager.Value.Active is not { } screen || !HubScreenService.IsHub(screen)) return;
        var counter = GetCounter(item);
        if (!counter.Object.ActiveSelf) Append(counter);
        counter.ShowBriefly();
        RebuildLayout();
    }

    public void HideAllResources()
    {
        foreach (var counter in _counters.Values) counter.Hide();
    }

    public void HidePlusForResource(string id) => _counters.GetValueOrDefault(id)?.PlusAvailable(false);

    public void ShowFuelPanel() => SetFuelShown(true);

    public void HideFuelPanel() => SetFuelShown(false);

    public void SetFuelPanelPreviousState() => SetFuelShown(_fuelPreviousState);

    /// <summary>Whether rewards of this item fly to a counter rather than to the bag.</summary>
    public bool Counts(IItemEntity item) => DefaultCurrencies.Concat(AdditionalCurrencies).Any(record => record.Id == item.Id.Value);

    public Transform GetTransform(string resourceId) =>
        _counters.GetValueOrDefault(resourceId) is { Object.ActiveInHierarchy: true } counter ? counter.IconPivot : uiParticleFallbackTransform;

    /// <summary>Plays the landing of one flyer on the item's counter.</summary>
    public void Bump(ItemId id) => _counters.GetValueOrDefault(id)?.Bump();

    /// <summary>Keeps an amount off the item's counter until it is dequeued.</summary>
    public void Queue(ItemId id, int amount) => SetQueued(id, GetAmountQueued(id) + amount);

    public void Dequeue(ItemId id, int amount)
    {
        SetQueued(id, Math.Max(0, GetAmountQueued(id) - amount));
        OnDequeue.TryInvoke();
    }

    public int GetAmountQueued(ItemId id) => _queued.GetValueOrDefault(id);

    protected override void Starting()
    {
        foreach (var item in DefaultCurrencies.Concat(AdditionalCurrencies).Select(Find).OfType<IItemEntity>()) GetCounter(item);
    }

    private void SetQueued(ItemId id, int amount)
    {
        _queued[id] = amount;
        _counters.GetValueOrDefault(id)?.Queued = amount;
    }

    private IItemEntity? Find(ItemRecord record) => record is EnergyRecord
        ? _energyManager.Energies.FirstOrDefault(energy => energy.Id.Value == record.Id)
        : _itemRepository.Get<IItemEntity>(new ItemId(record.Id));

    private UIResource GetCounter(IItemEntity item)
    {
        if (_counters.TryGetValue(item.Id, out var known)) return known;
        var counter = _counters[item.Id] = _factory.Create(new CreateUIResourceRequest(layoutGroup.Transform, uiResourceTemplate, item));
        counter.Queued = GetAmountQueued(item.Id);
        return counter;
    }

    private void Append(UIResource counter)
    {
        counter.Transform.SiblingIndex = layoutGroup.Transform.Children.Count - 1;
        counter.PlusAvailable(true);
    }

    private void SetFuelShown(bool shown)
    {
        if (Find(_assetManager.Data.Fuel) is not { } fuel) return;
        var counter = GetCounter(fuel);
        _fuelPreviousState = counter.Object.ActiveSelf;
        if (shown) ShowResource(fuel);
        else counter.Hide();
    }

    // A flight that starts in this frame has to find the counter in its final place.
    private void RebuildLayout()
    {
        if (Object.ActiveInHierarchy) Layouts.ForceRebuild(layoutGroup.RectTransform);
    }
}
