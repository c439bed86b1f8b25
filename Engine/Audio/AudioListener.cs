using System;
using System.Numerics;

namespace Engine;

/// <summary>The ears of the player: sounds of the world fade with their distance from here.</summary>
public sealed class AudioListener : Component
{
    private static AudioListener? _current;

    /// <summary>Of everything, from 0 to 1.</summary>
    public static float Volume
    {
        get => AudioOutput.Mixer.Volume;
        set => AudioOutput.Mixer.Volume = Math.Clamp(value, 0, 1);
    }

    /// <summary>Holds all sounds and the clock of <see cref="AudioOutput"/>.</summary>
    public static bool Paused
    {
        get => AudioOutput.Mixer.Paused;
        set => AudioOutput.Mixer.Paused = value;
    }

    /// <summary>The listener's position. While it is null, only sounds without a position are heard.</summary>
    internal static Vector3? Ears => _current is { } current ? current.Transform.Position : null;

    protected internal override void Enabling()
    {
        if (_current is not null) Log.Warning($"there are two listeners, and the one on {_current.Name} hears no more", this);
        _current = this;
    }

    protected internal override void Disabling()
    {
        if (_current == this) _current = null;
    }

    internal static void Begin() => _current = null;
}
