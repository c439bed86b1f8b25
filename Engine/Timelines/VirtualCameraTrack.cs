/*
 * Blends the virtual cameras named by a track's clips into one view for the bound brain. At the
 * start each clip behaviour looks up its camera; in each frame the mixer, which runs after the
 * clips have their weights, merges the cameras of weighted clips and overrides the brain. It
 * releases the brain when no clip has weight or the timeline stops.
 */
using System.Numerics;

namespace Engine;

/// <summary>Shows other virtual cameras in place of the live one while its clips run. Bound to a <see cref="CameraBrain"/>.</summary>
public sealed class VirtualCameraTrack : TimelineTrack
{
    protected internal override TimelineMixer CreateMixer() => new Mixer();

    private sealed class Mixer : TimelineMixer
    {
        /// <summary>
        /// Kept from the last Processing, because Pausing isn't given the bound object.
        /// </summary>
        private CameraBrain? _brain;

        protected internal override void Processing(object? bound)
        {
            _brain = bound as CameraBrain;
            if (!_brain.IsAlive()) return;
            var total = 0f;
            CameraView view = default;
            foreach (var input in Inputs)
            {
                if (input is not VirtualCameraTrackClip.Behaviour { Weight: > 0, Camera: { } camera }) continue;
                camera.UpdateState(Vector3.UnitY, Engine.Time.Delta);
                total += input.Weight;
                // Dividing by the running total keeps the cameras' shares in proportion: with
                // weights 0.6 and 0.2, the second enters at 0.2 / 0.8 = 0.25.
                view = total == input.Weight ? camera.View : CameraView.Lerp(view, camera.View, input.Weight / total);
            }
            if (total > 0) _brain.Override(view, System.MathF.Min(total, 1));
            else _brain.EndOverride();
        }

        protected internal override void Pausing()
        {
            if (_brain.IsAlive()) _brain.EndOverride();
        }
    }
}

public sealed class VirtualCameraTrackClip : TimelineClip
{
    /// <summary>The name of a virtual camera below the player of the timeline, or a path to it.</summary>
    [Authored(Required = true)] private string camera = "";

    protected internal override TimelineBehaviour Create() => new Behaviour(camera);

    internal sealed class Behaviour(string name) : TimelineBehaviour
    {
        public VirtualCamera? Camera { get; private set; }

        protected internal override void Starting()
        {
            Camera = Player.Transform.FindBelow(name)?.Get<VirtualCamera>();
            if (Camera is null) Log.Error($"no virtual camera \"{name}\" is below the timeline", Player);
        }
    }
}
