using System.Collections.Generic;
using Engine;

namespace Tarnwick.Audio;

/// <summary>What comes after a step of a sequence. Every value but <see cref="ReturnMain"/> goes on with the next step.</summary>
public enum FollowAction
{
    None = 0,
    ReturnMain = 1,
    Next = 2,
    NextAdditive = 3,
}

/// <summary>Pieces of music that follow each other on the beat, as in a cutscene.</summary>
public sealed class AudioEventSequenceRecord : Asset
{
    [Authored(Inner = true)] public IReadOnlyList<SequenceElement> SequenceElements { get; private set; } = [];
}

public sealed class SequenceElement
{
    /// <summary>What follows is scheduled so many seconds before the step ends.</summary>
    private const double LookAhead = 0.1;

    [Authored] private int beats = 16;

    [Authored(Required = true)] public MusicEventRecord EventRecord { get; private set; } = null!;
    [Authored] public FollowAction FollowAction { get; private set; } = FollowAction.ReturnMain;

    public double Duration => AudioUtility.Beat(EventRecord.QuantizationSettings.Bpm) * beats;

    public double FollowActionLookAhead => Duration - LookAhead;
}
