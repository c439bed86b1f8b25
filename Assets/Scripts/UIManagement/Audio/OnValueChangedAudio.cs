using System;
using System.Numerics;
using Engine;
using Tarnwick.Audio;

namespace Tarnwick.UIManagement.Audio;

/// <summary>Ticks whenever a value has moved far enough. Beside a slider it listens by itself.</summary>
public class OnValueChangedAudio : UIAudio
{
    [Authored(Required = true)] private AudioEvent onValueChanged = new();
    [Authored] private float threshold = 0.06f;

    protected float LastValue { get; set; }

    [Callable]
    public void Tick(float value)
    {
        // The tolerance keeps rounding from swallowing a step of exactly the threshold.
        if (MathF.Abs(value - LastValue) < threshold - 1e-6f) return;
        LastValue = value;
        Playback?.PlayAudioEvent(onValueChanged);
    }

    protected override void Waking()
    {
        if (Get<Slider>() is { } slider) slider.OnChanged.Add(_ => Tick(slider.Part));
    }
}

/// <summary>Ticks as a list scrolls. The scroll view's onValueChanged calls one of its two methods.</summary>
public sealed class ScrollRectAudio : OnValueChangedAudio
{
    [Callable]
    public void Verical(Vector2 value) => Tick(value.Y);

    [Callable]
    public void Horizontal(Vector2 value) => Tick(value.X);

    // A list opens at its top.
    protected override void Enabling() => LastValue = 1;
}
