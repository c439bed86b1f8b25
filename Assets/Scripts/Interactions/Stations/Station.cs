/*
 * Connects a job, whose entity outlives the level, with the objects of the level. Calls to make or
 * claim go to the strategy, and their outcome comes back through the entity's OnStarted and
 * OnClaimed, which are passed on as authored events. The entity has no event for a finished job,
 * so the station listens to the job's timer for that. The interaction's object is inactive until
 * the zone is unlocked.
 */
using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Interactions.Stations.Strategies;
using Tarnwick.Levels;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Zones;

namespace Tarnwick.Interactions.Stations;

/// <summary>A bench in a level where something is made on a timer and then claimed.</summary>
public sealed class Station : Component, ILevelObject, IContainsItems
{
    private IStationService _strategy = null!;
    /// <summary>
    /// The timer that OnCompleted is attached to. It is remembered here because the entity may
    /// already hold another timer, or none, when the handler has to come off.
    /// </summary>
    private Timer? _followed;

    public event Action? OnAvailable;

    [Authored(Required = true)] public string Id { get; private set; } = "";

    [Authored(Required = true)] public StationRecord Record { get; private set; } = null!;

    [Authored] public MeshRenderer[] Stages { get; private set; } = [];

    /// <summary>The station can be used once this zone is unlocked. Without a zone it always can.</summary>
    [Authored] public LevelZone? Zone { get; private set; }

    /// <summary>Where a claimed result starts its flight.</summary>
    [Authored(Required = true)] public Transform RewardPoint { get; private set; } = null!;

    [Authored] public AuthoredEvent OnStarted { get; private set; } = new();

    [Authored] public AuthoredEvent OnCompleted { get; private set; } = new();

    [Authored] public AuthoredEvent OnClaimed { get; private set; } = new();

    public StationEntity Entity { get; private set; } = null!;

    public Interaction Interaction { get; private set; } = null!;

    public ItemContainer[] Items => Entity.GetRecipeOutputs();

    /// <summary>
    /// The state is a set of flags, so this tests one bit and ignores the others.
    /// </summary>
    public bool Available => Zone is null || (Zone.State & LevelZoneState.Unlocked) != 0;

    public int AccessibilityLevel => 0;

    public void Construct(StationEntity entity, IStationService strategy, Interaction interaction) =>
        (Entity, _strategy, Interaction) = (entity, strategy, interaction);

    public Task MakeAsync(IStationMakeRequest request, CancellationToken canceller) => _strategy.MakeAsync(request, canceller);

    public Task ClaimAsync(CancellationToken canceller) => _strategy.ClaimAsync(canceller);

    protected override void Starting()
    {
        var subscriptions = new Subscriptions(this);
        subscriptions.Add(() => Entity.OnStarted += OnJobStarted, () => Entity.OnStarted -= OnJobStarted);
        subscriptions.Add(() => Entity.OnClaimed += OnClaimed.Invoke, () => Entity.OnClaimed -= OnClaimed.Invoke);
        Interaction.Object.SetActive(Available);
        if (Zone is { } zone) subscriptions.Add(() => zone.OnUnlock += Unlock, () => zone.OnUnlock -= Unlock);
        // The entity may bring a job from before the level loaded. Its OnStarted was raised before
        // the subscription above, so the timer is picked up here.
        FollowTimer();
    }

    /// <summary>
    /// The followed timer changes from job to job, so it isn't among the subscriptions made in
    /// Starting and has to be released by hand.
    /// </summary>
    protected override void Destroying() => _followed?.OnCompleted -= OnCompleted.Invoke;

    private void Unlock()
    {
        Interaction.Object.SetActive(true);
        OnAvailable.TryInvoke();
    }

    private void OnJobStarted()
    {
        OnStarted.Invoke();
        FollowTimer();
    }

    private void FollowTimer()
    {
        // Detaching first keeps one handler at most, even if the same timer is followed twice.
        _followed?.OnCompleted -= OnCompleted.Invoke;
        _followed = Entity.Timer;
        // A job that ended while the level was unloaded is announced at once. Without a job
        // Finished is false and _followed is null, so neither branch does anything.
        if (Entity.Finished) OnCompleted.Invoke();
        else _followed?.OnCompleted += OnCompleted.Invoke;
    }
}
