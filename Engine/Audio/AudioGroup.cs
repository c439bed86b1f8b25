using System;

namespace Engine;

/// <summary>A bus of the mix: it turns all sounds down that are sent to it, and is itself sent to another one.</summary>
public sealed class AudioGroup : Asset
{
    private volatile float _gain = 1;
    private float _decibels;

    /// <summary>The group into which this one is mixed, or null for the output.</summary>
    [Authored]
    public AudioGroup? Into { get; set; }

    /// <summary>By this name the mixer changes the group's volume.</summary>
    [Authored]
    public string Parameter { get; set; } = "";

    /// <summary>From -80, which is silent, upwards. 0 leaves the sound as it is.</summary>
    [Authored]
    public float Decibels
    {
        get => _decibels;
        set
        {
            _decibels = value;
            _gain = value <= AudioMixer.Silence ? 0 : MathF.Pow(10, value / 20);
        }
    }

    /// <summary>What is left of a sound at the output.</summary>
    internal float Gain
    {
        get
        {
            var gain = _gain;
            for (var next = Into; next is not null; next = next.Into) gain *= next._gain;
            return gain;
        }
    }

    protected internal override void Built()
    {
        if (BuildsOnItself<AudioGroup>(group => group.Into)) Into = null;
    }
}
