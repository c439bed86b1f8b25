/*
 * Lets a player start reward calendars, look them up and claim their days, with the start time and
 * the claimed days kept per player in CalendarState. Nothing is stored when a day opens: OpenDays
 * works it out from the call's time whenever it is needed. START has to come before CLAIM, which
 * grants prizes, and the handlers answer through Describe, so the client sees the state after the
 * change. A saved-game line can put a player at a chosen day.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameServer.Core;
using GameServer.Features.Rewards;
using GameServer.SavedGames;
using Tarnwick.Server.IntervalReward.Payloads;
using DayState = Tarnwick.Server.IntervalReward.Payloads.IntervalRewardDayState;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.IntervalReward;

namespace GameServer.Features.Calendars;

/// <summary>Calendars of rewards. Day k opens k intervals after the player's start, and stays open until it is claimed.</summary>
internal sealed class Calendars(CalendarData data, Prizes prizes) : IFeature, ISavedGameLines
{
    public void Register(ProcedureMap procedures)
    {
        procedures.List<IntervalRewardListRequest, IntervalRewardListResponse>(Rpc.LIST, (call, request) =>
        {
            var (ids, cursor) = Pages.Take(data.Server.Calendars.Keys, request.Limit, request.Cursor);
            return new IntervalRewardListResponse { IntervalRewards = ids.ConvertAll(id => Describe(call, id)), NextCursor = cursor };
        });
        procedures.List<IntervalRewardRequest, IntervalRewardPayload>(Rpc.GET, (call, request) => Describe(call, request.Id));
        procedures.Action<IntervalRewardRequest, IntervalRewardPayload>(Rpc.START, (call, request) =>
        {
            // TryAdd keeps an earlier start, so repeating START neither moves the opening times
            // nor forgets claimed days.
            Started(call).TryAdd(request.Id, new StartedCalendar { StartedAt = call.Now });
            return Describe(call, request.Id);
        });
        procedures.Action<IntervalRewardClaimPayload, IntervalRewardPayload>(Rpc.CLAIM, Claim);
    }

    public void Register(SavedGame game) => game.Add("calendar ID [DAY] [claimed=DAYS]", (call, line) =>
    {
        var id = line.Id(data.Server.Calendars.Keys);
        // The start is moved back so that DAY is the last open day: DAY 3 gives now minus 2
        // intervals, and OpenDays then returns 2 + 1 = 3. DAY counts from 1 but claimed days are
        // indexes from 0, so claimed=2 marks days 0 and 1.
        Started(call)[id] = new StartedCalendar
        {
            StartedAt = call.Now - (line.Number(1) - 1L) * Find(id).Interval,
            Claimed = [.. Enumerable.Range(0, line.NumberOption("claimed") ?? 0)],
        };
    });

    /// <summary>Days that are claimed already are skipped, so that the player can repeat a claim whose reply was lost.</summary>
    private IntervalRewardPayload Claim(Call call, IntervalRewardClaimPayload request)
    {
        var calendar = Find(request.Id);
        var started = Started(call).GetValueOrDefault(request.Id) ?? throw new Refusal("This calendar has not started.");
        foreach (var day in request.Rewards)
        {
            // Days are indexes from 0, so with 3 open days only 0, 1 and 2 pass.
            if (day < 0 || day >= OpenDays(call, calendar, started)) throw new Refusal("This day is not open.");
            if (started.Claimed.Add(day)) prizes.Grant(call, calendar.Days[day]);
        }
        return Describe(call, request.Id);
    }

    private IntervalRewardPayload Describe(Call call, string id)
    {
        var calendar = Find(id);
        var started = Started(call).GetValueOrDefault(id);
        // A calendar that has not started shows its first day as available, though Claim refuses
        // it until START.
        var open = started is null ? 1 : OpenDays(call, calendar, started);
        // With 2 days open, the next is index 2, which opens at StartedAt + 2 intervals.
        // NextReward is 0 if there is no start or no locked day left.
        return new IntervalRewardPayload
        {
            Id = id,
            Title = calendar.Title,
            Description = "",
            Type = "",
            Interval = calendar.Interval,
            StartedAt = started?.StartedAt ?? 0,
            NextReward = started is null || open == calendar.Days.Count ? 0 : started.StartedAt + (long)open * calendar.Interval,
            Rewards = calendar.Days.Index().ToDictionary(day => day.Index, day => new IntervalRewardPayload.RewardContainer
            {
                State = (started?.Claimed.Contains(day.Index) == true ? DayState.Claimed : day.Index < open ? DayState.Available : DayState.Locked).ToString(),
                Reward = prizes.Describe(day.Item),
            }),
        };
    }

    private CalendarData.Calendar Find(string id) => data.Server.Calendars.GetValueOrDefault(id) ?? throw ServerError.BadInput("There is no such calendar.");

    /// <summary>
    /// Whole intervals since the start, plus one because day 0 opens at once: 250 seconds at an
    /// interval of 100 give 3. The calendar needs a day and an interval other than 0, or this
    /// throws.
    /// </summary>
    private static int OpenDays(Call call, CalendarData.Calendar calendar, StartedCalendar started) =>
        (int)Math.Clamp((call.Now - started.StartedAt) / calendar.Interval + 1, 1, calendar.Days.Count);

    private static Dictionary<string, StartedCalendar> Started(Call call) => call.State<CalendarState>().Started;
}

internal sealed class CalendarState : IPlayerState
{
    public static string Name => "calendars";

    public Dictionary<string, StartedCalendar> Started { get; set; } = [];
}

internal sealed class StartedCalendar
{
    public long StartedAt { get; set; }
    public HashSet<int> Claimed { get; set; } = [];
}
