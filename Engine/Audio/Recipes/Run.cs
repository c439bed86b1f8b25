using System;
using System.Collections.Generic;

namespace Engine.Recipes;

/// <summary>Plays its layers several times in a row, each time at another pitch: jingles, ratchets, bird calls.</summary>
internal sealed class Run : Layer
{
    /// <summary>The half tones above the written pitch, one for each time: "0, 4, 7, 12".</summary>
    [Authored(Required = true)]
    public List<float> Steps { get; set; } = [];

    /// <summary>The seconds from one to the next; with 0 they make a chord.</summary>
    [Authored]
    public float Every { get; set; } = 0.08f;

    [Authored(Inner = true)]
    public List<Layer> Layers { get; set; } = [];

    public override void Play(Tape tape, int at, float level, in Note note)
    {
        for (var i = 0; i < Steps.Count; i++)
        {
            var step = note with { Transposed = note.Transposed * MathF.Pow(2, Steps[i] / 12) };
            foreach (var layer in Layers) layer.Play(tape, at + Samples(At + Every * i), level * Level, step);
        }
    }

    protected override void Make(Span<float> signal, in Note note) { }
}
