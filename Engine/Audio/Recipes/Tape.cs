using System;
using System.Runtime.InteropServices;

namespace Engine.Recipes;

/// <summary>
/// Two channels that sounds are added to. Through the end of a round tape one comes back to its start. A piece of music needs
/// hundreds of megabytes while it is made; they lie outside of .NET's memory, which would keep them.
/// </summary>
internal sealed unsafe class Tape(int length, bool round = false) : IDisposable
{
    private float* _samples = (float*)NativeMemory.AllocZeroed((nuint)length * 2, sizeof(float));

    public Span<float> Left => new(_samples, length);

    public Span<float> Right => new(_samples + length, length);

    public int Length => length;

    /// <summary>The last sample that anything was written to, and one.</summary>
    public int Used { get; set; }

    /// <param name="pan">From -1 on the left to 1 on the right.</param>
    public void Add(int at, ReadOnlySpan<float> left, ReadOnlySpan<float> right, float level, float pan = 0)
    {
        var (toLeft, toRight) = (level * MathF.Min(1 - pan, 1), level * MathF.Min(1 + pan, 1));
        if (round) at %= length;
        for (var done = 0; done < left.Length && at < length;)
        {
            var count = Math.Min(left.Length - done, length - at);
            Add(left.Slice(done, count), Left[at..], toLeft);
            Add(right.Slice(done, count), Right[at..], toRight);
            Used = Math.Max(Used, at + count);
            done += count;
            at = 0;
            if (!round) return;
        }
    }

    public void Add(int at, Tape other, float level, float pan = 0) => Add(at, other.Left[..other.Used], other.Right[..other.Used], level, pan);

    /// <summary>Makes the end silent.</summary>
    public void FadeOut()
    {
        var fade = Math.Min(length, AudioOutput.SampleRate / 50);
        for (var i = 0; i < fade; i++)
        {
            Left[^(i + 1)] *= (float)i / fade;
            Right[^(i + 1)] *= (float)i / fade;
        }
    }

    /// <summary>Makes a shorter tape that loops without a seam: what lies beyond its end fades out over its start, at equal power.</summary>
    public Tape Looped(int loopLength)
    {
        var loop = new Tape(loopLength);
        loop.Add(0, this, 1);
        var overlap = Math.Min(length - loopLength, loopLength);
        for (var i = 0; i < overlap; i++)
        {
            var (coming, going) = MathF.SinCos(MathF.PI / 2 * i / overlap);
            loop.Left[i] = Left[i] * coming + Left[loopLength + i] * going;
            loop.Right[i] = Right[i] * coming + Right[loopLength + i] * going;
        }
        return loop;
    }

    /// <summary>As samples for a clip, with the loudest moment at the given level; short peaks may hold it below that.</summary>
    public short[] Print(float decibels, float? ceiling = null)
    {
        var gain = Gain(decibels);
        var top = MathF.Pow(10, (ceiling ?? 0) / 20) * short.MaxValue;
        var samples = new short[length * 2];
        for (var i = 0; i < length; i++)
        {
            samples[i * 2] = Limit(Left[i] * gain);
            samples[i * 2 + 1] = Limit(Right[i] * gain);
        }
        return samples;

        short Limit(float sample) => (short)MathF.Round(ceiling is null ? sample : top * MathF.Tanh(sample / top));
    }

    public void Dispose()
    {
        NativeMemory.Free(_samples);
        _samples = null;
    }

    private float Gain(float decibels)
    {
        const int Window = AudioOutput.SampleRate / 20;
        var (loudest, power, peak) = (0f, 0f, 1e-6f);
        for (var i = 0; i < length; i++)
        {
            power += Left[i] * Left[i] + Right[i] * Right[i];
            peak = MathF.Max(peak, MathF.Max(MathF.Abs(Left[i]), MathF.Abs(Right[i])));
            if ((i + 1) % Window != 0 && i != length - 1) continue;
            loudest = MathF.Max(loudest, power);
            power = 0;
        }
        var level = MathF.Sqrt(loudest / Window / 2) + 1e-6f;
        return MathF.Min(MathF.Pow(10, decibels / 20) / level, 0.9f / peak) * short.MaxValue;
    }

    private static void Add(ReadOnlySpan<float> from, Span<float> to, float level)
    {
        for (var i = 0; i < from.Length; i++) to[i] += from[i] * level;
    }
}
