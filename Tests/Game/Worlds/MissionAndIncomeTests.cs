/*
 * Plays the missions that need a worker and the income that gathers by itself, through the popups
 * and through the services behind them. Each test sets its starting state with a Play script, then
 * moves time with RestartGame, which also closes the game, or with SkipTime. Relay stands between
 * game and server: it refuses a call, loses a reply or gives a made-up one, so the tests can see
 * what remains afterwards. Most results are read from BankMission, Income and the coin count of
 * WorldTest.
 */
using System;
using Corvane.Tickwell;
using Tarnwick.Rewards.Generators;
using Tarnwick.Server.RewardGenerators;
using Tarnwick.Server.Timers;
using Tarnwick.UIManagement.Popups.CityProfit;
using Tarnwick.UIManagement.Popups.Missions;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants;

namespace Tarnwick.Tests.Worlds;

public sealed class MissionAndIncomeTests : WorldTest
{
    private static MissionLocationEntity BankMission => City.Districts[2].MissionEntity;

    [Fact]
    public void AMissionNeedsAFreeWorkerAndRunsWhileTheGameIsClosed()
    {
        // Two running missions take both workers. The second has only 10 left, so a worker comes
        // free during the test.
        Play("half the city; mission city-0-dis-0; mission city-0-dis-1 left=10; have cur-campaigncoin 0");
        OpenPopup<MissionPopup>(new MissionPopupContext(City.Districts[2], City, 2));
        Press("Start");
        RunUntil(() => Texts().Contains("No Worker Available"));
        // The service is asked as well as the popup, since the refusal must not depend on the
        // button alone.
        AssertFails(Service.StartMissionAsync(BankMission, default));

        RunUntil(() => City.ActiveMissions.Length == 1);
        Press("Start");
        RunUntil(() => Texts().Contains("Mission Started"));
        // Slots count from 0. The mission in city-0-dis-0 still runs in slot 0, so the new one
        // takes slot 1, which the finished one left.
        Assert.Equal(1, BankMission.SlotIndex);
        AssertFails(Service.ClaimMissionAsync(BankMission, default));

        RestartGame(away: TimeSpan.FromHours(1));
        RunUntil(() => BankMission.Completed);
        Wait(Service.ClaimMissionAsync(BankMission, default));
        Assert.Equal((false, 10), (BankMission.Started, Count(Coins)));
    }

    [Fact]
    public void ALostReplyDoesNotAnswerTheNextMissionOrTheNextIncome()
    {
        Play("half the city; have cur-campaigncoin 0");
        var generators = Get<RewardGeneratorService>();
        // The server starts the mission and pays the income, but the game sees both calls fail.
        using (Relay.Lose(Rpc.World.START_MISSION)) AssertFails(Service.StartMissionAsync(BankMission, default));
        using (Relay.Lose(Rpc.RewardGenerator.CLAIM)) AssertFails(generators.ClaimAsync(Income, default));
        // These refreshes fetch what the server did behind the failed calls. Without them the game
        // would not know of the running mission or of the coins already paid.
        Wait(Get<TimerSystem>().RefreshAsync(default));
        Wait(Service.RefreshAsync(includeConfig: false, resetRiotStartedAt: true, default));
        Wait(generators.RefreshAsync(default));
        Assert.NotEqual(0, Count(Coins));

        SkipTime(TimeSpan.FromMinutes(10));
        RunUntil(() => BankMission.Completed);
        Wait(Service.ClaimMissionAsync(BankMission, default));
        Wait(Service.StartMissionAsync(BankMission, default));
        // If the second start were answered with the reply lost earlier, the mission would look
        // like the old one, which is already over. Two seconds are enough to tell them apart.
        Seconds(2);
        Assert.False(BankMission.Completed);
        // The 30 coins are what gathered in the ten skipped minutes. A repeat of the lost claim
        // would pay its old amount instead.
        Assert.Equal(30, Wait(generators.ClaimAsync(Income, default)).Items[0].Amount);
    }

