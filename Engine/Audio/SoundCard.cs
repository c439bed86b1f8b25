using System;
using System.IO;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Threading;
using System.Threading.Tasks;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Hands the mix to the machine, if that has a sound card. Any call to a sound system may take long or never return, so all
/// of them are made in the background, and the game ends without them.
/// </summary>
internal static unsafe class SoundCard
{
    private const int RequestSize = 512;

    /// <summary>For a tidy end. A sound system that takes longer is left behind.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    private static CancellationTokenSource _closing = new();
    private static Task _playing = Task.CompletedTask;

    public static void Open()
    {
        var closing = _closing = new CancellationTokenSource();
        _playing = Task.Factory.StartNew(() => Play(closing.Token), TaskCreationOptions.LongRunning);
    }

    public static void Close()
    {
        _closing.Cancel();
        Task.WaitAny([_playing], Patience);
    }

    private static void Play(CancellationToken closing)
    {
        try
        {
            if (PulseServer.IsHere) PulseServer.Play(block => Fill(block.AsSpan()), closing);
            else if (IsLikely()) PlayByLibrary(closing);
        }
        catch (Exception failure)
        {
            // The game goes on in silence.
            Log.Exception(failure);
        }
    }

    private static void PlayByLibrary(CancellationToken closing)
    {
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady()) return;
        Raylib.SetAudioStreamBufferSizeDefault(RequestSize);
        var stream = Raylib.LoadAudioStream(AudioOutput.SampleRate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
        closing.WaitHandle.WaitOne();
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    /// <summary>The search for a card that isn't there fills the console with complaints of the system's own library.</summary>
    private static bool IsLikely()
    {
        if (!OperatingSystem.IsLinux() || Directory.Exists("/dev/snd") || Environment.GetEnvironmentVariable("PULSE_SERVER") is not null) return true;
        var session = Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "";
        return File.Exists(Path.Combine(session, "pulse/native")) || File.Exists(Path.Combine(session, "pipewire-0"));
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames) => Fill(new Span<float>(buffer, (int)frames * 2));

    /// <summary>Nothing may escape into the thread of the sound library.</summary>
    private static void Fill(Span<float> samples)
    {
        try
        {
            AudioOutput.Feed(samples);
        }
        catch (Exception failure)
        {
            samples.Clear();
            Log.Exception(failure);
        }
    }
}
