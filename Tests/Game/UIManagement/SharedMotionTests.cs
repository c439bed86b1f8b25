/*
 * Checks helpers shared by many widgets: a button that runs a server call, a list of requirements
 * that follows the inventory, retries with growing pauses, and subscriptions that end with their
 * owner. The tests play the other side themselves, with unfinished tasks, a counter or an event,
 * and move time on to see what has happened by then. Offline takes the network away for the length
 * of a using block.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Gallery.Views;
using Tarnwick.Economy;
using Tarnwick.Server.Backend.Network;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility;
using Utility.Exceptions;
using static Gallery.Views.WidgetViews;

namespace Tarnwick.Tests.UIManagement;

public sealed class SharedMotionTests : GameTest
{
    [Fact]
    public void AServerButtonMakesOneCallAtATimeAndAlwaysComesBack()
    {
        Play();
        var page = Open("UI/Gallery/Widgets/Timers");
        var buy = Find<ServerButton>("Times/Buy");
        var (calls, done) = (new List<TaskCompletionSource>(), 0);
        // Each accepted press adds an unfinished task, so the test chooses when and how the server
        // answers.
        buy.Button.OnClick.Add(() => buy.Run(_ =>
        {
            calls.Add(new TaskCompletionSource());
            return calls[^1].Task;
        }, () => done++));

        foreach (var failure in (Exception[])[new RpcException(), new InvalidOperationException("a bug")])
        {
            calls.Clear();
            Press(buy.Button);
            // A second click while the first call is open must not start another.
            buy.Button.Click();
            Assert.Equal((1, true), (calls.Count, buy.Button.Loading));
            calls[0].SetException(failure);
            Seconds(0.5f);
            Assert.Contains("failed", Texts());
            Assert.Equal((0, false), (done, buy.Button.Loading));
            // A failed call is an expected outcome and logs nothing, while any other exception is
            // a bug and must be logged. The player sees "failed" in both cases, and the button is
            // free again.
            Assert.Equal(failure is RpcException ? 0 : 1, TakeErrors().Count);
            Seconds(2);
        }

        using (new Offline())
        {
            // Without a connection the call is not made, so calls still has the single entry of
            // the last failed round.
            Press(buy.Button);
            Seconds(0.3f);
            Assert.Contains("Not available", Texts());
            Assert.Single(calls);
        }

        // That old entry is calls[0], so this press makes calls[1] and the next one calls[2].
        Press(buy.Button);
        calls[1].SetResult();
        Frames(2);
        Assert.Equal(1, done);

        // A view that is gone hears nothing of the answer.
        Press(buy.Button);
        page.Destroy();
        Frames(2);
        calls[2].SetResult();
        Frames(2);
        Assert.Equal(1, done);
    }

    [Fact]
    public void RequirementsFollowTheInventoryAndOnlyUnmetRowsBounce()
    {
        Play(WidgetViews.SavedGame);
        var list = Open("UI/Kit/RequirementList").Get<RequirementList>()!;
        list.Show([Stack("res-wood", 10), Stack("cur-money", 20000)]);
        var (wood, money) = (list.Rows.First(), list.Rows.Last());
        Assert.EndsWith("<color=#A7F42A>12</color>/10", wood.ValueText.Text);
        Assert.EndsWith("<color=#FF7F7F>15K</color>/20K", money.ValueText.Text);
        // Wood has 12 of 10 and stays as it is. Money has 15K of 20K, so its row grows to 1.05 at
        // once.
        list.PopUnmet();
        Assert.Equal((1, 1.05f), (wood.Transform.LocalScale.X, money.Transform.LocalScale.X));

        // 12 - 3 = 9 is below the 10 required, so the row must change its colour and state without
        // another Show.
        Get<Inventory>().Remove(Stack("res-wood", 3));
        Assert.EndsWith("<color=#FF7F7F>9</color>/10", wood.ValueText.Text);
        Assert.True(wood.UITextPairRequest.NotSatisfied);
    }

    [Fact]
    public void ARetryPausesLongerEachTimeUntilItSucceedsOrIsCancelled()
    {
        // Time in the game stands still, so the pauses below must run in real time.
        Time.Scale = 0;
        var calls = 0;
        var repeated = Retry.UntilDone(_ => ++calls < 3 ? throw new RpcException() : Task.CompletedTask, default);
        // The checks fall at 1.8, 2.2, 5.7 and 6.3 seconds in all. The second call thus comes
        // around 2 seconds and the third around 6, which makes pauses of about 2 and 4 seconds.
        foreach (var (seconds, expected) in ((float, int)[])[(1.8f, 1), (0.4f, 2), (3.5f, 2), (0.6f, 3)])
        {
            Seconds(seconds);
            Assert.Equal(expected, calls);
        }
        Assert.True(repeated.IsCompletedSuccessfully);

        using var session = new CancellationTokenSource();
        var cancelled = Retry.AfterPause(_ => Task.FromResult(++calls), session.Token);
        // Cancelled during its pause, the retry must never call the function, so the count stays
        // at 3.
        session.Cancel();
        Seconds(3);
        Assert.Equal((3, true), (calls, cancelled.IsCanceled));
    }

    [Fact]
    public void SubscriptionsEndWithAClearOrWithTheirOwner()
    {
        var (owner, source, calls) = (new SceneObject("View"), new AuthoredEvent(), 0);
        var subscriptions = new Subscriptions(owner.Transform);
        // The same object is used again after Clear, then ended by destroying its owner. In each
        // round the first Invoke counts and the second does not, which makes 2.
        foreach (var end in (Action[])[subscriptions.Clear, owner.Destroy])
        {
            subscriptions.Add(source, () => calls++);
            source.Invoke();
            end();
            Frames(1);
            source.Invoke();
        }
        Assert.Equal(2, calls);
    }
}

/// <summary>Takes the running game offline until it is disposed.</summary>
internal sealed class Offline : IDisposable
{
    public Offline() => Set(online: false);

    public void Dispose() => Set(online: true);

    private static void Set(bool online)
    {
        Get<ForceNetworkProbe>().Online = online;
        // The rest of the game learns of the change with a delay, so a test may go on only once it
        // shows there.
        RunUntil(() => Get<Corvane.Tickwell.ISatellite>().Available == online);
    }
}
