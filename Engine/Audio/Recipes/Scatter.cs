using System;
using System.Collections.Generic;

namespace Engine.Recipes;

/// <summary>Many small sounds in a heap, each a little different: gravel, coins, splinters.</summary>
internal sealed class Scatter : Layer
{
    [Authored]
    public int Count { get; set; } = 8;

    /// <summary>The seconds over which they are scattered. More of them come early.</summary>
    [Authored]
    public float Over { get; set; } = 0.2f;

    /// <summary>Spreads them over the whole time at an equal level, like birds or drips.</summary>
    [Authored]
    public bool Even { get; set; }

    /// <summary>How far they differ in pitch, in half tones.</summary>
    [Authored]
    public float Wander { get; set; } = 4;

    [Authored(Inner = true)]
    public List<Layer> Layers { get; set; } = [];

    public override void Play(Tape tape, int at, float level, in Note note)
    {
        for (var i = 0; i < Count; i++)
        {
            var late = (note.Chance.Next() + 1) / 2;
            var other = note with { Transposed = note.Transposed * MathF.Pow(2, Wander * note.Chance.Next() / 12) };
            var softer = 0.6f + 0.4f * note.Chance.Next();
            var (when, fading) = Even ? ((i + late) / Count, 1) : (late * late, 1 - 0.6f * late);
            foreach (var layer in Layers) layer.Play(tape, at + Samples(At + Over * when), level * Level * softer * fading, other);
        }
    }

    protected override void Make(Span<float> signal, in Note note) { }
}
