using System;

namespace Engine.Recipes;

internal enum Wave
{
    Sine,
    Triangle,
    Square,
    Saw,
}

/// <summary>A steady wave: whistles, basses, strings, the body of a drum.</summary>
internal sealed class Tone : Layer
{
    [Authored]
    public Pitch Pitch { get; set; } = new(440);

    /// <summary>Half tones added over the time: "0 12, 0.05 0" falls into the pitch from an octave above.</summary>
    [Authored]
    public Curve? Bend { get; set; }

    [Authored]
    public Wave Wave { get; set; }

    /// <summary>Half tones between three waves that sound together.</summary>
    [Authored]
    public float Spread { get; set; }

    /// <summary>How far the pitch swings, in half tones.</summary>
    [Authored]
    public float Vibrato { get; set; }

    protected override void Make(Span<float> signal, in Note note)
    {
        if (Spread <= 0)
        {
            Add(signal, note, 0, 1, 0);
            return;
        }
        for (var i = -1; i <= 1; i++) Add(signal, note, i * Spread, 0.5f, 0.33f * i);
    }

    private void Add(Span<float> signal, in Note note, float offset, float level, float start)
    {
        const float Swings = 5.5f;
        var phase = start - MathF.Floor(start);
        var step = 0f;
        for (var i = 0; i < signal.Length; i++)
        {
            if (i % Stride == 0)
            {
                var time = (float)i / AudioOutput.SampleRate;
                var bend = offset + (Bend?.Evaluate(time) ?? 0);
                if (Vibrato > 0) bend += Vibrato * MathF.Sin(time * Swings * MathF.Tau) * Math.Clamp(time * 4 - 0.6f, 0, 1);
                step = Pitch.Hertz * note.Transposed * MathF.Pow(2, bend / 12) / AudioOutput.SampleRate;
            }
            signal[i] += level * Sample(phase, step);
            phase += step;
            if (phase >= 1) phase -= 1;
        }
    }

    private float Sample(float phase, float step) => Wave switch
    {
        Wave.Triangle => 1 - 4 * MathF.Abs(phase - 0.5f),
        Wave.Square => (phase < 0.5f ? 1 : -1) + Smooth(phase, step) - Smooth((phase + 0.5f) % 1, step),
        Wave.Saw => 2 * phase - 1 - Smooth(phase, step),
        _ => MathF.Sin(phase * MathF.Tau),
    };

    /// <summary>Rounds the jump of a wave, which would otherwise add tones that aren't in it.</summary>
    private static float Smooth(float phase, float step)
    {
        if (phase < step)
        {
            phase /= step;
            return phase + phase - phase * phase - 1;
        }
        if (phase <= 1 - step) return 0;
        phase = (phase - 1) / step;
        return phase * phase + phase + phase + 1;
    }
}
