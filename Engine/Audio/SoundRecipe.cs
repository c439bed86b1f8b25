using System;
using System.Collections.Generic;
using Engine.Recipes;

namespace Engine;

/// <summary>A sound written as layers: waves, bells, knocks, noise. Music plays it as an instrument.</summary>
public sealed class SoundRecipe : AudioClip
{
    /// <summary>The seconds over which the end of a loop blends into its start.</summary>
    private const float LoopOverlap = 1;

    /// <summary>How long it is, echo included.</summary>
    [Authored]
    private float length;

    /// <summary>Of the loudest moment, in decibels below the most that there is.</summary>
    [Authored]
    internal float Loudness { get; set; } = -18;

    /// <summary>How loud the echo of a room is, from 0 to 1.</summary>
    [Authored]
    internal float Room { get; set; }

    /// <summary>Until the echo has died away.</summary>
    [Authored]
    internal float Echo { get; set; } = 0.6f;

    /// <summary>Peaks are rounded off to stay below so many decibels, which leaves room for other sounds beside a sharp one.</summary>
    [Authored]
    internal float? Ceiling { get; set; }

    /// <summary>Whether the sound is made to be looped, so that it ends as it starts instead of fading out.</summary>
    [Authored]
    internal bool Loop { get; set; }

    /// <summary>The note that the layers are written for.</summary>
    [Authored]
    internal Pitch Note { get; set; } = new(261.63f);

    /// <summary>Another sound that this one varies: it has the same layers and other chances.</summary>
    [Authored]
    internal SoundRecipe? Like { get; set; }

    /// <summary>How many half tones above that one it is.</summary>
    [Authored]
    internal float Higher { get; set; }

    [Authored(Inner = true)]
    internal List<Layer> Layers { get; set; } = [];

    protected internal override void Built()
    {
        if (BuildsOnItself<SoundRecipe>(sound => sound.Like)) Like = null;
        if (Like is { } like)
        {
            (length, Loudness, Room, Echo, Note) = (like.length, like.Loudness, like.Room, like.Echo, like.Note);
            (Loop, Ceiling) = (like.Loop, like.Ceiling);
            Layers.InsertRange(0, like.Layers);
        }
        if (length is <= 0 or > 30) Mistake("is from 0 to 30 seconds long");
        if (Layers.Count == 0) Mistake("has no layers, so it is silent");
        Channels = 2;
        SampleCount = (int)(Math.Clamp(length, 0, 30) * AudioOutput.SampleRate);
    }

    /// <summary>The dry sound as an instrument plays it.</summary>
    internal void Play(Tape tape, float transposed, float held)
    {
        var note = new Note(transposed, held, new Chance(SeedOf(AssetId)));
        foreach (var layer in Layers) layer.Play(tape, 0, 1, note);
    }

    private static uint SeedOf(string text)
    {
        var seed = 17u;
        foreach (var letter in text) seed = seed * 31 + letter;
        return seed;
    }

    private protected override short[] Render()
    {
        var overlap = Loop ? LoopOverlap : 0;
        using var tape = new Tape(SampleCount + (int)(overlap * AudioOutput.SampleRate));
        Play(tape, MathF.Pow(2, Higher / 12), length + overlap);
        if (Room > 0)
        {
            using var echo = new Tape(tape.Length);
            echo.Add(0, tape, Room);
            new Room(Echo).Fill(echo);
            tape.Add(0, echo, 1);
        }
        if (Loop)
        {
            using var loop = tape.Looped(SampleCount);
            return loop.Print(Loudness, Ceiling);
        }
        tape.FadeOut();
        return tape.Print(Loudness, Ceiling);
    }
}
