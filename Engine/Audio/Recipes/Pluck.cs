using System;

namespace Engine.Recipes;

/// <summary>A plucked string: noise that runs round and round and loses its edges.</summary>
internal sealed class Pluck : Layer
{
    [Authored]
    public Pitch Pitch { get; set; } = new(220);

    /// <summary>0 for a thumb, 1 for a pick.</summary>
    [Authored]
    public float Bright { get; set; } = 0.5f;

    protected override void Make(Span<float> signal, in Note note)
    {
        var length = AudioOutput.SampleRate / (Pitch.Hertz * note.Transposed) - 0.5f;
        var ring = new float[(int)length + 1];
        var soft = new Filter();
        soft.Tune(600 + 9000 * Bright * Bright);
        for (var i = 0; i < ring.Length; i++) ring[i] = soft.Low(note.Chance.Next()) * 1.4f;
        var lost = MathF.Exp(-6.9f * length / (Fade * AudioOutput.SampleRate));
        var (at, between, last) = (0, length - (int)length, 0f);
        for (var i = 0; i < signal.Length; i++)
        {
            var next = (at + 1) % ring.Length;
            // The length is rarely a whole number of samples.
            var sample = ring[next] + (ring[at] - ring[next]) * between;
            signal[i] = sample;
            ring[at] = (sample + last) * 0.5f * lost;
            last = sample;
            at = next;
        }
    }

    /// <summary>The string fades by itself.</summary>
    protected override float Loudness(float time) => 1;
}
