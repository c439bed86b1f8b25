namespace Engine;

/// <summary>Where a layer of an animator is.</summary>
public readonly record struct AnimatorStateInfo(AnimatorController.State State, float NormalizedTime, float Length, float Speed, bool Loop)
{
    public string Tag => State.Tag;

    /// <summary>By its name alone or with its layer, as "Idle" or "Movement.Idle".</summary>
    public bool Is(string name) => State.Name == name || State.Path == name;
}
