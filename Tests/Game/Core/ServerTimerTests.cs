/*
 * Checks the game's time and its countdowns after a real sign-in, while the clocks of the device
 * and the server are moved apart. MinutesAhead compares the Satellite's time with the device's
 * clock. The clocks are moved before SignIn where a standing difference is tested, and after it
 * where a correction during play is.
 */
using System;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Timers;

namespace Tarnwick.Tests.Core;

/// <summary>What popups do with timers, against the real server.</summary>
public sealed class ServerTimerTests : PlayTest
{
    private const string Booster = "PlayerBooster_Timer";

    [Theory]
    [InlineData(3)]
    [InlineData(-3)]
    public void TimeIsTheServersWhateverTheDeviceSays(int hours)
    {
        Server.Running.Clock.Advance(TimeSpan.FromHours(hours));
        SignIn();
        // With 3 hours this is 179 to 181 minutes, with -3 it is -181 to -179; the margin covers
        // the sign-in.
        Assert.InRange(MinutesAhead(), hours * 60 - 1, hours * 60 + 1);
    }

    [Fact]
    public void AClockThatIsSetRightDuringPlayIsRightAtOnce()
    {
        GameRun.Clock.Advance(TimeSpan.FromHours(-3));
        SignIn();
        Assert.InRange(MinutesAhead(), 178, 181);
        GameRun.Clock.Advance(TimeSpan.FromHours(3));
        // No frame runs between the change and this line, so the difference must be worked out on
        // reading, not at the next update.
        Assert.Equal(0, MinutesAhead());
        Assert.Equal(GameRun.Clock.GetUtcNow(), Server.Running.Clock.UtcNow);
    }

    [Fact]
    public void ACountdownFollowsWhatTheServerAccepts()
    {
        SignIn();
        var game = Container("Game")!;
        var (service, supervisor, rules) = (game.Get<TimerService>(), game.Get<Supervisor>(), game.Get<IConfig>());

        Wait(service.StartAsync(new StartTimerRequest(Booster, "PlayerBooster", 180), default));
        Assert.True(supervisor.TryGet(Booster, out var timer));
        Wait(service.SkipAsync(timer, default));
        // 180 seconds were asked for and the client's countdown has 2 more; a skip takes
        // SkipSeconds off that.
        Assert.Equal(TimeSpan.FromSeconds(182 - rules.SkipSeconds), timer.CompleteAt - timer.StartedAt);

        // Made on the client only. The server refuses to complete it, so it must stay open and
        // leave one error.
        var unknown = supervisor.Create(null, 600);
        Wait(service.CompleteAsync(unknown, default));
        Assert.False(unknown.Completed);
        Assert.StartsWith("[TimerSystem] tarnwick/v1/timer_complete", Assert.Single(TakeErrors()).Message);

        Wait(service.DisposeAsync(timer, default));
        Assert.False(supervisor.TryGet(Booster, out _));
    }

    private static double MinutesAhead() => (Container("Game")!.Get<Satellite>().Time - WallClock.UtcNow).TotalMinutes;
}
