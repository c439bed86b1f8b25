using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using Engine;

namespace Workbench;

/// <summary>Takes the place of the sound card from now on, and keeps everything that the game plays.</summary>
public sealed class Recording
{
    private readonly List<float> _samples = [];
    private double _owed;

    public Recording() => FrameLoop.Add(FramePhase.Window, Take);

    /// <summary>Left and right in turns, from -1 to 1.</summary>
    public ReadOnlySpan<float> Samples => CollectionsMarshal.AsSpan(_samples);

    public double Length => _samples.Count / 2.0 / AudioOutput.SampleRate;

    /// <summary>Writes samples of 16 bits as a WAV file.</summary>
    public static void Write(string file, ReadOnlySpan<short> samples, int channels)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        var (frame, size) = (channels * sizeof(short), samples.Length * sizeof(short));
        using var writer = new BinaryWriter(File.Create(file));
        writer.Write("RIFF"u8);
        writer.Write(36 + size);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)channels);
        writer.Write(AudioOutput.SampleRate);
        writer.Write(AudioOutput.SampleRate * frame);
        writer.Write((short)frame);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(size);
        writer.Write(MemoryMarshal.AsBytes(samples));
    }

    public void Save(string file) => Write(file, [.. _samples.Select(sample => (short)(sample * short.MaxValue))], channels: 2);

    /// <summary>The level of the loudest twentieth of a second between two times of the recording, in decibels.</summary>
    public double Loudest(double from, double to)
    {
        const int Window = AudioOutput.SampleRate / 20 * 2;
        var part = _samples[((int)(from * AudioOutput.SampleRate) * 2)..((int)(to * AudioOutput.SampleRate) * 2)];
        return 10 * Math.Log10(part.Chunk(Window).Max(window => window.Sum(sample => sample * sample)) / Window);
    }

    private void Take()
    {
        // Simulated frames outrun the rendering in the background, so the recording waits for every clip that plays.
        foreach (var source in Scenes.All.SelectMany(scene => scene.Roots).SelectMany(root => root.GetAllInChildren<AudioSource>()))
            if (source.Playing) _ = source.Clip!.Samples;
        _owed += (double)Time.RealDelta * AudioOutput.SampleRate;
        var block = new float[(int)_owed * 2];
        _owed %= 1;
        AudioOutput.Render(block);
        _samples.AddRange(block);
    }
}
