using System.Collections;
using Engine;

namespace Tarnwick.Utility.Miscellaneous;

/// <summary>Plays the animator's state "Play" again and again while the component is enabled.</summary>
public sealed class AnimatorDelayPlay : Component
{
    [Authored] public Animator? Animator { get; set; }

    /// <summary>The seconds of game time before each play.</summary>
    [Authored] public float Delay { get; set; }

    protected override void Enabling() => StartRoutine(Repeat());

    protected override void Disabling() => StopRoutines();

    private IEnumerator Repeat()
    {
        while (true)
        {
            yield return new WaitSeconds(Delay);
            Animator?.Play("Play");
        }
    }
}
