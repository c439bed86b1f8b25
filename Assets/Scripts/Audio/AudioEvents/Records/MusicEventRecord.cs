using Engine;

namespace Tarnwick.Audio;

public enum PlaybackMode
{
    /// <summary>The music starts at its beginning.</summary>
    Retrigger = 0,

    /// <summary>The music starts where the beat clock stands, so that versions of one tune can take turns.</summary>
    Legato = 1,
}

/// <summary>A sound that starts on the beat.</summary>
public sealed class MusicEventRecord : SoundEventRecord
{
    [Authored] private int bpm = 100;
    [Authored] private int bars = 1;
    [Authored] private Quantization.Measure measure;

    [Authored] public PlaybackMode PlaybackMode { get; private set; }

    public QuantizationSettings QuantizationSettings => new(measure, bars, bpm);
}
