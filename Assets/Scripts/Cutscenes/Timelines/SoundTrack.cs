/*
 * Turns the frames of a clip into calls on a TimelineActor. The first frame that finds an actor
 * calls ExecuteOnStart, and a pause ends with ExecuteOnEnd.
 */
using Engine;

namespace Tarnwick.Cutscenes.Timelines;

/// <summary>Tells the bound <see cref="TimelineActor"/> when each clip starts, runs and ends.</summary>
public sealed class SoundTrack : TimelineTrack;

public sealed class SoundTrackClip : TimelineClip
{
    protected override TimelineBehaviour Create() => new SoundTrackBehaviour();

    private sealed class SoundTrackBehaviour : TimelineBehaviour
    {
        private TimelineActor? _actor;

        protected override void Processing(object? bound)
        {
            if (_actor is null)
            {
                // The track may be bound to the actor or to a scene object that carries one. If
                // neither yields an actor, the next frame tries again.
                _actor = bound as TimelineActor ?? (bound as SceneObject)?.Get<TimelineActor>();
                _actor?.ExecuteOnStart();
            }
            _actor?.UpdatePosition(true);
        }

        protected override void Pausing()
        {
            // No actor is known if the clip pauses before its first frame.
            if (!_actor.IsAlive()) return;
            _actor.UpdatePosition(false);
            _actor.ExecuteOnEnd();
        }
    }
}
