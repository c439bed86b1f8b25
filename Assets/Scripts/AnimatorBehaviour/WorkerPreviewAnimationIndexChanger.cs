using Engine;

namespace Tarnwick.AnimatorBehaviour;

/// <summary>Lets the worker above the animator draw his next gesture whenever its state is entered.</summary>
public sealed class WorkerPreviewAnimationIndexChanger : StateBehaviour
{
    protected override void Entering(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (animator.Transform.Parent is { } worker) Callables.Call(worker.Object, "RandomizeIdleIndex");
    }
}
