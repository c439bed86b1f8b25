namespace Engine;

/// <summary>The base of what a player operates.</summary>
public abstract class Control : CanvasComponent
{
    [Authored]
    public bool Interactable { get; set; } = true;

    /// <summary>Whether it takes input now: it is switched on, and so are all groups above it.</summary>
    public bool TakesInput => ActiveAndEnabled && Interactable && CanvasGroup.AllowInput(Transform);
}
