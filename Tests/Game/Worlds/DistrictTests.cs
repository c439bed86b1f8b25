/*
 * Plays a city's districts through claim, riot, loss and reclaim, with chosen server calls refused
 * or their replies lost on the way. A test first sets the game up with a Play script, then drives
 * Service and reads the outcome from the district entities, the income generators and the money.
 * Statement order is the scenario: time skips, refreshes and restarts move the same game forward,
 * so moving a line changes what the later asserts see. RunUntil stands where a result arrives some
 * frames later, while a plain assert demands it at once.
 */
using System;
using System.Linq;
using Tarnwick.Features;
using Tarnwick.Rewards.Generators;
using Tarnwick.Server.Mail;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Locations.Riots;
using static Tarnwick.Worlds.Districts.DistrictState;
using Rpc = Tarnwick.Utility.Constants.ServerRpcConstants;

namespace Tarnwick.Tests.Worlds;

public sealed class DistrictTests : WorldTest
{
    /// <summary>
    /// Leaves the hill as the next district to win: the two named here and the first one count as
    /// claimed.
    /// </summary>
    private const string UpToTheHill = "district city-0-dis-1 city-0-dis-2";

    /// <summary>
    /// Looked up again at each use, so a test need not hold an entity across RestartGame.
    /// </summary>
    private static DistrictEntity Hill => City.Districts[3];
    private static DistrictState[] States => [.. City.Districts.Select(district => district.State)];

    [Fact]
    public void AClaimIsFinishedEvenWhenTheCallsAfterItFail()
    {
        // One heist of the third district is left to win, and the empty purse makes the 400
        // asserted below the reward alone.
        Play("district city-0-dis-1; heist heist-branch; have cur-money 0");
        Assert.Equal([Claimed, Claimed, Accessible, Locked, Locked], States);
        Win(City.Districts[2].Heists[1]);
        Assert.Equal([Claimed, Claimed, Pending, Locked, Locked], States);

        string? claimed = null;
        Service.OnDistrictClaimed += id => claimed = id;
        // The claim itself gets through, and the two calls that follow it are refused. The reward
        // items must still come back.
        using (Relay.Refuse(Rpc.RewardGenerator.LIST))
        using (Relay.Refuse(Rpc.Features.UNLOCK))
            Assert.NotEmpty(Wait(Service.ClaimDistrictAsync("city-0", "city-0-dis-2", default)).Items);
        TakeErrors();
        Assert.Equal([Claimed, Claimed, Claimed, Accessible, Locked], States);
        Assert.Equal(("city-0-dis-2", 400), (claimed, Count(Money)));
        // The refusals have ended here, so the raids and the third generator must arrive without a
        // second claim.
        RunUntil(() => Get<FeatureService>().Unlocked(FeatureConstants.RAIDS) && Income.Generators.Count() == 3);
    }

    [Fact]
    public void AClaimWhoseReplyWasLostIsFinishedByTheNextList()
    {
        Play("district city-0-dis-1; heist heist-branch heist-freight; have cur-money 0");
        var claims = 0;
        Service.OnDistrictClaimed += _ => claims++;
        // The server carries out the claim but its answer never arrives, so the caller sees a
        // failure.
        using (Relay.Lose(Rpc.World.CLAIM_DISTRICT)) AssertFails(Service.ClaimDistrictAsync("city-0", "city-0-dis-2", default));
        // The first refresh has to finish the claim. The second shows that neither the event nor
        // the 400 is given twice.
        for (var i = 0; i < 2; i++) Wait(Service.RefreshAsync(includeConfig: false, resetRiotStartedAt: true, default));
        Assert.Equal((1, 400, 3, true), (claims, Count(Money), Income.Generators.Count(), Get<FeatureService>().Unlocked(FeatureConstants.RAIDS)));
    }

    [Fact]
    public void AStartCostsItsFuelOnceAfterALostReplyAndTheTankRefills()
    {
        Play("have en-fuel 30");
        var heist = City.Districts[1].Heists[0];
        var fuel = heist.RequiredEnergy[0].Item!;
        using (Relay.Lose(Rpc.World.START_HEIST)) AssertFails(Service.StartHeistAsync(heist, default));
        Win(heist);
        Seconds(1);
        Assert.True(heist.Completed);
        // 30 less one payment is 25, and one unit may have refilled since. A second payment would
        // fall below the range.
        Assert.InRange(fuel.Count, 25, 26);
        SkipTime(TimeSpan.FromMinutes(2));
        RunUntil(() => fuel.Count == 30);
    }

