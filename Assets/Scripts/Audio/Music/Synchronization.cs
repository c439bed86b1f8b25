using Engine;

namespace Tarnwick.Audio;

/// <summary>The beat clock. It always knows the next time on the grid that is far enough ahead to start a sound on it.</summary>
public sealed class Synchronization
{
    private const double LookAheadInBeats = 0.125;

    private readonly double _lookAhead;
    private readonly int _sequenceLength;

    public Synchronization(QuantizationSettings settings)
    {
        Bpm = settings.Bpm;
        MeasureAsTime = Quantization.MeasureAsTime(settings);
        _sequenceLength = Quantization.SequenceLength(settings);
        _lookAhead = AudioUtility.Beat(Bpm) * LookAheadInBeats;
        EventTime = AudioOutput.Clock + _lookAhead;
    }

    public int Bpm { get; }

    /// <summary>The length of one step in seconds.</summary>
    public double MeasureAsTime { get; }

    /// <summary>The next time on the grid, on the audio clock.</summary>
    public double EventTime { get; private set; }

    /// <summary>The number of the step that starts at <see cref="EventTime"/>, counted from 0.</summary>
    public int Step { get; private set; }

    /// <summary>Where legato music stands at <see cref="EventTime"/>.</summary>
    public int SamplePosition => Step * (int)(MeasureAsTime * Sound.SampleRate);

    /// <summary>Catches up with the audio clock, by several steps after a long frame.</summary>
    public void OnUpdate()
    {
        while (EventTime < AudioOutput.Clock + _lookAhead)
        {
            EventTime += MeasureAsTime;
            Step = (Step + 1) % _sequenceLength;
        }
    }
}
