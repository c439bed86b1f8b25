using System.Collections;
using System.Threading;

namespace Engine;

/// <summary>
/// The base class for behaviour on a scene object. Mark the fields that content files set with <see cref="AuthoredAttribute"/>, and
/// override the hooks that you need. A hook that isn't overridden costs nothing.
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

    /// <summary>Enables or disables this component. It only runs while its object is active too.</summary>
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

    /// <summary>This token is cancelled just before the component is destroyed.</summary>
    public CancellationToken Lifetime => _lifetime is null && Hooks.Ending ? new CancellationToken(true) : (_lifetime ??= new()).Token;

    /// <summary>Starts a coroutine and runs its first step at once. Returns null if that step already finished it.</summary>
    public Routine? StartRoutine(IEnumerator steps) => Routines.Start(this, steps);

    public void StopRoutine(Routine? routine) => Routines.Stop(routine);

    public void StopRoutines() => Routines.StopAll(this);

    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>Called once, when the object first becomes active, before <see cref="Enabling"/>.</summary>
    protected internal virtual void Waking() { }

    /// <summary>Called synchronously when the component is enabled or its object is activated.</summary>
    protected internal virtual void Enabling() { }

    /// <summary>Called synchronously when the component is disabled, moved below an inactive object, or destroyed.</summary>
    protected internal virtual void Disabling() { }

    /// <summary>Called once, at the next start point of the frame. Parents start before their children.</summary>
    protected internal virtual void Starting() { }

    protected internal virtual void Updating() { }

    /// <summary>Called before each physics step.</summary>
    protected internal virtual void Stepping() { }

    protected internal virtual void LateUpdating() { }

    /// <summary>
    /// Called when a solid collider of this object, or of its body, touches another one. Contacts and triggers are reported after each
    /// physics step: contacts before triggers, endings before beginnings, older colliders before newer ones.
    /// </summary>
    protected internal virtual void ContactBeginning(Contact contact) { }

    /// <summary>Called at every later physics step while the colliders touch.</summary>
    protected internal virtual void ContactStaying(Contact contact) { }

    /// <summary>Called when the colliders separate, but not when the other collider is destroyed.</summary>
    protected internal virtual void ContactEnding(Contact contact) { }

    /// <summary>Called when another collider enters a trigger of this object, or this object enters another trigger.</summary>
    protected internal virtual void TriggerEntering(Collider other) { }

    protected internal virtual void TriggerStaying(Collider other) { }

    /// <summary>Called when the overlap ends or either collider is disabled, but not when one is destroyed.</summary>
    protected internal virtual void TriggerLeaving(Collider other) { }

    /// <summary>Called once when the component or its object is destroyed, provided that <see cref="Waking"/> has run.</summary>
    protected internal virtual void Destroying() { }

    protected internal virtual void FocusChanging(bool focused) { }

    protected internal virtual void PauseChanging(bool paused) { }

    protected internal virtual void Quitting() { }

    /// <summary>Called each frame to draw immediate-mode text over the finished image.</summary>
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
