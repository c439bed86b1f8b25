namespace Tarnwick.UIManagement.Popups.Businesses;

/// <summary>The base of all popups that show one business.</summary>
public abstract class BusinessPopup : UIPopup;
