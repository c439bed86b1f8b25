/*
 * Switches the bound object on or off from the weights of the track's clips: the clip behaviours
 * add no action of their own, and the mixer reads them in Processing.
 */
namespace Engine;

/// <summary>The bound object is active while a clip runs, and inactive otherwise.</summary>
public sealed class ActivationTrack : TimelineTrack
{
    protected internal override TimelineMixer CreateMixer() => new Mixer();

    private sealed class Mixer : TimelineMixer
    {
        protected internal override void Processing(object? bound)
        {
            var item = bound as SceneObject ?? (bound as Component)?.Object;
            if (!item.IsAlive()) return;
            var active = false;
            // One input above 0 is enough, however small its weight; with no inputs the object is
            // switched off.
            foreach (var input in Inputs) active |= input.Weight > 0;
            item.SetActive(active);
        }
    }
}

public sealed class ActivationTrackClip : TimelineClip
{
    protected internal override TimelineBehaviour Create() => new Behaviour();

    private sealed class Behaviour : TimelineBehaviour;
}
