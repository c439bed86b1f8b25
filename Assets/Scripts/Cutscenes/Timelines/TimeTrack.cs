using Engine;

namespace Tarnwick.Cutscenes.Timelines;

/// <summary>Slows down or speeds up its whole timeline while a clip runs. The game's own time isn't touched.</summary>
public sealed class TimeTrack : TimelineTrack
{
    protected override TimelineMixer CreateMixer() => new TimeTrackMixerBehaviour();

    private sealed class TimeTrackMixerBehaviour : TimelineMixer
    {
        // A clip that eases in starts near speed 0, where the timeline would never get further.
        private const double SlowestSpeed = 0.05;

        private double _initialSpeed = 1;

        protected override void Starting() => _initialSpeed = Player.Speed;

        protected override void Processing(object? bound)
        {
            var (speed, total) = (0f, 0f);
            for (var i = 0; i < Inputs.Count; i++)
            {
                if (Inputs[i] is not TimeTrackBehaviour { Weight: > 0 } clip) continue;
                speed += clip.Weight * clip.SpeedMultiplier;
                total += clip.Weight;
            }
            Player.Speed = total > 0 ? System.Math.Max(speed, SlowestSpeed) : _initialSpeed;
        }

        protected override void Pausing() => Player.Speed = _initialSpeed;
    }
}

public sealed class TimeTrackClip : TimelineClip
{
    [Authored] private float speed = 1;

    protected override TimelineBehaviour Create() => new TimeTrackBehaviour(speed);
}

internal sealed class TimeTrackBehaviour(float speedMultiplier) : TimelineBehaviour
{
    public float SpeedMultiplier => speedMultiplier;
}
