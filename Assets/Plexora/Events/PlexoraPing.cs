using System.Collections.Generic;
using Engine;

namespace PlexoraSpace;

/// <summary>Counts the play time and samples the frame rate. It sends the samples every 20 seconds, and whenever a level starts or ends.</summary>
internal sealed class PlexoraPing(PlexoraEvents events)
{
    private const int SecondsBetweenPings = 20;

    private readonly List<int> _samples = new(SecondsBetweenPings);
    private double _sampleStart = Time.RealNow;
    private bool _levelWasRunning = events.LevelRunning;
    private int _frames;
    private int _secondsSincePing;

    public void CountFrame()
    {
        _frames++;
        var elapsed = Time.RealNow - _sampleStart;
        if (elapsed < 1) return;
        var sample = (int)(_frames / elapsed);
        (_frames, _sampleStart) = (0, Time.RealNow);
        Preferences.Set(PlexoraKeys.PlayTime, Preferences.GetInt(PlexoraKeys.PlayTime) + 1);

        var levelChanged = events.LevelRunning != _levelWasRunning;
        if (++_secondsSincePing >= SecondsBetweenPings || levelChanged) Ping();
        // The second in which a level starts or ends belongs to neither side.
        if (!levelChanged) _samples.Add(sample);
        _levelWasRunning = events.LevelRunning;
    }

    private void Ping()
    {
        int? place = _levelWasRunning ? null : 0;
        events.Send(new PlexoraEvent("ping") { Fps = $"[{string.Join(',', _samples)}]", Level = place, Stage = place });
        _samples.Clear();
        _secondsSincePing = 0;
        Preferences.Save();
    }
}
