/*
 * Lists views of the settings screen and of letters opened from its mail tab. OpenLetter goes
 * through OpenPage, so the mail tab is chosen before a letter is pressed.
 */
using System.Collections.Generic;
using Tarnwick.UIManagement.Screens;

namespace Gallery.Views;

public sealed class SettingsViews : ILiveViews
{
    public IEnumerable<LiveView> Views =>
    [
        new("SettingsScreen.account", () => OpenPage("AccountTab")),
        new("SettingsScreen.desktop", () =>
        {
            // Switched off before the page opens, so that the account tab comes up with platform
            // accounts unsupported.
            GameRun.Current.PlatformAccounts.Supported = false;
            OpenPage("AccountTab");
        }),
        new("SettingsScreen.mail", () => OpenPage("MailTab")),
        new("SettingsScreen.letters", () => OpenPage("MailTab"), "everything open; letter otto-hello 20"),
        new("MailPopup", () => OpenLetter(0)),
        new("MailPopup.claimed", () => OpenLetter(2)),
        new("MailPopup.plain", () => OpenLetter(3)),
    ];

    private static void OpenPage(string tab)
    {
        OpenScreen<SettingsScreen>();
        Press(tab);
    }

    /// <summary>
    /// The index goes into the path unchanged, so 2 presses Letter[2], and the game must hold that
    /// letter.
    /// </summary>
    private static void OpenLetter(int index)
    {
        OpenPage("MailTab");
        Press($"Letter[{index}]");
    }
}
