namespace Tarnwick.UIManagement.Screens;

// TODO: The screen has no scene yet. Until it has, the pause button opens the PausePopup and the mail button stays hidden.
public sealed class SettingsScreen : UIScreen
{
    /// <summary>Selects the last tab.</summary>
    public void ShowMailbox() { }
}
