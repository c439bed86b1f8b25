using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Tarnwick.Audio;

/// <summary>Says which sounds play for which key. If a key stands twice, the first one counts.</summary>
public sealed class AudioEventContainerRecord : Asset
{
    /// <summary>The mixer group of the records that are written inside the container and name none themselves.</summary>
    [Authored(Required = true)] private AudioGroup mixerOutput = null!;

    [Authored(Inner = true)] public IReadOnlyList<AudioEventKeyPair> EventKeyPairs { get; private set; } = [];

    protected override void Built()
    {
        foreach (var record in EventKeyPairs.SelectMany(pair => pair.EventRecords)) record.Playback.MixerOutput ??= mixerOutput;
    }
}

public sealed class AudioEventKeyPair
{
    [Authored(Name = "key", Required = true)] public string EventKey { get; private set; } = "";

    /// <summary>Either the ids of shared records, or records written as inner elements.</summary>
    [Authored(Name = "records", Inner = true)] public IReadOnlyList<SoundEventRecord> EventRecords { get; private set; } = [];
}
