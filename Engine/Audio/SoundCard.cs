using System;
using System.IO;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Threading.Tasks;
using Raylib_cs;

namespace Engine;

/// <summary>Hands the mix to the machine, if that has a sound card.</summary>
internal static unsafe class SoundCard
{
    private const int RequestSize = 512;

    private static Task _opening = Task.CompletedTask;
    private static AudioStream _stream;
    private static bool _open;

    /// <summary>In the background, because some sound systems take their time to answer.</summary>
    public static void Open() => _opening = Task.Run(static () =>
    {
        if (!IsLikely()) return;
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady()) return;
        Raylib.SetAudioStreamBufferSizeDefault(RequestSize);
        _stream = Raylib.LoadAudioStream(AudioOutput.SampleRate, 32, 2);
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
        _open = true;
    });

    public static void Close()
    {
        _opening.Wait();
        if (!_open) return;
        _open = false;
        Raylib.UnloadAudioStream(_stream);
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
    private static void Fill(void* buffer, uint frames)
    {
        var samples = new Span<float>(buffer, (int)frames * 2);
        try
        {
            AudioOutput.Feed(samples);
        }
        catch (Exception failure)
        {
            // Nothing may escape into the library's thread.
            samples.Clear();
            Log.Exception(failure);
        }
    }
}
