namespace Engine;

/// <summary>The base class for interactive widgets such as buttons and sliders.</summary>
public abstract class Control : CanvasComponent
{
    [Authored]
    public bool Interactable { get; set; } = true;

    /// <summary>True if the control and all canvas groups above it are interactable.</summary>
    public bool TakesInput => ActiveAndEnabled && Interactable && CanvasGroup.AllowInput(Transform);
}
