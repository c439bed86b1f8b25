using System;
using System.Collections.Generic;
using Corvane.Tickwell.Timers;
using Corvane.Traits.Formulas;
using Tarnwick.Chests;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Objectives;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Levels;

// TODO: Heists, raids and riots have no state or rules of their own yet.
public abstract class CityLevelEntity(LoadCityLevelRequest request, Timer? timer) : LevelEntity(request, request.NpcStatScale), ICityLevelEntity
{
    private readonly LoadCityLevelRequest _request = request with { OnLoadHidden = null, OnLoaded = null };

    public event Action? OnAlarmTriggered;
    public event Action<CityLevelBustReason>? OnBusted;
    public event Action<CityLevelFinishReason>? OnFinished;
    public event Action? OnObjectivesCompleted;

    public int Duration => _request.Duration;
    public int AlarmDuration => _request.AlarmDuration;
    public Timer? Timer => timer;
    public bool Finished { get; internal set; }
    public bool Busted { get; internal set; }
    public bool LeaveRequested { get; private set; }
    public bool ObjectivesCompleted { get; private set; }
    public IReadOnlyList<ObjectiveEntity> ObjectiveEntities { get; internal set; } = [];
    public bool MaxWeightReached { get; internal set; }
    public int ConfirmedItemWeight { get; private set; }

    /// <summary>The variants that each kind of chest may show here. A riot has none.</summary>
    public IReadOnlyDictionary<string, ChestEntry> Chests { get; init; } = new Dictionary<string, ChestEntry>();

    public void RequestLeave() => LeaveRequested = true;

    public void ConfirmCollectedItem(IItemEntity item, int amount) => ConfirmedItemWeight += amount * item.Weight;

    // TODO: these three only raise their events; the run keeps no state yet.
    public void TriggerAlarm() => OnAlarmTriggered.TryInvoke();

    public void Bust(CityLevelBustReason reason) => OnBusted.TryInvoke(reason);

    public void Finish(CityLevelFinishReason reason) => OnFinished.TryInvoke(reason);

    public override ILoadLevelRequest ToLoadRequest(Action onLoaded) => _request with { OnLoaded = onLoaded };

    internal void CompleteObjectives()
    {
        ObjectivesCompleted = true;
        OnObjectivesCompleted.TryInvoke();
    }
}

public sealed class HeistLevelEntity(LoadHeistLevelRequest request, Timer? timer) : CityLevelEntity(request, timer)
{
    public int SuggestedCombatPower { get; } = request.SuggestedCombatPower;

    /// <summary>It computes how much stronger the enemies are from "power" and "suggested_power".</summary>
    public FormulaEntity? PenaltyFormula { get; } = request.PenaltyFormula;
}

public sealed class RaidLevelEntity(LoadRaidLevelRequest request, Timer? timer) : CityLevelEntity(request, timer);

public sealed class RiotLevelEntity(LoadRiotLevelRequest request, Timer? timer) : CityLevelEntity(request, timer);
