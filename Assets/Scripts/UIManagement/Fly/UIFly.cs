using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Fly;

/// <summary>
/// Shows rewards flying from where they were won to where they are counted. The flyers burst out and wait: confirm the
/// returned groups when the server has agreed, discard them when it has not, or set <see cref="UIFlySettings.AutoConfirm"/>.
/// </summary>
public sealed class UIFly : CanvasComponent
{
    private readonly List<UIFlight> _flights = [];
    private UIFlyFactory _factory = null!;
    private LevelManager _levelManager = null!;
    private ScreenManager _screenManager = null!;
    private Lazy<UIFlyItemProcessor> _itemProcessor = null!;
    private UIFlyDropSequence _dropSequence = null!;
    private bool _finishing;

    [Authored(Required = true)] private UIFlyerSprite spriteFlyerTemplate = null!;
    [Authored(Required = true)] private UIFlyerEquipment equipmentFlyerTemplate = null!;
    [Authored(Required = true)] private UIFlyContainer containerTemplate = null!;

    /// <summary>Raised when a flight of items starts. Particle flyers raise neither this event nor the next.</summary>
    public event Action? OnBurst;

    /// <summary>Raised for each item that the player sees arriving.</summary>
    public event Action? OnLanded;

    /// <summary>Cutscenes fade all flights with this group.</summary>
    [Authored(Required = true)] public CanvasGroup CanvasGroup { get; private set; } = null!;

    /// <summary>True while no flight is running.</summary>
    public bool Idle => _flights.Count == 0;

    public void Construct(
        UIFlyFactory factory, LevelManager levelManager, ScreenManager screenManager, Lazy<UIFlyItemProcessor> itemProcessor, UIFlyDropSequence dropSequence)
    {
        _factory = factory;
        _levelManager = levelManager;
        _screenManager = screenManager;
        _itemProcessor = itemProcessor;
        _dropSequence = dropSequence;
    }

    /// <summary>Flies each stack to its counter, to the bag, or to the trunk during a run.</summary>
    public UIFlyerGroup[] Run(params UIFlyItemDto[] uiFlyItemDtos) => [.. uiFlyItemDtos.Select(_itemProcessor.Value.ProcessItem)];

    /// <summary>Drops loot in the world. Nothing drops for a receiver that is not a living pawn.</summary>
    public UIFlyerGroup[] Run(ItemsDropRequest request)
    {
        var groups = _itemProcessor.Value.ProcessDrop(request);
        if (request.AutoConfirm) groups.Confirm();
        return groups;
    }

    public UIFlyerGroup Run(UIFlyRequest request)
    {
        var settings = request.Settings;
        if (request.Amount <= 0)
        {
            settings.OnComplete.TryInvoke();
            return default;
        }

        var start = CreateContainer(request.StartTransform, settings);
        var end = CreateContainer(request.EndTransform, settings);
        var flight = new UIFlight(settings, ended => End(ended, start, end));
        _flights.Add(flight);
        var startPosition = start.Transform.Position.AsVector2();
        var sequence = settings.FlySequence ?? _dropSequence;
        var showsItems = request.UIFlyerDto is not UIFlyerParticleDto;
        for (var i = 0; i < request.Amount; i++)
        {
            var flyer = CreateFlyer(request.UIFlyerDto, start.Transform, startPosition);
            if (showsItems && sequence is not UIFlySequenceShrink) flyer.OnComplete += RaiseLanded;
            flight.Add(flyer);
            sequence.Run(flyer, startPosition, Vector2.Zero, start, end, settings.SequenceParams ?? new UIFlyTweenParams(Unscaled: true));
        }

        if (showsItems)
        {
            start.PlayBurst();
            OnBurst.TryInvoke();
        }
        settings.OnStart.TryInvoke();
        var group = new UIFlyerGroup(flight);
        if (settings.AutoConfirm) group.Confirm();
        return group;
    }

    protected override void Starting()
    {
        _factory.Prewarm(containerTemplate, 4);
        _factory.Prewarm(spriteFlyerTemplate, 10);
        _levelManager.OnLoad += OnLevelLoad;
        _screenManager.OnActiveChanged += OnScreenChanged;
    }

    protected override void Destroying()
    {
        _levelManager.OnLoad -= OnLevelLoad;
        _screenManager.OnActiveChanged -= OnScreenChanged;
        foreach (var flight in _flights) flight.Abandon();
    }

    private UIFlyContainer CreateContainer(Transform target, UIFlySettings settings)
    {
        var container = _factory.CreateContainer(containerTemplate, Transform, settings.ContainerSettings);
        container.Target = target;
        return container;
    }

    private IUIFlyer CreateFlyer(IUIFlyerDto description, Transform parent, Vector2 position) => description switch
    {
        UIFlyerSpriteDto sprite => _factory.Create(spriteFlyerTemplate, parent, position).Show(sprite),
        UIFlyerEquipmentDto equipment => _factory.Create(equipmentFlyerTemplate, parent, position).Show(equipment),
        UIFlyerParticleDto particle => _factory.Create(particle.Template, parent, position),
        UIFlyerItemElementDto element => _factory.Create(element, parent, position),
        _ => throw new ArgumentException($"There is no flyer for {description}", nameof(description)),
    };

    private void End(UIFlight flight, UIFlyContainer start, UIFlyContainer end)
    {
        _flights.Remove(flight);
        _factory.Return(containerTemplate, start);
        _factory.Return(containerTemplate, end);
    }

    private void RaiseLanded()
    {
        if (!_finishing) OnLanded.TryInvoke();
    }

    private void OnLevelLoad(LoadLevelEventArgs load) => FinishAll();

    /// <summary>A page hides the places between which the goods fly.</summary>
    private void OnScreenChanged(ActiveScreenChangeArgs change)
    {
        if (change.Opened is not (null or GameplayScreen or OverviewScreen)) FinishAll();
    }

    private void FinishAll()
    {
        _finishing = true;
        foreach (var flight in _flights.ToArray()) flight.Finish();
        _finishing = false;
    }
}
