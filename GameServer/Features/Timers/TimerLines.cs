using GameServer.SavedGames;

namespace GameServer.Features.Timers;

/// <summary>A running timer that belongs to no job, for trying out whatever shows or skips timers.</summary>
internal sealed class TimerLines(JobTimers timers) : ISavedGameLines
{
    public void Register(SavedGame game) => game.Add("timer ID SECONDS", (call, line) => timers.Start(call, "sample", line.Word(), line.Number()));
}
