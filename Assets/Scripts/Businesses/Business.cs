using System;
using System.Threading;
using Engine;
using Tarnwick.Businesses.Components;
using Tarnwick.Core;
using Tarnwick.Interactions;
using Tarnwick.Levels;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility;
using Tarnwick.Worlds.Zones;

namespace Tarnwick.Businesses;

/// <summary>A business as it stands in a level. It shows the entity's level and components, and completes an upgrade when its timer ends.</summary>
public sealed class Business : Component, ILevelObject
{
    private BusinessService _service = null!;
    private PlacedBusinesses _placed = null!;
    private ILogger _logger = null!;
    private Interaction _interaction = null!;
    private CancellationToken _session;
    private Timer? _awaitedTimer;

    [Authored(Required = true)] private BusinessRecord record = null!;
    [Authored] private SceneObject[] disableOnStart = [];

    /// <summary>It is active while an upgrade runs.</summary>
    [Authored] private SceneObject? scaffolding;

    /// <summary>The instance id. It is the same in every level, and it is listed in the asset data and on the server.</summary>
    [Authored] public string Id { get; private set; } = "";

    [Authored] public LevelZone? Zone { get; private set; }
    [Authored] public Transform? ShowcaseTransform { get; private set; }

    /// <summary>An entry runs once, at the moment when the business reaches its level.</summary>
    [Authored] public BusinessUpgradeEvent[] UpgradeEvents { get; private set; } = [];

    /// <summary>An entry runs when the business reaches its level, and again at each later start of the scene.</summary>
    [Authored] public BusinessUpgradeEvent[] RepeatableUpgradeEvents { get; private set; } = [];

    public string RecordId => record.Id;
    public BusinessEntity Entity { get; private set; } = null!;
    public BusinessComponent[] Components => field ??= [.. Object.GetAllInChildren<BusinessComponent>()];
    public MeshRenderer[] Stages => [];

    public void Construct(
        BusinessEntity entity, BusinessService service, PlacedBusinesses placed, ILogger logger, Interaction interaction, CancellationToken session) =>
        (Entity, _service, _placed, _logger, _interaction, _session) = (entity, service, placed, logger, interaction, session);

    [Callable]
    public void Unlock()
    {
        if (Entity.Unlocked) _logger.Warning("Trying to unlock already unlocked business.", Object);
        else Retry.UntilDone(canceller => _service.UnlockAsync(Entity, canceller), _session).Forget();
    }

    /// <summary>Returns the object that shows the component, or null.</summary>
    public BusinessComponent? Find(BusinessComponentEntity component) => Array.Find(Components, shown => shown.Entity == component);

    protected override void Enabling() => _placed.Add(this);

    protected override void Starting()
    {
        ShowZone(Entity);
        AwaitUpgrade();
        foreach (var component in Entity.Components.Values) Attach(component);
        foreach (var hidden in disableOnStart) hidden.SetActive(false);
        BusinessUpgradeEvent.RunUpTo(RepeatableUpgradeEvents, Entity.Level);

        var subscriptions = new Subscriptions(this);
        subscriptions.Add(() => Entity.OnUnlocked += ShowZone, () => Entity.OnUnlocked -= ShowZone);
        subscriptions.Add(() => Entity.OnUpgrade += AwaitUpgrade, () => Entity.OnUpgrade -= AwaitUpgrade);
        subscriptions.Add(() => Entity.OnUpgraded += OnUpgraded, () => Entity.OnUpgraded -= OnUpgraded);
        subscriptions.Add(() => Entity.OnComponentAdded += Attach, () => Entity.OnComponentAdded -= Attach);
    }

    protected override void Disabling() => _placed.Remove(this);

    protected override void Destroying() => _awaitedTimer?.OnCompleted -= CompleteUpgrade;

    private void ShowZone(BusinessEntity entity) => _interaction.Object.SetActive(entity.Unlocked);

    private void Attach(BusinessComponentEntity entity) =>
        Array.Find(Components, component => !component.Attached && component.RecordId == entity.Id.RecordId)?.Attach(entity);

    private void AwaitUpgrade()
    {
        _awaitedTimer = Entity.UpgradeTimer;
        scaffolding?.SetActive(_awaitedTimer is not null);
        if (_awaitedTimer is { Completed: true }) CompleteUpgrade();
        else _awaitedTimer?.OnCompleted += CompleteUpgrade;
    }

    /// <summary>The attempts end with the level, but a call that is under way still reaches the entity.</summary>
    private void CompleteUpgrade() => Retry.UntilDone(_ => _service.CompleteUpgradeAsync(Entity, _session), Lifetime).Forget();

    private void OnUpgraded()
    {
        scaffolding?.SetActive(false);
        BusinessUpgradeEvent.RunAt(UpgradeEvents, Entity.Level);
        BusinessUpgradeEvent.RunAt(RepeatableUpgradeEvents, Entity.Level);
    }
}
