namespace Engine;

/// <summary>
/// Something that happens when an animator enters or leaves a state. Written below the state in its controller;
/// each animator has its own.
/// </summary>
public abstract class StateBehaviour
{
    protected internal virtual void Entering(Animator animator, AnimatorStateInfo state, int layer) { }

    protected internal virtual void Exiting(Animator animator, AnimatorStateInfo state, int layer) { }
}
