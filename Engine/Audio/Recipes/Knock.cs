using System;

namespace Engine.Recipes;

internal enum Body
{
    Wood,
    Metal,
    Glass,
    Stone,
    Skin,
}

/// <summary>Something that was struck: its body rings in several tones, the higher ones shorter.</summary>
internal sealed class Knock : Layer
{
    private static readonly float[][] Ratios =
    [
        [1, 2.42f, 3.9f, 5.7f, 8.1f],
        [1, 1.51f, 2.37f, 3.44f, 4.93f, 6.79f, 9.1f],
        [1, 2.32f, 4.25f, 6.63f, 9.38f],
        [1, 1.73f, 2.55f, 3.37f, 4.6f, 5.9f],
        [1, 1.59f, 2.14f, 2.65f, 3.16f],
    ];

    /// <summary>How much shorter a tone rings for each time that it is higher.</summary>
    private static readonly float[] Dullness = [1.3f, 0.45f, 0.7f, 0.9f, 1.5f];

    /// <summary>The lowest tone; <see cref="Layer.Fade"/> is how long that rings.</summary>
    [Authored]
    public Pitch Pitch { get; set; } = new(200);

    [Authored]
    public Body Body { get; set; }

    /// <summary>0 for a soft mallet, 1 for a hammer: how loud the high tones are.</summary>
    [Authored]
    public float Hard { get; set; } = 0.5f;

    protected override void Make(Span<float> signal, in Note note)
    {
        var ratios = Ratios[(int)Body];
        var total = 0f;
        for (var i = 0; i < ratios.Length; i++) total += LevelOf(ratios[i]);
        foreach (var ratio in ratios)
        {
            var hertz = Pitch.Hertz * note.Transposed * ratio * (1 + 0.01f * note.Chance.Next());
            if (hertz > 18000) continue;
            var fading = MathF.Exp(-6.9f * MathF.Pow(ratio, Dullness[(int)Body]) / (Fade * AudioOutput.SampleRate));
            // Each sample follows from the two before it.
            var turn = 2 * MathF.Cos(MathF.Tau * hertz / AudioOutput.SampleRate) * fading;
            var (last, sample, damping) = (0f, MathF.Sin(MathF.Tau * hertz / AudioOutput.SampleRate) * LevelOf(ratio) / total, fading * fading);
            for (var i = 0; i < signal.Length; i++)
            {
                signal[i] += sample;
                (last, sample) = (sample, turn * sample - damping * last);
            }
        }
    }

    /// <summary>The tones fade by themselves.</summary>
    protected override float Loudness(float time) => 1;

    private float LevelOf(float ratio) => MathF.Pow(ratio, -2.5f * (1 - Hard));
}
