namespace Tarnwick.Objectives;

public readonly record struct ObjectiveShowcaseRequest(ObjectiveEntity Entity);

// TODO: No objective has a place in the world yet, so every request is refused.
public sealed class ObjectiveShowcase
{
    public bool Activate(ObjectiveShowcaseRequest request) => false;
}
