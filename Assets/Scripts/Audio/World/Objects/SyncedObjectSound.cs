using Engine;

namespace Tarnwick.Audio;

/// <summary>A prop that plays along with the music while the player is near. Its sphere must be on the same object.</summary>
public sealed class SyncedObjectSound : Component
{
    private MusicPlayback _music = null!;
    private AudioPlayer? _audioPlayer;
    private int _turn;

    [Authored(Required = true)] private SphereCollider detection = null!;
    [Authored(Required = true)] private MusicEventRecord eventRecord = null!;

    public void Construct(AudioManager audio) => _music = audio.Music;

    /// <summary>Starts on the next beat. While the music is suspended it waits for the next beat clock.</summary>
    public void OnEnter()
    {
        Stop();
        _music.Objects.AddToActive(this);
        if (_music.Clock is not { } clock) return;
        _audioPlayer = _music.Objects.Next(eventRecord, clock.SamplePosition).PlaceAt(Transform.Position);
        _turn = _audioPlayer.Turn;
        _audioPlayer.Schedule(clock.EventTime);
    }

    public void OnExit()
    {
        _music.Objects.RemoveFromActive(this);
        Stop();
    }

    protected override void Enabling()
    {
        PlayerDetection.Fit(detection, eventRecord);
        eventRecord.Preload();
    }

    protected override void Disabling() => OnExit();

    protected override void TriggerEntering(Collider other)
    {
        if (PlayerDetection.IsPlayer(other)) OnEnter();
    }

    protected override void TriggerLeaving(Collider other)
    {
        if (PlayerDetection.IsPlayer(other)) OnExit();
    }

    private void Stop()
    {
        if (_audioPlayer?.Turn == _turn) _audioPlayer.Stop();
        _audioPlayer = null;
    }
}
