/*
 * Shows the gameplay screen with no steps taken, and a notification popup opened directly with a
 * sample title and text.
 */
using System.Collections.Generic;
using Tarnwick.UIManagement.Popups;

namespace Gallery.Views;

public sealed class CommonViews : ILiveViews
{
    public IEnumerable<LiveView> Views =>
    [
        new("GameplayScreen.new", () => { }, savedGame: ""),
        new("NotificationPopup", () => OpenPopup<NotificationPopup>(new NotificationPopupContext("District claimed", "The Docks are yours"))),
    ];
}
