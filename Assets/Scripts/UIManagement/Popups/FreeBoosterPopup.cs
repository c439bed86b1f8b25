namespace Tarnwick.UIManagement.Popups;

/// <summary>Gives the player the first boost for the tool. It has no layout yet, and no level asks for it.</summary>
public sealed class FreeBoosterPopup : UIPopup;
