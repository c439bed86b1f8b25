using System.Linq;
using Corvane.Tickwell.Timers;
using Corvane.Utility;
using Tarnwick.Worlds.Locations.Riots;

namespace Tarnwick.Worlds.Districts;

/// <summary>Runs each district's countdown to the deadline of its riot, and the cooldown in which the server settles a missed one.</summary>
internal sealed class RiotTimers(Supervisor supervisor)
{
    private const int COOLDOWN_SECONDS = 89;

    /// <summary>While the player is starting a riot, a deadline that passes doesn't close the district.</summary>
    public bool StartingRiot { get; set; }

    /// <summary>Call this after the district's riots have changed.</summary>
    public void Update(DistrictEntity district)
    {
        // One that is won may still wait for its stamp on the map, but its deadline means nothing any more.
        var open = district.SpawnableRiots.Where(riot => !riot.Completed).ToArray();
        // A riot that was started in time may be won after its deadline. That keeps the district open.
        if (district is { CooldownTimer: { } cooldown, CompletedRiotCount: > 0 } && open is []) EndCooldown(district, cooldown);
        if (district.Cooldown) return;
        if (open.Any(riot => riot.Overdue)) StartCooldown(district);
        else if (open is not [var riot, ..]) StopCountdown(district);
        else if (district.RiotTimer is null) StartCountdown(district, riot);
    }

    /// <summary>Ends the countdown, because the deadline has passed.</summary>
    public void Expire(DistrictEntity district)
    {
        StopCountdown(district);
        if (!StartingRiot && !district.Cooldown) StartCooldown(district);
    }

    private void StartCountdown(DistrictEntity district, RiotLocationEntity riot)
    {
        var timer = new Timer(new TimerId(district.Id + "_RiotTimer"), riot.CreatedAt.FromUnixTimestamp(), riot.DeadlineAt.FromUnixTimestamp());
        timer.OnCompleted += () => Expire(district);
        supervisor.Add(timer);
        district.SetRiotTimer(timer);
    }

    private void StopCountdown(DistrictEntity district)
    {
        if (district.RiotTimer is not { } timer) return;
        supervisor.Dispose(timer);
        district.ClearRiotTimer();
    }

    private void StartCooldown(DistrictEntity district)
    {
        var timer = supervisor.Create(new TimerId(district.Id + "_CooldownTimer"), COOLDOWN_SECONDS);
        timer.OnCompleted += () => EndCooldown(district, timer);
        district.SetCooldownTimer(timer);
    }

    private void EndCooldown(DistrictEntity district, Timer timer)
    {
        supervisor.Dispose(timer);
        district.ClearCooldownTimer();
    }
}
