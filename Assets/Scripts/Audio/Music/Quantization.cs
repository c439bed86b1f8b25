namespace Tarnwick.Audio;

/// <summary>The grid on which a piece of music may start, and after how many bars the count of its steps starts again.</summary>
public readonly record struct QuantizationSettings(Quantization.Measure Measure, int Bars, int Bpm);

/// <summary>Divides beats and bars into the steps of a grid.</summary>
public static class Quantization
{
    private const int BeatsInBar = 4;

    /// <summary>Each value halves the step before it, so they are parts of a beat rather than note values.</summary>
    public enum Measure
    {
        Beat = 0,
        HalfNote = 1,
        QuarterNote = 2,
        EightNote = 3,
    }

    /// <summary>The length of one step in seconds.</summary>
    public static double MeasureAsTime(QuantizationSettings settings) => AudioUtility.Beat(settings.Bpm) / StepsInBeat(settings.Measure);

    public static int SequenceLength(QuantizationSettings settings) => StepsInBeat(settings.Measure) * BeatsInBar * settings.Bars;

    private static int StepsInBeat(Measure measure) => 1 << (int)measure;
}
