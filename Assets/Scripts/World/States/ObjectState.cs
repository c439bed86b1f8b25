using Engine;

namespace Tarnwick.Worlds.States;

public sealed class StateObject : SavedState<Component>;

/// <summary>Saves whether components, such as colliders and renderers, are enabled.</summary>
public sealed class ObjectState : SavedStates<StateObject, Component>
{
    protected override bool Read(Component target) => target.Enabled;

    protected override void Write(Component target, bool on) => target.Enabled = on;
}
