using System;
using System.Collections.Generic;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Objectives;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.Levels;

/// <summary>The state of a heist, a raid or a riot. It checks nothing: the <see cref="CityLevelService"/> decides what is allowed when.</summary>
public interface ICityLevelEntity : ILevelEntity
{
    event Action? OnStarted;
    event Action? OnRequestedLeave;
    event Action? OnCanceledLeave;
    event Action? OnAlarmTriggered;
    event Action? OnObjectivesCompleted;

    /// <summary>Raised when the server has added something to the loot. A last reply may arrive just after the run's end.</summary>
    event Action? OnCollectedItem;

    /// <summary>Raised when loot has flown into the trunk.</summary>
    event Action? OnConfirmCollectedItem;

    event Action<CityLevelBustReason>? OnBusted;
    event Action<CityLevelFinishReason>? OnFinished;

    /// <summary>Null for a run that belongs to no place on the map.</summary>
    ILocationId? LocationId { get; }

    string Title { get; }
    string Description { get; }

    /// <summary>The seconds until the alarm; 0 for a run without a limit.</summary>
    int Duration { get; }

    int AlarmDuration { get; }
    int SuggestedCombatPower { get; }

    /// <summary>Runs for both durations together. It is null once the run has ended.</summary>
    Timer? Timer { get; }

    VehicleItemEntity? VehicleEntity { get; }
    IReadOnlyList<ObjectiveEntity> ObjectiveEntities { get; }

    bool Started { get; }
    bool LeaveRequested { get; }
    bool AlarmTriggered { get; }
    bool ObjectivesCompleted { get; }
    bool Finished { get; }
    bool Busted { get; }
    bool Exiting { get; }

    /// <summary>The run is finished or busted.</summary>
    bool Ended { get; }

    /// <summary>The objectives are done and the player isn't busted, so the loot is his for free.</summary>
    bool Succeeded { get; }

    /// <summary>The weight that the trunk holds. A run without a vehicle has no limit.</summary>
    int Capacity { get; }

    int CollectedItemWeight { get; }

    /// <summary>The weight that has visibly arrived in the trunk. It never exceeds the capacity.</summary>
    int ConfirmedItemWeight { get; }

    bool MaxWeightReached { get; }

    /// <summary>A copy of the loot: the rarest first, and otherwise in the order in which it was found.</summary>
    ItemContainer[] CollectedItems { get; }

    void Start();

    void RequestLeave();

    void CancelLeave();

    void TriggerAlarm();

    /// <summary>Completes the run's objectives as a whole once every one of them is done.</summary>
    void CompleteObjective(ObjectiveEntity objective);

    void Bust(CityLevelBustReason reason);

    void Finish(CityLevelFinishReason reason);

    void Exit();

    /// <summary>Adds to the loot, whether or not it fits.</summary>
    void AddCollectedItem(IItemEntity item, int amount);

    void ConfirmCollectedItem(IItemEntity item, int amount);
}

public enum CityLevelBustReason
{
    Death = 0,
    Timer = 1,
}

public enum CityLevelFinishReason
{
    Left = 0,
    Completed = 1,
}
