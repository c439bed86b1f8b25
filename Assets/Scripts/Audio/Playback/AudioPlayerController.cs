using Engine;

namespace Tarnwick.Audio;

/// <summary>Owns the players of one purpose and hands them out in a cycle, so the oldest sound gives way to a new one.</summary>
public abstract class AudioPlayerController : Component
{
    private int _lastPlayerIndex;

    /// <summary>How many sounds can play at once.</summary>
    [Authored] private int voices = 8;

    public AudioPlayer[] Players { get; private set; } = [];

    public AudioPlayer LastPlayer => Players[_lastPlayerIndex];

    public AudioPlayer NextAudioPlayer()
    {
        _lastPlayerIndex = (_lastPlayerIndex + 1) % Players.Length;
        return LastPlayer;
    }

    /// <summary>Plays each record of the event on a player of its own, unless the event has only just played.</summary>
    /// <param name="pitch">A factor on the pitch of the records.</param>
    public void PlayAudioEvent(AudioEvent audioEvent, Transform? at = null, float pitch = 1)
    {
        if (!audioEvent.TryTrigger()) return;
        foreach (var record in audioEvent.EventRecords)
        {
            var player = NextAudioPlayer().Set(record);
            player.Source!.Pitch *= pitch;
            if (at is not null) player.PlaceAt(at.Position);
            player.Play();
        }
    }

    /// <summary>Pauses or resumes only the player that was handed out last.</summary>
    public void Pause(bool pause)
    {
        if (pause) LastPlayer.Source!.Pause();
        else LastPlayer.Source!.Resume();
    }

    protected virtual void OnInitialize() { }

    protected sealed override void Waking()
    {
        Players = new AudioPlayer[voices];
        for (var i = 0; i < voices; i++) Players[i] = new AudioPlayer(new SceneObject("Voice", Transform).Add<AudioSource>());
        OnInitialize();
    }
}
