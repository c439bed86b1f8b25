using System;

namespace Engine.Recipes;

/// <summary>Air, friction and gravel: noise around a frequency that may move.</summary>
internal sealed class Noise : Layer
{
    /// <summary>The middle of the noise in hertz over the time: "0 400, 0.1 3000".</summary>
    [Authored]
    public Curve Band { get; set; } = new(new CurveKey(0, 1000));

    /// <summary>0 whistles, 1 is about two octaves wide, more is all of it.</summary>
    [Authored]
    public float Width { get; set; } = 1;

    protected override void Make(Span<float> signal, in Note note)
    {
        var (first, second) = (new Filter(), new Filter());
        var sharp = 0.7f / MathF.Max(Width, 0.01f);
        for (var i = 0; i < signal.Length; i++)
        {
            if (i % Stride == 0)
            {
                var hertz = Band.Evaluate((float)i / AudioOutput.SampleRate);
                first.Tune(hertz, sharp);
                second.Tune(hertz, sharp);
            }
            signal[i] = second.Band(first.Band(note.Chance.Next())) * 2;
        }
    }
}
