using System;
using System.IO;
using System.Runtime.InteropServices;
using System.Threading;

namespace Engine;

/// <summary>
/// Plays through the sound server of a Linux desktop: PulseAudio, or PipeWire in its place. The sound library knows it too,
/// but waits for a server that has died or hangs for ever, and never finds the next one.
/// </summary>
internal static unsafe partial class PulseServer
{
    private const string Library = "libpulse-simple.so.0";
    private const int Playback = 1;
    private const int Float32 = 5;
    private const int BlockSize = 512;

    /// <summary>What is on its way to the ear. Fewer blocks answer sooner, more are safer on a busy machine.</summary>
    private const int BlocksAhead = 3;

    private static readonly TimeSpan RetryInterval = TimeSpan.FromSeconds(1);

    public static bool IsHere
    {
        get
        {
            if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad(Library, out _)) return false;
            return Environment.GetEnvironmentVariable("PULSE_SERVER") is { Length: > 0 }
                || File.Exists(Path.Combine(Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "", "pulse/native"));
        }
    }

    /// <summary>
    /// Plays what the callback fills in until it is cancelled. The calling thread blocks as long as the server does, so nobody may wait
    /// for it.
    /// </summary>
    public static void Play(Action<float[]> fill, CancellationToken canceller)
    {
        var block = new float[BlockSize * 2];
        while (!canceller.IsCancellationRequested)
        {
            var stream = Connect();
            while (stream != 0 && !canceller.IsCancellationRequested)
            {
                fill(block);
                fixed (float* samples = block)
                    if (Write(stream, samples, (nuint)(block.Length * sizeof(float)), out _) < 0) break;
            }
            if (stream != 0) Free(stream);
            canceller.WaitHandle.WaitOne(RetryInterval);
        }
    }

    /// <summary>Returns 0 if there is no server at the moment.</summary>
    private static nint Connect()
    {
        var format = new SampleFormat { Kind = Float32, Rate = AudioOutput.SampleRate, Channels = 2 };
        var buffer = new BufferSizes
        {
            Most = uint.MaxValue,
            Wanted = BlocksAhead * BlockSize * 2 * sizeof(float),
            Start = uint.MaxValue,
            Request = uint.MaxValue,
            Fragment = uint.MaxValue,
        };
        return New(null, App.Name, Playback, null, "Game", format, 0, buffer, out _);
    }

    [LibraryImport(Library, EntryPoint = "pa_simple_new", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint New(string? server, string program, int direction, string? device, string stream,
        in SampleFormat format, nint channels, in BufferSizes buffer, out int error);

    [LibraryImport(Library, EntryPoint = "pa_simple_write")]
    private static partial int Write(nint stream, float* samples, nuint bytes, out int error);

    [LibraryImport(Library, EntryPoint = "pa_simple_free")]
    private static partial void Free(nint stream);

    private struct SampleFormat
    {
        public int Kind;
        public uint Rate;
        public byte Channels;
    }

    /// <summary>In bytes; the largest number leaves it to the server.</summary>
    private struct BufferSizes
    {
        public uint Most;
        public uint Wanted;
        public uint Start;
        public uint Request;
        public uint Fragment;
    }
}
