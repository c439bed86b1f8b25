using System;

namespace Engine.Recipes;

/// <summary>A tone whose overtones fade first: bells, coins, electric pianos, glass.</summary>
internal sealed class Bell : Layer
{
    [Authored]
    public Pitch Pitch { get; set; } = new(880);

    /// <summary>Where the overtones lie. Whole numbers sound like strings, others like metal.</summary>
    [Authored]
    public float Ratio { get; set; } = 3.5f;

    /// <summary>How many overtones there are.</summary>
    [Authored]
    public float Bright { get; set; } = 2;

    /// <summary>Until only the pure tone is left.</summary>
    [Authored]
    public float Mellow { get; set; } = 0.2f;

    protected override void Make(Span<float> signal, in Note note)
    {
        var step = Pitch.Hertz * note.Transposed / AudioOutput.SampleRate;
        var (tone, over, bright) = (0.0, 0.0, Bright);
        var fading = MathF.Exp(-4 / (MathF.Max(Mellow, 0.001f) * AudioOutput.SampleRate));
        foreach (ref var sample in signal)
        {
            sample = (float)Math.Sin((tone + bright * Math.Sin(over * Math.Tau) / Math.Tau) * Math.Tau);
            tone += step;
            over += step * Ratio;
            bright *= fading;
        }
    }
}
