namespace Engine;

/// <summary>
/// Plays clips on the bound object, or on the object of the bound component. Its animator goes on below them, and has
/// the say where no clip runs.
/// </summary>
public sealed class AnimationTrack : TimelineTrack
{
    protected internal override TimelineMixer CreateMixer() => new Mixer();

    private sealed class Mixer : TimelineMixer
    {
        private readonly PoseLayer _pose = new();
        private Animator? _animator;
        private Rig? _rig;

        protected internal override void Processing(object? bound)
        {
            var item = bound as SceneObject ?? (bound as Component)?.Object;
            if (!item.IsAlive()) return;
            _animator = item.Get<Animator>();
            _rig ??= _animator?.Rig ?? new Rig(item.Transform);
            _pose.Clear();
            foreach (var input in Inputs)
                if (input is AnimationTrackClip.Behaviour { Weight: > 0 } playing) _rig.Add(_pose, playing.Clip, playing.Place, playing.Weight);
            if (_animator is null) _rig.Write(_pose);
            else _animator.Overlay = _pose;
        }

        protected internal override void Pausing()
        {
            if (_animator.IsAlive() && _animator.Overlay == _pose) _animator.Overlay = null;
        }
    }
}

public sealed class AnimationTrackClip : TimelineClip
{
    [Authored(Required = true)] private AnimationClip clip = null!;

    [Authored] private float speed = 1;

    protected internal override TimelineBehaviour Create() => new Behaviour(clip, speed);

    internal sealed class Behaviour(AnimationClip clip, float speed) : TimelineBehaviour
    {
        public AnimationClip Clip => clip;

        /// <summary>The position within the clip, from 0 to 1.</summary>
        public float Place => clip.PlaceAt(Time * speed / clip.Length);
    }
}
