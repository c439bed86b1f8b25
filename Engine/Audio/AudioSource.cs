using System;

namespace Engine;

/// <summary>
/// Plays one clip at a time. Setting a clip, also the same one, ends what sounds; then the place in it can be chosen
/// before it plays.
/// </summary>
public sealed class AudioSource : Component
{
    /// <summary>What <see cref="GetOutput"/> can look back at.</summary>
    public const int OutputLength = 256;

    private AudioClip? _clip;
    private AudioGroup? _group;
    private Voice? _voice;
    private Voice _lastVoice = new();
    private float _volume = 1;
    private float _pitch = 1;
    private bool _loop;
    private int _from;

    [Authored]
    public AudioClip? Clip
    {
        get => _clip;
        set
        {
            Stop();
            _clip = value;
            if (AudioOutput.Heard) value?.Prepare();
        }
    }

    /// <summary>The bus it is heard through.</summary>
    [Authored]
    public AudioGroup? Group
    {
        get => _group;
        set
        {
            _group = value;
            if (_voice is not null) _voice.Group = value;
        }
    }

    /// <summary>From 0 to 1.</summary>
    [Authored]
    public float Volume
    {
        get => _volume;
        set
        {
            _volume = Math.Clamp(value, 0, 1);
            if (_voice is not null) _voice.Volume = _volume;
        }
    }

    /// <summary>From 0.05 to 3: speed and height together.</summary>
    [Authored]
    public float Pitch
    {
        get => _pitch;
        set
        {
            _pitch = Math.Clamp(value, 0.05f, 3);
            if (_voice is not null) _voice.Pitch = _pitch;
        }
    }

    [Authored]
    public bool Loop
    {
        get => _loop;
        set
        {
            _loop = value;
            if (_voice is not null) _voice.Loop = value;
        }
    }

    /// <summary>Plays whenever the source is switched on.</summary>
    [Authored]
    public bool PlayOnEnable { get; set; }

    /// <summary>0 is heard everywhere alike, 1 fades with the distance from the listener.</summary>
    [Authored]
    public float SpatialBlend { get; set; }

    /// <summary>In metres.</summary>
    [Authored]
    public float MaxDistance { get; set; } = 30;

    /// <summary>The volume over the distance, which counts from 0 to 1 at <see cref="MaxDistance"/>.</summary>
    [Authored]
    public Curve Rolloff { get; set; } = Curve.Linear(0, 1, 1, 0);

    /// <summary>Also while it waits for its time, but not while it is paused.</summary>
    public bool Playing => _voice is { Done: false, Held: false };

    /// <summary>The place in the clip, in samples.</summary>
    public int Position
    {
        get => _voice is { Done: false } voice ? (int)voice.At : _from;
        set
        {
            _from = Math.Clamp(value, 0, Math.Max((_clip?.SampleCount ?? 0) - 1, 0));
            if (_voice is not { Done: false } voice) return;
            AudioOutput.Mixer.Move(voice, _from);
            _from = 0;
        }
    }

    /// <summary>From the start, or from the place that was set since the last stop.</summary>
    [Callable]
    public void Play() => Play(0);

    /// <summary>Starts on the exact sample of <see cref="AudioOutput.Clock"/>, or at once if that has passed.</summary>
    public void PlayAt(double time) => Play(ToSamples(time));

    /// <summary>Ends what plays, or waits to play, on the exact sample.</summary>
    public void EndAt(double time)
    {
        if (_voice is not null) _voice.End = ToSamples(time);
    }

    [Callable]
    public void Stop()
    {
        if (_voice is not null) _voice.Leaving = true;
        _voice = null;
        _from = 0;
    }

    [Callable]
    public void Pause()
    {
        if (_voice is not null) _voice.Held = true;
    }

    [Callable]
    public void Resume()
    {
        if (_voice is not null) _voice.Held = false;
    }

    /// <summary>Fills the buffer with what one channel has played last, at most 256 samples, the newest at the end.</summary>
    public void GetOutput(Span<float> buffer, int channel = 0)
    {
        buffer.Clear();
        if (_voice is { Done: false } voice) voice.LookBack(buffer[^Math.Min(buffer.Length, OutputLength)..], channel);
    }

    protected internal override void Enabling()
    {
        if (PlayOnEnable) Play();
    }

    protected internal override void Disabling() => Stop();

    /// <summary>Hears how far away the source is; false once it has ended.</summary>
    internal bool Place()
    {
        if (_voice is { Done: true }) _voice = null;
        _voice?.Nearness = Nearness();
        return _voice is not null;
    }

    private static long ToSamples(double time) => (long)Math.Round(time * AudioOutput.SampleRate);

    private void Play(long start)
    {
        var from = _from;
        Stop();
        if (_clip is null || !ActiveAndEnabled) return;
        // Reusing the voice keeps footsteps free of garbage. One that is still fading out has to be left to the mixer.
        if (AudioOutput.Mixer.Holds(_lastVoice)) _lastVoice = new Voice();
        _voice = _lastVoice;
        _voice.Reset(_clip);
        (_voice.Start, _voice.At, _voice.Loop, _voice.Group) = (start, from, _loop, _group);
        (_voice.Volume, _voice.Pitch, _voice.Nearness) = (_volume, _pitch, Nearness());
        AudioOutput.Mixer.Add(_voice);
        AudioOutput.Follow(this);
    }

    private float Nearness()
    {
        if (SpatialBlend <= 0) return 1;
        var heard = AudioListener.Ears is { } ears
            ? Rolloff.Evaluate(System.Numerics.Vector3.Distance(ears, Transform.Position) / MathF.Max(MaxDistance, 0.01f))
            : 0;
        return 1 + (heard - 1) * MathF.Min(SpatialBlend, 1);
    }
}
