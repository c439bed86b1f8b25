/*
 * Lets SavedStates switch whole objects; it reads ActiveSelf, so an inactive parent doesn't change
 * what is saved.
 */
using Engine;

namespace Tarnwick.Worlds.States;

public sealed class StateSceneObject : SavedState<SceneObject>;

/// <summary>Saves whether whole objects are active.</summary>
public sealed class SceneObjectState : SavedStates<StateSceneObject, SceneObject>
{
    protected override bool Read(SceneObject target) => target.ActiveSelf;

    protected override void Write(SceneObject target, bool on) => target.SetActive(on);
}
