using System;
using System.Collections.Generic;
using System.Threading;

namespace Engine;

/// <summary>
/// Adds up all voices, block by block. It runs on the thread of the sound card; the game thread only adds voices and
/// turns their knobs.
/// </summary>
internal sealed class Mixer(int blockSize)
{
    /// <summary>Louder than this the sum is bent instead of cut.</summary>
    private const float Knee = 0.8f;

    private readonly Lock _lock = new();
    private readonly List<Voice> _voices = [];
    private float[] _block = new float[blockSize * 2];
    private int _read = blockSize * 2;
    private long _now;

    public volatile float Volume = 1;

    public volatile bool Paused;

    /// <summary>Samples since the start.</summary>
    public long Now => Volatile.Read(ref _now);

    public void Add(Voice voice)
    {
        lock (_lock) _voices.Add(voice);
    }

    public bool Holds(Voice voice)
    {
        lock (_lock) return _voices.Contains(voice);
    }

    public void Move(Voice voice, int to)
    {
        lock (_lock) voice.At = to;
    }

    /// <summary>Ends all voices at once.</summary>
    public void Clear(int blockSize)
    {
        lock (_lock)
        {
            foreach (var voice in _voices) voice.Done = true;
            _voices.Clear();
            _block = new float[blockSize * 2];
            _read = _block.Length;
        }
    }

    public void Read(Span<float> into)
    {
        lock (_lock)
        {
            while (into.Length > 0)
            {
                if (_read == _block.Length)
                {
                    if (Paused)
                    {
                        into.Clear();
                        return;
                    }
                    Mix();
                }
                var count = Math.Min(into.Length, _block.Length - _read);
                _block.AsSpan(_read, count).CopyTo(into);
                into = into[count..];
                _read += count;
            }
        }
    }

    /// <summary>Advances all sounds by one block without rendering it.</summary>
    public void Skip()
    {
        lock (_lock)
        {
            if (!Paused) Advance([]);
        }
    }

    private void Mix()
    {
        _read = 0;
        Array.Clear(_block);
        Advance(_block);
        foreach (ref var sample in _block.AsSpan())
        {
            var size = MathF.Abs(sample);
            if (size > Knee) sample = MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh((size - Knee) / (1 - Knee)), sample);
        }
    }

    private void Advance(Span<float> block)
    {
        for (var i = _voices.Count - 1; i >= 0; i--)
        {
            _voices[i].Mix(block, _now, _block.Length / 2, Volume);
            if (_voices[i].Done) _voices.RemoveAt(i);
        }
        Volatile.Write(ref _now, _now + _block.Length / 2);
    }
}
