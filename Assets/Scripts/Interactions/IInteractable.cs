namespace Tarnwick.Interactions;

/// <summary>A zone that an interactor can be inside.</summary>
public interface IInteractable;
