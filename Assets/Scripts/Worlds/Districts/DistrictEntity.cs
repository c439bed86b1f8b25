/*
 * Holds what the server has reported about a district and derives one state from it. A patch
 * writes the times and then recomputes the state; a change raises an event that the next district
 * in the chain listens to, so claiming one can open its successor. A completed heist can also open
 * a locked district without a patch. Riots and the two timers are set from outside and raise
 * events of their own, but don't touch the state. Dispose detaches the entity from its heists and
 * its predecessor.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Engine;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Districts.Args;
using Tarnwick.Worlds.Locations.Heists;
using Tarnwick.Worlds.Locations.Raids;
using Tarnwick.Worlds.Locations.Riots;

namespace Tarnwick.Worlds.Districts;

public enum DistrictState
{
    Locked = 0,
    Accessible = 1,

    /// <summary>All its heists are won, but the player hasn't claimed it yet.</summary>
    Pending = 2,
    Claimed = 3,
}

/// <summary>Times are Unix seconds. Null leaves a time as it is, and 0 clears it.</summary>
public readonly record struct DistrictPatchRequest(
    long? CompletedAt = null, long? ClaimedAt = null, long? RaidsUnlockedAt = null, long? RewardGrantedAt = null);

/// <summary>One link in a city's chain of districts. Its state follows from the server's times and from the district before it.</summary>
public sealed class DistrictEntity : IDisposable
{
    private readonly IReadOnlyDictionary<string, HeistLocationEntity> _heistEntities;
    private readonly IReadOnlyDictionary<string, RaidLocationEntity> _raidEntities;
    /// <summary>
    /// Keeps the riots in the order in which they were added, which Riots and SpawnableRiots pass
    /// on.
    /// </summary>
    private readonly OrderedDictionary<string, RiotLocationEntity> _riotEntities = [];
    /// <summary>
    /// For each of these four times, 0 means that it hasn't happened.
    /// </summary>
    private long _completedAt;
    private long _claimedAt;
    private long _raidsUnlockedAt;
    private long _rewardGrantedAt;

    public DistrictEntity(
        IReadOnlyDictionary<string, HeistLocationEntity> heists, IReadOnlyDictionary<string, RaidLocationEntity> raids, DistrictEntity? previous)
    {
        (_heistEntities, _raidEntities, PreviousEntity) = (heists, raids, previous);
        foreach (var heist in heists.Values) heist.OnPatched += OnHeistPatched;
        // With a predecessor the state stays Locked, the enum's zero, until a patch or an event
        // recomputes it.
        if (previous is null) State = DistrictState.Accessible;
        else previous.OnStateChanged += OnPreviousEntityStateChanged;
    }

    public event Action<DistrictStateChangeArgs>? OnStateChanged;
    public event Action<RiotLocationEntity>? OnRiotAdded;
    public event Action<Timer?>? OnCooldownTimerUpdated;
    public event Action<Timer?>? OnRiotTimerUpdated;

    public required string Id { get; init; }
    public required string CityId { get; init; }
    public int Order { get; init; }

    /// <summary>It is the player's home, and his from the start.</summary>
    public bool Base { get; init; }

    public required string Title { get; init; }
    public required string Description { get; init; }
    public AssetReference Logo { get; init; }
    public required MissionLocationEntity MissionEntity { get; init; }
    public DistrictEntity? PreviousEntity { get; }

    /// <summary>Counts down to the deadline while the district riots.</summary>
    public Timer? RiotTimer { get; private set; }

    /// <summary>Runs after a riot's deadline, while the server settles it.</summary>
    public Timer? CooldownTimer { get; private set; }

    public DistrictState State
    {
        get;
        private set
        {
            // The value is stored before the event, so handlers that read State see the new one.
            // Setting the same value raises nothing, which ends the cascade down the chain.
            var old = field;
            field = value;
            if (value != old) OnStateChanged.TryInvoke(new DistrictStateChangeArgs(this, value, old));
        }
    }

    public bool Completed => _completedAt > 0;
    public bool Claimed => _claimedAt > 0;
    public bool RaidsUnlocked => _raidsUnlockedAt > 0;
    public bool RewardGranted => _rewardGrantedAt > 0;
    /// <summary>
    /// Follows from the riots alone, so a district can riot without a RiotTimer.
    /// </summary>
    public bool Rioting => SpawnableRiots.Any();
    /// <summary>
    /// A timer that has run out still counts, until it is cleared.
    /// </summary>
    public bool Cooldown => CooldownTimer is not null;

    public HeistLocationEntity[] Heists => [.. _heistEntities.Values];
    public RaidLocationEntity[] Raids => [.. _raidEntities.Values];
    public RiotLocationEntity[] Riots => [.. _riotEntities.Values];
    public IEnumerable<HeistLocationEntity> SpawnableHeists => _heistEntities.Values.Where(heist => heist.Spawnable);
    public IEnumerable<RiotLocationEntity> SpawnableRiots => _riotEntities.Values.Where(riot => riot.Spawnable);

    public int HeistCount => _heistEntities.Count;
    public int RiotCount => _riotEntities.Count;
    public int PendingHeistCount => _heistEntities.Values.Count(heist => heist.Pending);
    public int PendingRiotCount => _riotEntities.Values.Count(riot => riot.Pending);
    public int CompletedHeistCount => _heistEntities.Values.Count(heist => heist.Completed);
    public int CompletedRiotCount => _riotEntities.Values.Count(riot => riot.Completed);
    public int PendingLocationCount => PendingHeistCount + PendingRiotCount;

    /// <summary>The mission counts as one.</summary>
    public int SpawnableLocationCount => SpawnableHeists.Count() + SpawnableRiots.Count() + 1;

    /// <summary>The district itself while it is open. While it is locked, the one in the chain that has to be claimed before.</summary>
    public DistrictEntity FirstOpen => State is DistrictState.Locked && PreviousEntity is { } previous ? previous.FirstOpen : this;

    /// <summary>
    /// One of these is enough. A granted reward or a completed heist keeps the district open even
    /// if the one before it isn't claimed.
    /// </summary>
    private bool Accessible => PreviousEntity is null or { Claimed: true } || RewardGranted || CompletedHeistCount > 0;

    private DistrictState UnconqueredState => Accessible ? DistrictState.Accessible : DistrictState.Locked;

    public void Dispose()
    {
        foreach (var heist in _heistEntities.Values) heist.OnPatched -= OnHeistPatched;
        PreviousEntity?.OnStateChanged -= OnPreviousEntityStateChanged;
    }

    /// <summary>
    /// The type of the out argument picks the collection, so callers have to name it: with "out
    /// var" the three overloads are ambiguous.
    /// </summary>
    public bool TryGet(string key, [NotNullWhen(true)] out HeistLocationEntity? heist) => _heistEntities.TryGetValue(key, out heist);

    public bool TryGet(string key, [NotNullWhen(true)] out RiotLocationEntity? riot) => _riotEntities.TryGetValue(key, out riot);

    public bool TryGet(string key, [NotNullWhen(true)] out RaidLocationEntity? raid) => _raidEntities.TryGetValue(key, out raid);

    public void Patch(DistrictPatchRequest request)
    {
        _completedAt = request.CompletedAt ?? _completedAt;
        _claimedAt = request.ClaimedAt ?? _claimedAt;
        _raidsUnlockedAt = request.RaidsUnlockedAt ?? _raidsUnlockedAt;
        _rewardGrantedAt = request.RewardGrantedAt ?? _rewardGrantedAt;
        // Comes after the times, since it is read from them and the next district's handler reads
        // Claimed. A claim outranks completion: CompletedAt 1000 with ClaimedAt 0 gives Pending,
        // and a later patch with only ClaimedAt 2000 keeps the 1000 and gives Claimed. With both
        // at 0 it falls back to Accessible or Locked.
        State = Claimed ? DistrictState.Claimed : Completed ? DistrictState.Pending : UnconqueredState;
    }

    public bool TryAddRiot(RiotLocationEntity riot)
    {
        // A riot whose id is already known is refused: the first one stays, and no event is
        // raised.
        if (!_riotEntities.TryAdd(riot.Id.Value, riot)) return false;
        OnRiotAdded.TryInvoke(riot);
        return true;
    }

    public bool RemoveRiot(string key) => _riotEntities.Remove(key);

    public void SetRiotTimer(Timer? timer)
    {
        // Stored before the event, which is also raised for null, so listeners learn of a clearing
        // too.
        RiotTimer = timer;
        OnRiotTimerUpdated.TryInvoke(timer);
    }

    public void ClearRiotTimer() => SetRiotTimer(null);

    public void SetCooldownTimer(Timer? timer)
    {
        CooldownTimer = timer;
        OnCooldownTimerUpdated.TryInvoke(timer);
    }

    public void ClearCooldownTimer() => SetCooldownTimer(null);

    private void OnPreviousEntityStateChanged(DistrictStateChangeArgs change)
    {
        // Pending and Claimed rest on the district's own times, so a change before it can't take
        // them back. An Accessible one can lock again, if the claim before it is cleared and it
        // has neither a reward nor a completed heist.
        if (State is DistrictState.Locked or DistrictState.Accessible) State = UnconqueredState;
    }

    private void OnHeistPatched(HeistLocationEntity heist)
    {
        // This only opens the district. Winning its last heist doesn't make it Pending here; that
        // takes a patch with CompletedAt.
        if (State == DistrictState.Locked && heist.Completed) State = DistrictState.Accessible;
    }
}
