using System;
using System.Threading.Tasks;

namespace Engine;

/// <summary>
/// Sound at 44,100 samples a second, with one channel or two. What has to be made first is made in the background: a
/// source that plays the clip meanwhile waits for it, or keeps the time in silence if that was given.
/// </summary>
public class AudioClip : Asset
{
    private static Task _preloading = Task.CompletedTask;

    private readonly object _making = new();
    private volatile short[]? _samples;
    private Task<short[]>? _task;

    /// <param name="samples">With two channels, left and right in turns.</param>
    public AudioClip(short[] samples, int channels = 1)
    {
        _samples = samples;
        Channels = channels;
        SampleCount = samples.Length / channels;
    }

    private protected AudioClip() { }

    public int Channels { get; private protected set; } = 1;

    /// <summary>Of each channel.</summary>
    public int SampleCount { get; private protected set; }

    /// <summary>In seconds.</summary>
    public float Length => (float)((double)SampleCount / AudioOutput.SampleRate);

    /// <summary>All samples; waits until they are made.</summary>
    public short[] Samples => _samples ?? Prepare().GetAwaiter().GetResult();

    /// <summary>The samples if they are there.</summary>
    internal short[]? Ready => _samples;

    /// <summary>Renders the clip ahead of its first use. Clips take turns in the background, and nothing is rendered while nobody can hear it.</summary>
    public void Preload()
    {
        if (AudioOutput.Heard && _samples is null) _preloading = _preloading.ContinueWith(_ => Prepare(), TaskScheduler.Default).Unwrap();
    }

    internal Task<short[]> Prepare()
    {
        lock (_making) return _task ??= _samples is { } there ? Task.FromResult(there) : Task.Run(Make);
    }

    protected internal override void Unload()
    {
        if (GetType() == typeof(AudioClip)) return;
        lock (_making) (_samples, _task) = (null, null);
    }

    private protected virtual short[] Render() => [];

    private short[] Make()
    {
        try
        {
            return _samples = Render();
        }
        catch (Exception failure)
        {
            Log.Exception(failure, this);
            return _samples = new short[SampleCount * Channels];
        }
    }
}
