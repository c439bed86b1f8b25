using System;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Audio;

/// <summary>Plays the ambience of the zone that the player entered last, and lends players to the sounding objects of a level.</summary>
public sealed class WorldSoundPlayback : PlaybackGroup
{
    /// <summary>A new ambience starts so many seconds after its zone was entered.</summary>
    private const double TimeOffset = 0.3;

    private AudioManager _audioManager = null!;
    private string _ambienceKey = "";

    /// <summary>An advert starts: sounds stop, and loops remember their place.</summary>
    public event Action? OnInterupt;

    /// <summary>The output was reset: loops go on.</summary>
    public event Action? OnResumeAudio;

    [Authored(Required = true)] public AmbienceController Ambience { get; private set; } = null!;
    [Authored(Required = true)] public WorldSoundController World { get; private set; } = null!;

    public AudioZoneType LastZone { get; private set; }

    public void Construct(AudioManager audioManager) => _audioManager = audioManager;

    public void TriggerAudio(string ambienceKey)
    {
        if (ambienceKey == _ambienceKey) return;
        _ambienceKey = ambienceKey;
        Ambience.Crossfade(ambienceKey, AudioOutput.Clock + TimeOffset);
    }

    public void CheckZone(AudioZone zone, string ambienceKey)
    {
        TriggerAudio(ambienceKey);
        if (!zone.ActiveAndEnabled || zone.Type == LastZone) return;
        LastZone = zone.Type;
        SetMixOutside();
    }

    /// <summary>Silences outdoor sounds while the player is inside.</summary>
    public void SetMixOutside() =>
        _audioManager.SetExposedParameter(AudioUtility.OutsideFXVolume, LastZone == AudioZoneType.Inside ? AudioUtility.MixerMute : 0);

    public void Interupt() => OnInterupt.TryInvoke();

    public void OnReset()
    {
        Ambience.Crossfade(_ambienceKey, AudioOutput.Clock + TimeOffset);
        OnResumeAudio.TryInvoke();
    }

    public AudioPlayer Next() => World.NextAudioPlayer();

    /// <summary>Returns a silent player if there is one, so that a passing sound doesn't end a loop.</summary>
    public AudioPlayer NextAvailable()
    {
        var player = Next();
        for (var i = 1; i < World.Players.Length && player.Playing; i++) player = Next();
        return player;
    }

    public void WorldSoundEvent(AudioEvent audioEvent, Transform at) => World.PlayAudioEvent(audioEvent, at);

    protected override void Starting() => AudioState.OnStateChange += Ambience.OnStateChange;

    protected override void Destroying() => AudioState.OnStateChange -= Ambience.OnStateChange;
}
