using System;
using System.Collections.Generic;
using Corvane.Tickwell.Timers;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Objectives;

namespace Tarnwick.Levels;

/// <summary>A level that is played as a run: a heist, a riot, a raid. Who dies there doesn't come back.</summary>
public interface ICityLevelEntity : ILevelEntity
{
    event Action? OnAlarmTriggered;
    event Action<CityLevelBustReason>? OnBusted;
    event Action<CityLevelFinishReason>? OnFinished;
    event Action? OnObjectivesCompleted;

    /// <summary>In seconds; 0 for a run without a limit.</summary>
    int Duration { get; }

    int AlarmDuration { get; }

    /// <summary>Runs for both durations together.</summary>
    Timer? Timer { get; }

    bool Finished { get; }

    bool Busted { get; }

    bool LeaveRequested { get; }

    bool ObjectivesCompleted { get; }
    IReadOnlyList<ObjectiveEntity> ObjectiveEntities { get; }

    /// <summary>The trunk is full.</summary>
    bool MaxWeightReached { get; }

    /// <summary>The player wants to end the run early.</summary>
    void RequestLeave();

    /// <summary>Counts loot that has flown into the trunk.</summary>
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
