using System;
using System.Buffers;

namespace Engine.Recipes;

/// <summary>How a recipe is played: higher or lower than written, and how long the key is held.</summary>
internal readonly record struct Note(float Transposed, float Held, Chance Chance);

/// <summary>One part of a sound, with its own course of loudness. Times are seconds.</summary>
internal abstract class Layer
{
    /// <summary>How many samples share one value of a curve.</summary>
    protected const int Stride = 16;

    /// <summary>What falls by 60 decibels is gone.</summary>
    private const float Gone = 6.9f;

    /// <summary>When it begins.</summary>
    [Authored]
    public float At { get; set; }

    [Authored]
    public float Level { get; set; } = 1;

    /// <summary>From -1 on the left to 1 on the right.</summary>
    [Authored]
    public float Pan { get; set; }

    /// <summary>Until it is fully there.</summary>
    [Authored]
    public float Attack { get; set; } = 0.002f;

    /// <summary>How long it stays so.</summary>
    [Authored]
    public float Hold { get; set; }

    /// <summary>Until it has died away.</summary>
    [Authored]
    public float Fade { get; set; } = 0.3f;

    /// <summary>The part that stays while the key is held.</summary>
    [Authored]
    public float Sustain { get; set; }

    /// <summary>Until it has died away after the key was let go. Without it the sound doesn't care for the key.</summary>
    [Authored]
    public float Release { get; set; }

    /// <summary>A factor on the level over the time, for waves and passing cars: "0 0.2, 3 1, 6 0.2".</summary>
    [Authored]
    public Curve? Swell { get; set; }

    /// <summary>The highest frequency that gets through, over the time: "0 6000, 0.2 400".</summary>
    [Authored]
    public Curve? Cut { get; set; }

    /// <summary>The lowest frequency that gets through.</summary>
    [Authored]
    public float Floor { get; set; }

    /// <summary>From 0 up: makes it fuller, then rough.</summary>
    [Authored]
    public float Drive { get; set; }

    public virtual void Play(Tape tape, int at, float level, in Note note)
    {
        at += Samples(At);
        var length = Math.Min(Samples(Duration(note)), tape.Length - at);
        if (length <= 0) return;
        var rented = ArrayPool<float>.Shared.Rent(length);
        var signal = rented.AsSpan(0, length);
        signal.Clear();
        Make(signal, note);
        Shape(signal, note);
        tape.Add(at, signal, signal, level * Level, Pan);
        ArrayPool<float>.Shared.Return(rented);
    }

    protected static int Samples(float seconds) => (int)(seconds * AudioOutput.SampleRate);

    /// <summary>The raw sound at full level.</summary>
    protected abstract void Make(Span<float> signal, in Note note);

    /// <summary>The loudness at a time after the attack, before the key is let go.</summary>
    protected virtual float Loudness(float time) =>
        time < Hold ? 1 : Sustain + (1 - Sustain) * MathF.Exp(-Gone * (time - Hold) / MathF.Max(Fade, 0.001f));

    private float Duration(in Note note)
    {
        var end = Attack + Hold + Fade;
        if (Sustain > 0) end = MathF.Max(end, note.Held + Release);
        return Release > 0 ? MathF.Min(end, note.Held + Release) : end;
    }

    private void Shape(Span<float> signal, in Note note)
    {
        var (low, high) = (new Filter(), new Filter());
        if (Floor > 0) high.Tune(Floor);
        var (loudness, step) = (0f, 0f);
        for (var i = 0; i < signal.Length; i++)
        {
            if (i % Stride == 0)
            {
                var time = (float)i / AudioOutput.SampleRate;
                if (Cut is not null) low.Tune(Cut.Evaluate(time));
                var next = LoudnessAt(time + (float)Stride / AudioOutput.SampleRate, note);
                if (i == 0) loudness = Attack > 0 ? 0 : 1;
                step = (next - loudness) / Stride;
            }
            var sample = signal[i];
            if (Drive > 0) sample = MathF.Tanh(sample * (1 + Drive)) / MathF.Tanh(1 + Drive);
            if (Cut is not null) sample = low.Low(sample);
            if (Floor > 0) sample = high.High(sample);
            signal[i] = sample * loudness;
            loudness += step;
        }
        // The rest after 60 decibels still clicks when it is cut off.
        var end = Math.Min(signal.Length, 256);
        for (var i = 0; i < end; i++) signal[^(i + 1)] *= (float)i / end;
    }

    private float LoudnessAt(float time, in Note note)
    {
        var loudness = time < Attack ? MathF.Sin(time / Attack * MathF.PI / 2) : Loudness(time - Attack);
        if (Release > 0 && time > note.Held) loudness *= MathF.Exp(-Gone * (time - note.Held) / Release);
        return loudness * (Swell?.Evaluate(time) ?? 1);
    }
}
