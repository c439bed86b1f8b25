using Corvane.Tickwell.Timers;

namespace Tarnwick.Levels;

/// <summary>A level that is played as a run: a heist, a riot, a raid. Who dies there doesn't come back.</summary>
public interface ICityLevelEntity : ILevelEntity
{
    /// <summary>In seconds; 0 for a run without a limit.</summary>
    int Duration { get; }

    int AlarmDuration { get; }

    /// <summary>Runs for both durations together.</summary>
    Timer? Timer { get; }
}
