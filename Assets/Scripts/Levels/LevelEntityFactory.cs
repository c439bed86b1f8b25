/*
 * Turns a load request into the matching level entity, and starts the clock of a timed run on the
 * way. A null request gives null, and an unknown type throws.
 */
using System;
using System.Diagnostics.CodeAnalysis;
using Corvane.Tickwell.Timers;

namespace Tarnwick.Levels;

/// <summary>Makes the entity that fits what is to be played.</summary>
public sealed class LevelEntityFactory(Supervisor supervisor)
{
    [return: NotNullIfNotNull(nameof(request))]
    public ILevelEntity? Create(ILoadLevelRequest? request) => request switch
    {
        null => null,
        LoadLevelRequest plain => new LevelEntity(plain, plain.NpcStatScale),
        LoadHeistLevelRequest heist => new HeistLevelEntity(heist, StartTimer(heist)),
        LoadRaidLevelRequest raid => new RaidLevelEntity(raid, StartTimer(raid)),
        LoadRiotLevelRequest riot => new RiotLevelEntity(riot, StartTimer(riot)),
        _ => throw new ArgumentException($"There is no level entity for {request.GetType().Name}"),
    };

    /// <summary>That of an earlier run in the same level ends.</summary>
    private Timer? StartTimer(LoadCityLevelRequest run)
    {
        // The timer's id is the level's id, so the earlier one must go before another is created,
        // even if the new run has none.
        if (supervisor.TryGet(run.Id, out var earlier)) supervisor.Dispose(earlier);
        // A Duration of 60 with an AlarmDuration of 20 gives a timer of 80; a Duration below 1
        // gives null.
        return run.Duration >= 1 ? supervisor.Create(new TimerId(run.Id), run.Duration + run.AlarmDuration) : null;
    }
}
