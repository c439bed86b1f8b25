namespace Tarnwick.UIManagement.Popups;

// TODO: The layout and all behaviour are missing, and no level opens it yet.
/// <summary>Gives the player the first boost for the tool.</summary>
public sealed class FreeBoosterPopup : UIPopup;
