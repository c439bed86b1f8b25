using Engine;

namespace Tarnwick.AnimatorBehaviour;

/// <summary>Draws the parameter "Random", 0 to 99, whenever its state is entered. Transitions choose by it.</summary>
public sealed class RandomizeAnimation : StateBehaviour
{
    private static readonly int Random = Animator.Hash("Random");

    protected override void Entering(Animator animator, AnimatorStateInfo state, int layer) => animator.SetInteger(Random, Rng.Range(0, 100));
}