    [Fact]
    public void ARiotArrivesAfterTheClaimAndStaysGoneOnceItIsPutDown()
    {
        Play($"{UpToTheHill}; heist heist-cellar heist-garden");
        Wait(Service.ClaimDistrictAsync("city-0", Hill.Id, default));
        Seconds(8);
        Assert.False(Hill.Rioting);
        RunUntil(() => Hill.Rioting);
        // One decimal place allows about three minutes either way around 24 hours.
        Assert.Equal(24, Get<Tarnwick.Core.Supervisor>().GetRemainingDuration(Hill.RiotTimer!).TotalHours, 1);
        // A district in riot refuses its mission.
        AssertFails(Service.StartMissionAsync(Hill.MissionEntity, default));

        var riot = Hill.Riots[0];
        Wait(Service.StartRiotAsync(riot, default));
        FinishObjectives(riot);
        // The server has already counted this completion, so the same call made again must succeed
        // and not fail as a repeat.
        using (Relay.Lose(Rpc.World.CLAIM_RIOT)) AssertFails(Service.CompleteRiotAsync((RiotId)riot.Id, default));
        Wait(Service.CompleteRiotAsync((RiotId)riot.Id, default));
        Assert.True(riot.Pending);
        Assert.Null(Hill.RiotTimer);

        // Only time in the game brings the next riot closer.
        RestartGame(away: TimeSpan.FromDays(2));
        Assert.Equal(Claimed, Hill.State);
        Seconds(3);
        Assert.Empty(Hill.Riots);
        // Two days away brought no riot, but some two hours of play, skipped minute by minute,
        // must.
        for (var minute = 0; minute < 121; minute++)
        {
            SkipTime(TimeSpan.FromMinutes(1));
            // The server answers in order, so it has seen this minute before the next one is skipped.
            Wait(Get<RewardGeneratorService>().RefreshAsync(default));
        }
        RunUntil(() => Hill.Rioting);
    }

    /// <summary>
    /// The deadline passes either while the game runs or while it is closed, and both must end
    /// alike.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnOverdueRiotCostsTheDistrictUntilItsHeistsAreWonAgain(bool overnight)
    {
        Play($"{UpToTheHill}; riot city-0-dis-3 left=30; have cur-money 0");
        Assert.Equal((true, 4), (Hill.Rioting, Income.Generators.Count()));
        if (overnight) RestartGame(away: TimeSpan.FromHours(9));
        else SkipTime(TimeSpan.FromSeconds(31));

        RunUntil(() => Hill.State == Accessible && Income.Generators.Count() == 3);
        // The loss clears the heists and locks the district behind, yet raids once unlocked stay
        // so.
        Assert.Equal((false, 0, true, Locked), (Hill.Rioting, Hill.CompletedHeistCount, Hill.RaidsUnlocked, States[4]));
        Assert.Single(Get<MailRepository>().Get(), letter => letter.Subject == "Notice of a slight loss");

        foreach (var heist in Hill.Heists) Win(heist);
        // Winning the district back restores its generator but pays no reward a second time.
        Assert.Empty(Wait(Service.ClaimDistrictAsync("city-0", Hill.Id, default)).Items);
        Assert.Equal((Claimed, 4), (Hill.State, Income.Generators.Count()));
    }

    [Fact]
    public void ARiotThatWasStartedInTimeMayEndAfterItsDeadline()
    {
        Play($"{UpToTheHill}; riot city-0-dis-3 left=30");
        var riot = Hill.Riots[0];
        Wait(Service.StartRiotAsync(riot, default));
        // 100 seconds is well past the 30 that were left, but the riot was started before they ran
        // out.
        SkipTime(TimeSpan.FromSeconds(100));
        Assert.True(riot.Overdue);
        FinishObjectives(riot);
        Wait(Service.CompleteRiotAsync((RiotId)riot.Id, default));
        // The refresh checks that the server's list also keeps the district claimed.
        Wait(Service.RefreshAsync(includeConfig: false, resetRiotStartedAt: true, default));
        Assert.Equal((Claimed, false), (Hill.State, Hill.Cooldown));
    }

    [Fact]
    public void TheBannerShowsTheIncomeAndThenTheRiot()
    {
        Play($"everything open; {UpToTheHill}; heist heist-cellar heist-garden");
        Wait(Service.ClaimDistrictAsync("city-0", Hill.Id, default));
        OpenMap();
        ClickDistrict("MarketHill");
        RunUntil(() => Text("DistrictProgress/*/Title")?.EndsWith(" 60/h", StringComparison.Ordinal) == true);

        // The map deselects a district when its riot breaks out.
        RunUntil(() => Hill.Rioting);
        Seconds(2);
        ClickDistrict("MarketHill");
        WaitFor("DistrictProgress/*/Riot");
        Assert.StartsWith("CONTROL", Text("DistrictProgress/*/Title"));

        // One hour more than a riot lasts.
        SkipTime(TimeSpan.FromHours(25));
        RunUntil(() => Hill.State == Accessible && Shown("DistrictProgress/*/Riot") is null);
    }
}
