/*
 * Holds the calendars of the game data, each with its prizes by day and the seconds between days.
 * Check wants at least one day and an interval above 0, and then lets each prize check itself.
 */
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Rewards;

namespace GameServer.Features.Calendars;

[GameData("calendars")]
internal sealed class CalendarData : IGameData
{
    public ServerPart Server { get; set; } = new();

    public sealed class ServerPart
    {
        public Dictionary<string, Calendar> Calendars { get; set; } = [];
    }

    public sealed class Calendar
    {
        public string Title { get; set; } = "";

        /// <summary>The seconds from one day to the next.</summary>
        public int Interval { get; set; }

        public List<Prize> Days { get; set; } = [];
    }

    public void Check(DataCheck check)
    {
        foreach (var (id, calendar) in Server.Calendars)
        {
            check.That(calendar is { Interval: > 0, Days.Count: > 0 }, $"server.calendars.{id}", "it needs days and an interval above 0.");
            // The path counts days from 0, so a fault in the first prize is reported under
            // days[0].
            foreach (var (day, prize) in calendar.Days.Index()) prize.Check(check, $"server.calendars.{id}.days[{day}]");
        }
    }
}
