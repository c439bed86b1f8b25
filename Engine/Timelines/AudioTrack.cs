namespace Engine;

/// <summary>Plays sounds on the audio source that it is bound to.</summary>
public class AudioTrack : TimelineTrack;

public class AudioTrackClip : TimelineClip
{
    [Authored(Required = true)] private AudioClip _clip = null!;

    [Authored] private bool _loop;

    protected internal override TimelineBehaviour Create() => new Behaviour(_clip, _loop);

    private sealed class Behaviour(AudioClip clip, bool loop) : TimelineBehaviour
    {
        private AudioSource? _source;
        private float _volume;

        protected internal override void Processing(object? bound)
        {
            if (_source is null && Weight > 0)
            {
                _source = bound as AudioSource;
                if (!_source.IsAlive()) return;
                _volume = _source.Volume;
                (_source.Clip, _source.Loop) = (clip, loop);
                _source.Position = (int)(Time * AudioOutput.SampleRate);
                _source.Play();
            }
            if (_source.IsAlive()) _source.Volume = _volume * Weight;
        }

        protected internal override void Pausing()
        {
            if (_source.IsAlive() && _source.Clip == clip)
            {
                _source.Stop();
                _source.Volume = _volume;
            }
            _source = null;
        }
    }
}
