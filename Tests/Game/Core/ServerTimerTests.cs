using System;
using Tarnwick.Core;
using Tarnwick.Core.Timers;

namespace Tarnwick.Tests.Core;

/// <summary>What popups do with timers, against the real server.</summary>
public sealed class ServerTimerTests : PlayTest
{
    [Fact]
    public void ACountdownFollowsWhatTheServerAccepts()
    {
        SignIn();
        var game = Container("Game")!;
        var (service, supervisor, rules) = (game.Get<TimerService>(), game.Get<Supervisor>(), game.Get<IConfig>());
        var seconds = rules.SkipAdAvailableMax;

        Wait(service.StartAsync(new StartTimerRequest("booster", "PlayerBooster", seconds), default));
        Assert.True(supervisor.TryGet("booster", out var timer));
        Wait(service.SkipAsync(timer, default));
        Assert.Equal(TimeSpan.FromSeconds(seconds + 2 - rules.SkipSeconds), timer.CompleteAt - timer.StartedAt);

        var unknown = supervisor.Create(null, 600);
        Wait(service.CompleteAsync(unknown, default));
        Assert.False(unknown.Completed);
        Assert.StartsWith("[TimerSystem] tarnwick/v1/timer_complete", Assert.Single(TakeErrors()).Message);

        Wait(service.DisposeAsync(timer, default));
        Assert.False(supervisor.TryGet("booster", out _));
    }
}
