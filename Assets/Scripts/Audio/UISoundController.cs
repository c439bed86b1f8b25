using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.Audio.Definitions;

namespace Tarnwick.Audio;

/// <summary>Plays the sounds of the interface. It lives in the root scene, because the sign-in is heard too.</summary>
public sealed class UISoundController : Component
{
    private const int Voices = 6;
    private readonly List<AudioSource> _sources = [];
    private int _next;

    [Authored(Required = true)] private AudioGroup group = null!;
    [Authored(Required = true)] private AudioClip open = null!;
    [Authored(Required = true)] private AudioClip close = null!;
    [Authored(Required = true)] private Feedback[] inputFeedback = [];

    public void Input(Sounds.InputFeedback key) =>
        Play(Array.Find(inputFeedback, feedback => feedback.Key == key).Clip ?? throw new KeyNotFoundException($"No sound for {key}"));

    /// <summary>A screen, popup or message box starts to come or to go.</summary>
    public void View(bool opens) => Play(opens ? open : close);

    protected override void Waking()
    {
        for (var i = 0; i < Voices; i++) _sources.Add(Object.Add<AudioSource>());
    }

    private void Play(AudioClip clip)
    {
        var source = _sources[_next++ % Voices];
        source.Group = group;
        source.Clip = clip;
        source.Play();
    }

    [Authored]
    public struct Feedback
    {
        public Sounds.InputFeedback Key { get; set; }

        public AudioClip? Clip { get; set; }
    }
}
