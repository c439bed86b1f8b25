namespace Tarnwick.UIManagement.Popups;

/// <summary>What a popup is told by whoever opens it; its Construct asks for it by class.</summary>
public interface IPopupContext;
