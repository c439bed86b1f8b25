using System;
using System.Linq;

namespace Tarnwick.Audio;

/// <summary>An event that grows fuller with an input such as speed: the higher the input, the more of its records play.</summary>
public sealed class AudioEventBehaviour(AudioEvent audioEvent)
{
    /// <summary>An input this close to the maximum counts as the maximum.</summary>
    private const float Epsilon = 0.1f;

    private readonly AudioEvent[] _layers = audioEvent.Count <= 1
        ? [audioEvent]
        : [.. Enumerable.Range(1, audioEvent.Count).Select(count => new AudioEvent(audioEvent.EventRecords.Take(count)))];

    public AudioEvent BehavedEvent(float input, float maxInput)
    {
        var ratio = MathF.Abs(input - maxInput) < Epsilon ? 1 : input / maxInput;
        return _layers[Math.Clamp((int)(ratio * _layers.Length), 1, _layers.Length) - 1];
    }
}
