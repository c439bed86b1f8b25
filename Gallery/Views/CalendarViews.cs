/*
 * Opens the daily login popup from three saved calendars, where claimed=2 on day 3 leaves a day to
 * take and claimed=3 does not.
 */
using System.Collections.Generic;

namespace Gallery.Views;

public sealed class CalendarViews : ILiveViews
{
    public IEnumerable<LiveView> Views =>
    [
        new("DailyLoginPopup", Open, "everything open; calendar daily-login 3 claimed=2"),
        new("DailyLoginPopup.waiting", Open, "everything open; calendar daily-login 3 claimed=3"),
        new("DailyLoginPopup.last", Open, "everything open; calendar daily-login 7 claimed=6"),
    ];

    private static void Open() => Press("Town/Calendar");
}
