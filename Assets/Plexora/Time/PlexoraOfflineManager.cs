/*
 * Polls the server with a pause of one second between requests and adds outages to a stored
 * preference. Track hands each result to Record, which counts while the server is unreachable and
 * sends the sum once it answers.
 */
using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;

namespace PlexoraSpace;

/// <summary>Adds up how long the server can't be reached, across runs, and reports the total once it answers again.</summary>
internal sealed class PlexoraOfflineManager(PlexoraEvents events)
{
    /// <summary>Shorter outages aren't counted.</summary>
    private const double ShortestStretch = 10;

    /// <summary>
    /// Start of the part of the outage that isn't stored yet, or null while the server answers.
    /// </summary>
    private double? _uncountedSince;

    public async Task Track(CancellationToken canceller)
    {
        while (true)
        {
            var now = Time.RealNow;
            Record(now, await PlexoraServerManager.GetServerTime(canceller) != PlexoraServerManager.Unreachable);
            await Tasks.Delay(1, canceller, scaled: false);
        }
    }

    public void Record(double now, bool reachable)
    {
        var stored = Preferences.GetFloat(PlexoraKeys.OfflineTime);
        if (reachable)
        {
            _uncountedSince = null;
            // The total is cleared only if Send returns true; otherwise the next successful poll
            // tries again.
            if (stored > 0 && events.Send(new PlexoraEvent("offline_time", $"{Math.Round(stored):0}") { Level = 0, Stage = 0 })) Store(0);
            return;
        }
        // Failures at 100, 104 and 111 give stretches of 0, 4 and 11, so 11 is stored and counting
        // restarts at 111.
        var stretch = now - (_uncountedSince ??= now);
        if (stretch < ShortestStretch) return;
        Store(stored + (float)stretch);
        _uncountedSince = now;
    }

    private static void Store(float seconds)
    {
        Preferences.Set(PlexoraKeys.OfflineTime, seconds);
        Preferences.Save();
    }
}
