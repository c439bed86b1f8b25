using System;
using Engine;

namespace Tarnwick.Audio;

/// <summary>Holds the music of every context, and the players that carry it.</summary>
public sealed class MusicController : CrossfadingController
{
    private AudioEventContainer _music = null!;

    [Authored(Required = true)] private AudioEventContainerRecord music = null!;

    /// <summary>Which version of the town's music plays. Audio zones choose it.</summary>
    public int OnFootIndex { get; set; }

    public MusicEventRecord MusicFor(AudioStateService.Context context)
    {
        var records = _music.EventByKey(context.ToString()).EventRecords;
        var index = context == AudioStateService.Context.MainLevel ? OnFootIndex : 0;
        return index < records.Count && records[index] is MusicEventRecord record
            ? record
            : throw new InvalidOperationException($"{music.AssetId} has no music record {index} for \"{context}\"");
    }

    /// <summary>Fades to the record from the clock's next step on, over so many steps.</summary>
    public void Crossfade(MusicEventRecord record, Synchronization clock, double steps) =>
        Crossfade(record, new DspSchedule(clock.EventTime, steps * clock.MeasureAsTime), clock.SamplePosition);

    protected override void OnInitialize() => _music = new AudioEventContainer(music);
}
