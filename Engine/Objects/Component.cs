using System.Collections;
using System.Collections.Generic;
using System.Threading;

namespace Engine;

/// <summary>
/// A piece of behaviour on a scene object. Derive from it, mark the fields that content sets with
/// <see cref="AuthoredAttribute"/>, and override the hooks that you need: one that isn't overridden costs nothing.
/// </summary>
public abstract class Component : EngineObject
{
    private bool _enabled = true;
    private CancellationTokenSource? _lifetime;

    public SceneObject Object { get; internal set; } = null!;

    public Transform Transform => Object.Transform;

    /// <summary>The name of the object that carries the component.</summary>
    public override string Name
    {
        get => Object?.Name ?? "";
        set => Object.Name = value;
    }

    /// <summary>The component's own switch. It runs only while its object is active too.</summary>
    [Authored]
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            if (Object is not null) Activation.Refresh(this);
        }
    }

    public bool ActiveAndEnabled => _enabled && !Gone && Object is { ActiveInHierarchy: true };

    /// <summary>Cancelled before the component is destroyed.</summary>
    public CancellationToken Lifetime => _lifetime is null && Hooks.Ending ? new CancellationToken(true) : (_lifetime ??= new()).Token;

    /// <summary>Runs the first step at once. Gives nothing back when the routine has already ended.</summary>
    public Routine? StartRoutine(IEnumerator steps) => Routines.Start(this, steps);

    public void StopRoutine(Routine? routine) => Routines.Stop(routine);

    public void StopRoutines() => Routines.StopAll(this);

    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>Once, when the object is first active, before the first enabling.</summary>
    protected internal virtual void Waking() { }

    /// <summary>Inside the call that switches the component or its object on.</summary>
    protected internal virtual void Enabling() { }

    /// <summary>Inside the call that switches it off, moves it below something inactive, or destroys it.</summary>
    protected internal virtual void Disabling() { }

    /// <summary>Once, at the next start point of the frame, parents first.</summary>
    protected internal virtual void Starting() { }

    protected internal virtual void Updating() { }

    /// <summary>Before each step of the physics.</summary>
    protected internal virtual void Stepping() { }

    protected internal virtual void LateUpdating() { }

    /// <summary>
    /// A solid collider of this object, or of its body, touches another one. Contacts and triggers are told after each
    /// step of the physics: contacts first, endings before beginnings, older colliders before younger ones.
    /// </summary>
    protected internal virtual void ContactBeginning(Contact contact) { }

    /// <summary>At every later step while they touch.</summary>
    protected internal virtual void ContactStaying(Contact contact) { }

    /// <summary>Not told of a collider that was destroyed.</summary>
    protected internal virtual void ContactEnding(Contact contact) { }

    /// <summary>Another collider has come into a trigger of this object, or this object into that trigger.</summary>
    protected internal virtual void TriggerEntering(Collider other) { }

    protected internal virtual void TriggerStaying(Collider other) { }

    /// <summary>Also when one of the two is switched off inside, but not when it is destroyed.</summary>
    protected internal virtual void TriggerLeaving(Collider other) { }

    /// <summary>Once, when the component or its object is destroyed, if it ever woke.</summary>
    protected internal virtual void Destroying() { }

    protected internal virtual void FocusChanging(bool focused) { }

    protected internal virtual void PauseChanging(bool paused) { }

    protected internal virtual void Quitting() { }

    /// <summary>Draws immediate text over the finished picture.</summary>
    protected internal virtual void DrawingOverlay() { }

    internal HookState Hooks;

    /// <summary>Set while the component waits for its dependencies.</summary>
    internal Injection? Awaiting;

    internal long Created = Interlocked.Increment(ref _count);

    private static long _count;

    internal void CancelLifetime()
    {
        Hooks.Ending = true;
        _lifetime?.Cancel();
    }
}