    [Fact]
    public void TheExtraWorkerAllowsAThirdMission()
    {
        Play("half the city; mission city-0-dis-0; mission city-0-dis-1");
        OpenPopup<MissionPopup>(new MissionPopupContext(City.Districts[2], City, 2));
        Press("Hire");
        Press("ShopOffer/*/Buy");
        // The Hire button goes once the bought worker has arrived. Starting before that would
        // still find every worker busy.
        RunUntil(() => Shown("Hire") is null);
        Wait(Service.StartMissionAsync(BankMission, default));
        Assert.Equal(2, BankMission.SlotIndex);
    }

    /// <summary>
    /// Income runs at 2 coins a minute and the storage holds two hours of it. One hour gives 60 * 2
    /// = 120, while 30 hours stop at 2 * 60 * 2 = 240 and show the Max mark.
    /// </summary>
    [Theory]
    [InlineData(1, 60 * 2)]
    [InlineData(30, 2 * 60 * 2)]
    public void IncomeGathersWhileTheGameIsClosedUntilTheStorageIsFull(int hours, int coins)
    {
        Play("district city-0-dis-1; have cur-campaigncoin 0");
        RestartGame(away: TimeSpan.FromHours(hours));
        OpenPopup<CityProfitPopup>();
        Assert.Equal((coins, hours > 2), (Income.GetReward(Get<ISatellite>().Time).Items[0].Amount, Shown("Gathered/Max") is not null));
        using (Relay.Refuse(Rpc.RewardGenerator.CLAIM))
        {
            Press("Gathered/Claim");
            RunUntil(() => Texts().Contains("failed"));
        }
        TakeErrors();

        Press("Gathered/Claim");
        // The whole amount arrives after the refused attempt, so a failed claim leaves the storage
        // as it was.
        RunUntil(() => Count(Coins) == coins && Shown("Gathered/Max") is null);
        Press("Gathered/Claim");
        RunUntil(() => Texts().Contains("please wait!"));
    }

    [Fact]
    public void SpeedUpsCostGoldOnlyWhenGrantedAndReturnTheNextDay()
    {
        Play("have cur-goldcoin 100; have cur-campaigncoin 0");
        // The count resets at midnight, which must not pass before the test wants it to.
        RestartGame(away: Income.NextReset.CompleteAt - Get<ISatellite>().Time + TimeSpan.FromHours(1));
        var generators = Get<RewardGeneratorService>();
        // The gold may go only together with the reward. A refused rush therefore leaves all 100.
        using (Relay.Refuse(Rpc.RewardGenerator.CLAIM)) AssertFails(generators.RushAsync(Income, default));
        Assert.Equal(100, Count(Gold));

        OpenPopup<CityProfitPopup>();
        // Waiting for the count to fall to 2, 1 and 0 keeps each press from coming before the last
        // one is settled.
        for (var left = 2; left >= 0; left--)
        {
            Press("SpeedUp/Buy");
            RunUntil(() => Income.AvailableRushes == left);
        }
        AssertFails(generators.RushAsync(Income, default));
        // Three rushes took 60 of the 100 gold and paid 120 coins each, 360 in all.
        Assert.Equal((40, 3 * 120), (Count(Gold), Count(Coins)));

        SkipTime(TimeSpan.FromDays(1));
        RunUntil(() => Texts().Contains("daily: 3"));
    }

    /// <summary>
    /// An answer without the group counts as no rush used, so all 3 are left. With 2 used, 1 is
    /// left.
    /// </summary>
    [Theory]
    [InlineData("""{ "groups": {} }""", 3)]
    [InlineData("""{ "groups": { "campaign": { "paid_claims_used": 2, "next_reset_at": 0, "claimed_at": 5, "generators": {} } } }""", 1)]
    public void AListWithoutTheGroupOrItsResetIsNoError(string reply, int rushes)
    {
        Play();
        // Neither answer holds a usable reset time, the second having 0, so the time known before
        // must stay.
        var reset = Income.NextReset.CompleteAt;
        Relay.Rule = request => request.Calls(Rpc.RewardGenerator.LIST) ? Relay.Answer(200, reply) : Relay.Pass(request);
        Wait(Get<RewardGeneratorSystem>().RefreshAsync(includeConfig: false, default));
        Assert.Equal((rushes, reset), (Income.AvailableRushes, Income.NextReset.CompleteAt));
    }
}
