using Engine;

namespace Tarnwick.Audio;

/// <summary>
/// One object's sound on a borrowed world player. A loop freezes during an advert and goes on afterwards. Once the player
/// has been handed to another sound, this one leaves it alone.
/// </summary>
internal sealed class WorldVoice(WorldSoundPlayback playback, Transform? place)
{
    private AudioPlayer? _player;
    private int _turn;
    private SoundEventRecord? _loop;
    private AudioClip? _frozenClip;
    private int _frozenAt;

    public bool Playing => _frozenClip is not null || Player is { Playing: true };

    private AudioPlayer? Player => _player is { Ready: true } && _player.Turn == _turn ? _player : null;

    /// <summary>A loop that this voice still plays is ended first; a one-shot rings out.</summary>
    public void Play(SoundEventRecord record, bool forceNext = false)
    {
        if (_loop is not null) Stop();
        Borrow(forceNext ? playback.Next() : playback.NextAvailable(), record).Play();
        if (!record.Loop) return;
        _loop = record;
        playback.OnInterupt += Freeze;
        playback.OnResumeAudio += Resume;
    }

    public void Stop()
    {
        Player?.Stop();
        (_player, _loop, _frozenClip) = (null, null, null);
        playback.OnInterupt -= Freeze;
        playback.OnResumeAudio -= Resume;
    }

    /// <summary>Moves the sound to where its object stands now.</summary>
    public void Track()
    {
        if (place.IsAlive()) Player?.TrackPosition(place.Position);
    }

    private AudioPlayer Borrow(AudioPlayer player, SoundEventRecord record)
    {
        _player = player.Set(record);
        _turn = player.Turn;
        Track();
        return player;
    }

    private void Freeze()
    {
        if (Player is not { Playing: true, Source: { } source }) return;
        (_frozenClip, _frozenAt) = (source.Clip, source.Position);
        source.Stop();
    }

    private void Resume()
    {
        if (_loop is null) return;
        var source = Borrow(playback.NextAvailable(), _loop).Source!;
        if (_frozenClip is not null) (source.Clip, source.Position, _frozenClip) = (_frozenClip, _frozenAt, null);
        source.Play();
    }
}
