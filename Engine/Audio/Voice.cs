using System;

namespace Engine;

/// <summary>One playing of a clip. Its volume glides over each block, so that no change clicks.</summary>
internal sealed class Voice
{
    private const float Scale = 1 / 32768f;

    private AudioClip _clip = null!;
    private short[]? _samples;
    private float _gain;
    private bool _started;

    /// <summary>On the clock of the output, in samples.</summary>
    public long Start;

    public long End = long.MaxValue;

    /// <summary>The place in the clip.</summary>
    public double At;

    public float Volume = 1;
    public float Pitch = 1;
    public float Nearness = 1;
    public bool Loop;
    public AudioGroup? Group;

    /// <summary>Fades out and keeps its place.</summary>
    public volatile bool Held;

    /// <summary>Fades out and ends.</summary>
    public volatile bool Leaving;

    public volatile bool Done;

    /// <summary>Makes the voice ready for another playing. The mixer must have let go of it.</summary>
    public void Reset(AudioClip clip)
    {
        (_clip, _samples, _gain, _started) = (clip, null, 0, false);
        (End, Held, Leaving, Done) = (long.MaxValue, false, false, false);
    }

    /// <summary>Adds the next block. An empty one only lets the time pass.</summary>
    public void Mix(Span<float> block, long now, int frames, float volume)
    {
        var missing = !block.IsEmpty && _samples is null && _clip.Ready is null;
        if (missing) _clip.Prepare();
        // What should sound at once rather comes a moment late than without its beginning.
        if (missing && !_started && Start == 0 && !Leaving) return;
        var first = (int)Math.Clamp(Start - now, 0, frames);
        var last = (int)Math.Clamp(End - now, 0, frames);
        var quiet = Held || Leaving;
        var target = quiet || missing ? 0 : Volume * Nearness * (Group?.Gain ?? 1) * volume;
        if (!_started && !quiet && first < last)
        {
            _started = true;
            _gain = target;
        }
        if (_started && !(Held && _gain == 0) && first < last) Sound(block, first, last, frames, target);
        _gain = target;
        if (Leaving || End <= now + frames) Done = true;
    }

    /// <summary>What has sounded just before the present place.</summary>
    public void LookBack(Span<float> into, int channel)
    {
        var (samples, count, channels) = (_samples, _clip.SampleCount, _clip.Channels);
        if (samples is null || !_started) return;
        var at = At;
        for (var i = into.Length - 1; i >= 0; i--)
        {
            at -= Pitch;
            if (at < 0 && !Loop) return;
            var place = (int)(at < 0 ? at + count : at);
            if ((uint)place < (uint)count) into[i] = samples[place * channels + Math.Min(channel, channels - 1)] * Scale * _gain;
        }
    }

    private void Sound(Span<float> block, int first, int last, int frames, float target)
    {
        _samples ??= _clip.Ready;
        var step = (target - _gain) / frames;
        var heard = _samples is not null && !block.IsEmpty && (_gain != 0 || target != 0);
        var count = _clip.SampleCount;
        while (first < last && !Done)
        {
            // Up to the end of the clip, then once more from its start.
            var length = (int)Math.Min(last - first, Math.Max(Math.Ceiling((count - At) / Pitch), 0));
            if (heard) Add(block.Slice(first * 2, length * 2), _gain + step * first, step);
            first += length;
            At += (double)length * Pitch;
            if (At < count) continue;
            if (Loop && count > 0) At %= count;
            else Done = true;
        }
    }

    private void Add(Span<float> block, float gain, float step)
    {
        var (samples, channels, other) = (_samples!, _clip.Channels, _clip.Channels - 1);
        gain *= Scale;
        step *= Scale;
        if (Pitch == 1 && At == Math.Floor(At))
        {
            var place = (int)At * channels;
            for (var i = 0; i < block.Length; i += 2, place += channels, gain += step)
            {
                block[i] += samples[place] * gain;
                block[i + 1] += samples[place + other] * gain;
            }
            return;
        }
        var (at, count) = (At, _clip.SampleCount);
        for (var i = 0; i < block.Length; i += 2, at += Pitch, gain += step)
        {
            var here = Math.Min((int)at, count - 1);
            var next = here + 1 < count ? here + 1 : Loop ? 0 : here;
            var between = (float)(at - here);
            block[i] += Blend(here * channels, next * channels) * gain;
            block[i + 1] += Blend(here * channels + other, next * channels + other) * gain;

            float Blend(int a, int b) => samples[a] + (samples[b] - samples[a]) * between;
        }
    }
}
