using System.Collections;
using Engine;

namespace Corvane.Utility;

public static class AnimatorExt
{
    /// <summary>
    /// Waits until the animator has come to a state and has played it up to a time, counted in passes. Ends early when
    /// the state is left or the animator is destroyed.
    /// </summary>
    public static IEnumerator WaitForState(this Animator animator, string name, int layerIndex = 0, float normalizedEndTime = 1)
    {
        while (animator.IsAlive() && !animator.GetState(layerIndex).Is(name)) yield return null;
        while (animator.IsAlive() && animator.GetState(layerIndex) is var state && state.Is(name) && state.NormalizedTime < normalizedEndTime)
            yield return null;
    }
}
