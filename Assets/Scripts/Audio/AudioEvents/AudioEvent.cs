using System.Collections.Generic;
using Engine;

namespace Tarnwick.Audio;

/// <summary>Sound records that play together. Requests that follow each other too quickly play once.</summary>
public sealed class AudioEvent
{
    /// <summary>The seconds of real time for which a second request is dropped.</summary>
    public const float PlaybackRate = 0.05f;

    private double _playbackReferenceTime;

    public AudioEvent() { }

    public AudioEvent(IEnumerable<SoundEventRecord> records) => EventRecords.AddRange(records);

    [Authored(Inner = true)] public List<SoundEventRecord> EventRecords { get; private set; } = [];

    public int Count => EventRecords.Count;

    public bool Empty => Count == 0;

    /// <summary>Returns false if the event has only just played. Otherwise it counts as played now.</summary>
    public bool TryTrigger()
    {
        if (Time.RealNow < _playbackReferenceTime) return false;
        _playbackReferenceTime = Time.RealNow + PlaybackRate;
        return true;
    }
}
