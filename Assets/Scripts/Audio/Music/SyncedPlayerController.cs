using System.Collections.Generic;

namespace Tarnwick.Audio;

/// <summary>Holds the players of props that sound in time with the music.</summary>
public sealed class SyncedPlayerController : AudioPlayerController
{
    private readonly List<SyncedObjectSound> _active = [];

    public void AddToActive(SyncedObjectSound sound)
    {
        if (!_active.Contains(sound)) _active.Add(sound);
    }

    public void RemoveFromActive(SyncedObjectSound sound) => _active.Remove(sound);

    public AudioPlayer Next(MusicEventRecord record, int samples) => NextAudioPlayer().Set(record).QuePosition(samples);

    /// <summary>Starts every prop near the player again, on a new beat clock.</summary>
    public void OnReset()
    {
        foreach (var sound in _active) sound.OnEnter();
    }
}
