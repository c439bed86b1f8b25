using System;
using Engine;

namespace Corvane.Utility;

/// <summary>Written below a state of a controller; tells when an animator enters and leaves it.</summary>
public sealed class AnimatorStateEvents : StateBehaviour
{
    public event Action<AnimatorStateInfo>? OnEnter;

    public event Action<AnimatorStateInfo>? OnExit;

    /// <summary>By which <see cref="AnimatorEvents"/> finds it.</summary>
    [Authored]
    public string Key { get; private set; } = "";

    protected override void Entering(Animator animator, AnimatorStateInfo state, int layer) => OnEnter?.Invoke(state);

    protected override void Exiting(Animator animator, AnimatorStateInfo state, int layer) => OnExit?.Invoke(state);
}
