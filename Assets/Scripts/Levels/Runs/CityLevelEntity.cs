/*
 * Keeps the state of one run: how far it has come, how it ended and what was collected.
 * CityLevelService and the popups drive it through its methods, which set the state first and then
 * raise the event, so listeners such as CityLevelUI read the new values. Bust and Finish don't
 * check whether the run has ended already, so callers look at Ended before. The subclasses fix the
 * kind of run, which other classes test by type.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Traits.Formulas;
using Tarnwick.Chests;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Objectives;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Levels;

public abstract class CityLevelEntity(LoadCityLevelRequest request, Timer? timer) : LevelEntity(request, request.NpcStatScale), ICityLevelEntity
{
    /// <summary>
    /// The callbacks belong to the first load. They are cleared so that a reload through
    /// ToLoadRequest doesn't run them again.
    /// </summary>
    private readonly LoadCityLevelRequest _request = request with { OnLoadHidden = null, OnLoaded = null };
    private readonly OrderedDictionary<IItemEntity, int> _loot = [];

    public event Action? OnStarted;
    public event Action? OnRequestedLeave;
    public event Action? OnCanceledLeave;
    public event Action? OnAlarmTriggered;
    public event Action? OnObjectivesCompleted;
    public event Action? OnCollectedItem;
    public event Action? OnConfirmCollectedItem;
    public event Action<CityLevelBustReason>? OnBusted;
    public event Action<CityLevelFinishReason>? OnFinished;
    public event Action? OnDebugFinish;

    public ILocationId? LocationId => _request.LocationId;
    public string Title => _request.Title;
    public string Description => _request.Description;
    public int Duration => _request.Duration;
    public int AlarmDuration => _request.AlarmDuration;
    public int SuggestedCombatPower => _request.SuggestedCombatPower;
    public VehicleItemEntity? VehicleEntity => _request.VehicleEntity;
    public IReadOnlyList<ObjectiveEntity> ObjectiveEntities => _request.ObjectiveEntities;
    public IReadOnlyDictionary<string, ChestEntry> Chests => _request.Chests;

    /// <summary>
    /// Bust and Finish set this to null, so whoever has to stop the timer must do it before calling
    /// them.
    /// </summary>
    public Timer? Timer { get; private set; } = timer;
    public bool Started { get; private set; }
    public bool LeaveRequested { get; private set; }
    public bool AlarmTriggered { get; private set; }
    public bool ObjectivesCompleted { get; private set; }
    public bool Finished { get; private set; }
    public bool Busted { get; private set; }
    public bool Exiting { get; private set; }
    public bool Ended => Finished || Busted;
    /// <summary>
    /// True as soon as the objectives are completed, even while the run goes on. A later bust makes
    /// it false again.
    /// </summary>
    public bool Succeeded => ObjectivesCompleted && !Busted;

    /// <summary>
    /// Without a vehicle there is no real limit.
    /// </summary>
    public int Capacity => VehicleEntity?.Capacity ?? int.MaxValue;
    /// <summary>
    /// Not capped: chests add their loot even when the trunk is full, so this can exceed Capacity.
    /// </summary>
    public int CollectedItemWeight { get; private set; }
    public int ConfirmedItemWeight { get; private set; }
    public bool MaxWeightReached => ConfirmedItemWeight >= Capacity;

    /// <summary>
    /// Builds a new array on each read. Items without a rarity come last, and because the sort is
    /// stable, items of equal priority stay in the order in which they were first collected.
    /// </summary>
    public ItemContainer[] CollectedItems =>
        [.. _loot.OrderByDescending(line => line.Key.Rarity?.Priority).Select(line => new ItemContainer(line.Key, line.Value))];

    public void Start()
    {
        Started = true;
        OnStarted.TryInvoke();
    }

    public void RequestLeave()
    {
        // Stays set until CancelLeave, and CityLevelUI holds the result back as long as it is.
        LeaveRequested = true;
        OnRequestedLeave.TryInvoke();
    }

    public void CancelLeave()
    {
        LeaveRequested = false;
        OnCanceledLeave.TryInvoke();
    }

    public void TriggerAlarm()
    {
        AlarmTriggered = true;
        OnAlarmTriggered.TryInvoke();
    }

    public void CompleteObjective(ObjectiveEntity objective)
    {
        // With three objectives, the first two completions return here and the third goes on. An
        // empty list would pass.
        if (!ObjectiveEntities.All(each => each.Completed)) return;
        ObjectivesCompleted = true;
        OnObjectivesCompleted.TryInvoke();
    }

    public void Bust(CityLevelBustReason reason)
    {
        (Timer, Busted) = (null, true);
        OnBusted.TryInvoke(reason);
    }

    public void Finish(CityLevelFinishReason reason)
    {
        (Timer, Finished) = (null, true);
        OnFinished.TryInvoke(reason);
    }

    /// <summary>
    /// Raises no event. CityLevelService.Exit reads the flag so that it opens the map only once.
    /// </summary>
    public void Exit() => Exiting = true;

    /// <summary>A hook for developer tools. It only raises its event.</summary>
    public void DebugFinish() => OnDebugFinish.TryInvoke();

    public void AddCollectedItem(IItemEntity item, int amount)
    {
        CollectedItemWeight += amount * item.Weight;
        // A new item starts from 0, so adding 2 and then 3 of the same item gives one line of 5.
        _loot[item] = _loot.GetValueOrDefault(item) + amount;
        OnCollectedItem.TryInvoke();
    }

    public void ConfirmCollectedItem(IItemEntity item, int amount)
    {
        // With a capacity of 100 and 95 confirmed, 3 items of weight 4 would make 107, which is
        // cut to 100, and MaxWeightReached turns true.
        ConfirmedItemWeight = Math.Min(Capacity, ConfirmedItemWeight + amount * item.Weight);
        OnConfirmCollectedItem.TryInvoke();
    }

    public override ILoadLevelRequest ToLoadRequest(Action onLoaded) => _request with { OnLoaded = onLoaded };
}

public sealed class HeistLevelEntity(LoadHeistLevelRequest request, Timer? timer) : CityLevelEntity(request, timer)
{
    /// <summary>It computes how much stronger the enemies are from "power" and "suggested_power".</summary>
    public FormulaEntity? PenaltyFormula { get; } = request.PenaltyFormula;
}

public sealed class RaidLevelEntity(LoadRaidLevelRequest request, Timer? timer) : CityLevelEntity(request, timer);

/// <summary>
/// Adds no members, but its type matters: CityLevelService refreshes the map after a riot, and
/// CityLevelUI offers no bonus for it.
/// </summary>
public sealed class RiotLevelEntity(LoadRiotLevelRequest request, Timer? timer) : CityLevelEntity(request, timer);
