using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Threading;

namespace Engine;

/// <summary>How sound leaves the program.</summary>
/// <param name="BlockSize">Samples that are mixed at a time. Fewer answer sooner, more are safer on a slow machine.</param>
public readonly record struct AudioConfiguration(int BlockSize);

/// <summary>
/// The one stream of all sound and its clock. Without a sound card everything runs on in silence.
/// </summary>
public static class AudioOutput
{
    public const int SampleRate = 44100;

    /// <summary>The seconds without a request after which a sound card counts as gone.</summary>
    private const double Patience = 0.5;

    private static readonly AudioConfiguration Usual = new(512);
    private static readonly List<AudioSource> Playing = [];
    private static AudioConfiguration _configuration = Usual;
    private static long _asked;
    private static double _owed;
    private static bool _recorded;

    /// <summary>Raised when the output changes, with true if it is another device.</summary>
    public static event Action<bool>? OnConfigurationChanged;

    /// <summary>Seconds of sound since the start: what <see cref="AudioSource.PlayAt"/> and <see cref="AudioSource.EndAt"/> count by.</summary>
    public static double Clock => (double)Mixer.Now / SampleRate;

    /// <summary>Setting it stops every sound and raises the event, even if nothing has changed.</summary>
    public static AudioConfiguration Configuration
    {
        get => _configuration;
        set
        {
            if (value.BlockSize is < 64 or > 8192) throw new ArgumentOutOfRangeException(nameof(value), value, "a block has from 64 to 8192 samples");
            _configuration = value;
            Mixer.Clear(value.BlockSize);
            Guard.Raise(OnConfigurationChanged, false);
        }
    }

    /// <summary>Fills the buffer with the next samples, left and right in turns. From the first call on, only these calls move the clock.</summary>
    public static void Render(Span<float> buffer)
    {
        _recorded = true;
        Mixer.Read(buffer);
    }

    /// <summary>Whether a sound card has asked for sound or a recording has begun. Otherwise no clip needs its samples.</summary>
    internal static bool Heard => _recorded || Volatile.Read(ref _asked) != 0;

    /// <summary>The sound card calls this on its own thread.</summary>
    internal static void Feed(Span<float> buffer)
    {
        Volatile.Write(ref _asked, Stopwatch.GetTimestamp());
        Mixer.Read(buffer);
    }

    internal static Mixer Mixer { get; private set; } = new(Usual.BlockSize);

    internal static void Begin()
    {
        _configuration = Usual;
        (_owed, _asked, _recorded) = (0, 0, false);
        Mixer = new Mixer(Usual.BlockSize);
        OnConfigurationChanged = null;
        Playing.Clear();
        AudioListener.Begin();
        FrameLoop.Add(FramePhase.Window, KeepTime);
        FrameLoop.Add(FramePhase.Constraints, Place);
    }

    internal static void Follow(AudioSource source)
    {
        if (!Playing.Contains(source)) Playing.Add(source);
    }

    /// <summary>While no card asks for sound, the frames drive the clock.</summary>
    private static void KeepTime()
    {
        var asked = Volatile.Read(ref _asked);
        if (_recorded || (asked != 0 && Stopwatch.GetElapsedTime(asked).TotalSeconds < Patience)) return;
        _owed += (double)Time.RealDelta * SampleRate;
        while (_owed >= _configuration.BlockSize)
        {
            _owed -= _configuration.BlockSize;
            Mixer.Skip();
        }
    }

    /// <summary>Sources and ears stand where they will be seen in this frame.</summary>
    private static void Place()
    {
        for (var i = Playing.Count - 1; i >= 0; i--)
            if (!Playing[i].Place()) Playing.RemoveAt(i);
    }
}
