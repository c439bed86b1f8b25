namespace Tarnwick.UIManagement.Popups.Businesses;

// TODO: The link to a business is missing.
/// <summary>The base of all popups that show one business.</summary>
public abstract class BusinessPopup : UIPopup;
