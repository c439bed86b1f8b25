namespace Tarnwick.UIManagement.Popups;

/// <summary>Data that the caller passes to a popup. The popup receives it as a parameter of its Construct method.</summary>
public interface IPopupContext;
