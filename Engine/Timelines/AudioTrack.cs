namespace Engine;

/// <summary>Plays sounds on the bound <see cref="AudioSource"/>, one at a time.</summary>
public class AudioTrack : TimelineTrack;

/// <summary>One sound, once. It ends with the clip if it is longer.</summary>
public class AudioTrackClip : TimelineClip
{
    [Authored(Required = true)] private AudioClip sound = null!;

    protected internal override TimelineBehaviour Create() => new Behaviour(sound);

    private sealed class Behaviour(AudioClip sound) : TimelineBehaviour
    {
        private AudioSource? _source;

        protected internal override void Processing(object? bound)
        {
            if (_source is not null || Weight <= 0 || bound is not AudioSource source || !source.IsAlive()) return;
            _source = source;
            source.Clip = sound;
            source.Loop = false;
            source.Position = (int)(Time * AudioOutput.SampleRate);
            source.Play();
        }

        protected internal override void Pausing()
        {
            if (_source.IsAlive() && _source.Clip == sound) _source.Stop();
            _source = null;
        }
    }
}
