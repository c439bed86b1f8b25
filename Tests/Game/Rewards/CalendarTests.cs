/*
 * Follows the daily calendar from its start to its last reward, with time skipped instead of
 * waited for. The tests press the same buttons as a player and compare the inventory with the sum
 * of the days claimed. Failed calls, a lost reply and a restarted server come in between, and none
 * of them may cost a reward or pay one twice. The last test checks by itself how a paged list
 * comes to its end.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Server.Core;
using Tarnwick.Server.IntervalReward;
using Tarnwick.Server.IntervalReward.Payloads;
using Utility.Exceptions;
using Utility.Extensions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants.IntervalReward;

namespace Tarnwick.Tests.Rewards;

public sealed class CalendarTests : GameTest
{
    private const string Id = "daily-login";
    private const string Claim = "DailyLogin/*/Claim";
    private const string Badge = "Town/Calendar/*/Dot";

    /// <summary>
    /// Relies on the calendar being the first active reward, and throws when none is active.
    /// </summary>
    private static IntervalRewardEntity Calendar => Get<IntervalRewardService>().ActiveRewards[0];

    private static long Count(string id) => Get<Inventory>().Entity.Find(id)?.Count ?? 0;

    [Fact]
    public void EachDayOfAWeekGivesOneReward()
    {
        Play();
        Assert.Null(Shown("Town/Calendar"));
        using (Relay.Refuse(Rpc.START))
        {
            Get<IntervalRewardManager>().StartInternalReward(Id);
            Seconds(1);
        }
        Assert.NotEmpty(TakeErrors());
        Press("Town/Calendar");
        Get<IntervalRewardManager>().StartInternalReward(Id);

        for (var day = 0; day < 7; day++)
        {
            WaitFor(Badge);
            // Just one day may be open at a time, with ids running from 0 to 6.
            Assert.Equal(day, Assert.Single(Calendar.AvailableDays).Id);
            Press(Claim);
            // After the last day there is no next one to wait for, so the claimed mark shows
            // instead.
            WaitFor(day < 6 ? "DailyLogin/*/Wait" : "DailyLogin/*/Claimed");
            Assert.Null(Shown(Badge));
            SkipTime(TimeSpan.FromDays(1));
        }
        Assert.Equal((3200, 11, 30), (Count("cur-money"), Count("cur-ticket"), Count("res-wood")));
        Assert.Equal("epic", Assert.Single(Get<Inventory>().Entity.Values.OfType<EquipmentItemEntity>()).Rarity!.Id);
        Assert.Null(Shown("Town/Calendar"));
    }

    [Fact]
    public void DaysAwayArePaidOnceDespiteALostReplyAndAKilledServer()
    {
        Play($"calendar {Id}");
        // 49 hours are two full days and one hour, so days 0, 1 and 2 are due and day 3 is not.
        RestartGame(TimeSpan.FromHours(49));
        Press("Town/Calendar");
        // The server carries out the claim and only the answer is lost. The second press below
        // must therefore bring the rewards without doubling them.
        using (Relay.Lose(Rpc.CLAIM))
        {
            Press(Claim);
            RunUntil(() => Texts().Contains("Connection Failed"));
        }
        RestartServer();
        RunUntil(() => Get<ISatellite>().Available);
        Press(Claim);
        WaitFor("DailyLogin/*/Wait");
        Assert.Equal((200, 30, 2), (Count("cur-money"), Count("res-wood"), Count("cur-ticket")));

        Press("DailyLogin/*/Close");
        RunUntil(() => Playing);

        // Asks the server directly, past the buttons, for the day that is not due yet.
        var early = Get<IntervalRewardSystem>().Claim(new IntervalRewardClaimPayload { Id = Id, Rewards = [3] }, default);
        Assert.Throws<RpcException>(() => Wait(early));
        Assert.NotEmpty(TakeErrors());
    }

    [Fact]
    public void AListEndsWhenTheServerRepeatsItsCursor()
    {
        var pages = 0;
        // The first page names the cursor "again" and so does the second. The entries of that
        // second page still count, but no third page may be added.
        var entries = Paging.ReadAllAsync<int>(_ => Task.FromResult<(IReadOnlyList<int>?, string?)>((++pages < 9 ? [pages] : null, "again")));
        Assert.Equal([1, 2], Wait(entries));
    }
}
