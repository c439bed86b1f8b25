/*
 * Tests a manager that runs coroutines or background work under a handle, with at most one run per
 * handle at a time. Run replaces what the handle was doing, and a run ends with its stop callback,
 * then gives up the handle, and then completes if it was not cut short. The tests write steps and
 * callbacks into one list, so that its order is the thing being checked. Coroutines advance by
 * simulated frames; work on other threads also needs real time.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Threading;
using Corvane.ProcessManagement;
using Engine;
using Engine.Tests;

namespace Packages.Tests.Processes;

public class ProcessManagerTests : EngineTest
{
    private readonly ProcessManager _manager = new SceneObject("Processes").Add<ProcessManager>();
    private readonly ProcessHandle _handle = new("Test");
    private readonly List<string> _calls = [];

    private void Run(IEnumerator routine, string name = "") =>
        _manager.Run(_handle, routine, () => Note(name + "complete"), () => Note(name + "stop"));

    /// <summary>
    /// Adds the handle's state at the moment of the call: running, held when it is still registered
    /// but no longer running, or gone. This shows that stop comes before the release and completion
    /// after it.
    /// </summary>
    private void Note(string call) => _calls.Add($"{call} {(_manager.Running(_handle) ? "running" : _manager.Contains(_handle) ? "held" : "gone")}");

    /// <summary>
    /// Notes one step per frame and needs one more advance to end: Steps(2) steps inside Run and in
    /// the first frame, and finishes in the second.
    /// </summary>
    private IEnumerator Steps(int count, string name = "step")
    {
        for (var i = 0; i < count; i++)
        {
            _calls.Add(name);
            yield return null;
        }
    }

    [Fact]
    public void StopsThenReleasesThenCompletes()
    {
        Run(Steps(2));
        Assert.Equal(["step"], _calls);
        Assert.True(_manager.Running(_handle));
        Frames(2);
        Assert.Equal(["step", "step", "stop held", "complete gone"], _calls);
    }

    [Fact]
    public void CompletesInsideRunWhenNothingWaits()
    {
        Run(Steps(0));
        Assert.Equal(["stop held", "complete gone"], _calls);
    }

    [Fact]
    public void ANewRunReplacesTheOldOne()
    {
        Run(Steps(9, "a"), "a ");
        Run(Steps(1, "b"), "b ");
        // The old run is stopped before the new one takes its first step, and its completion is
        // never called.
        Assert.Equal(["a", "a stop held", "b"], _calls);
        Frames(3);
        Assert.Equal(["a", "a stop held", "b", "b stop held", "b complete gone"], _calls);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ARoutineMayStartItsOwnSuccessor(bool inFirstStep)
    {
        // The nested Run replaces the routine that is calling it, in one case while the outer Run
        // is still in its first step. The current step goes on to its next yield, but the routine
        // is not resumed after that.
        Run(First(), "a ");
        Frames(4);
        Assert.Equal(["a stop held", "b", "end of step", "b stop held", "b complete gone"], _calls);

        IEnumerator First()
        {
            if (!inFirstStep) yield return null;
            Run(Steps(1, "b"), "b ");
            _calls.Add("end of step");
            yield return null;
            _calls.Add("never");
        }
    }

    [Fact]
    public void ANewRunAlsoReplacesWhatAStopCallbackStarts()
    {
        // Stopping a starts c from within the replacing Run. That call must stop c as well before
        // it starts b, or two runs would share the handle.
        _manager.Run(_handle, Steps(9, "a"), null, () => Run(Steps(9, "c"), "c "));
        Run(Steps(9, "b"), "b ");
        Assert.Equal(["a", "c", "c stop held", "b"], _calls);
        Frames(1);
        Assert.Equal("b", _calls[^1]);
    }

    [Fact]
    public void KillingAndDisablingStopWithoutCompletion()
    {
        Run(Steps(9), "a ");
        _manager.Kill(_handle);
        // The second Kill finds nothing to stop, so the stop callback is heard once.
        _manager.Kill(_handle);
        Run(Steps(9), "b ");
        _manager.Object.SetActive(false);
        Frames(2);
        Assert.Equal(["step", "a stop held", "step", "b stop held"], _calls);
        Assert.False(_manager.Contains(_handle));
    }

    [Fact]
    public void AFailureEndsItsRoutineOnly()
    {
        // Two routines share one run. The first fails in its nested routine, but the other still
        // takes its three steps, and completion follows even though the stop callback throws.
        _manager.Run(_handle, [Outer(), Steps(3)], () => Note("complete"), () => throw new InvalidOperationException("stop"));
        Frames(5);
        Assert.Equal(["step", "step", "step", "complete gone"], _calls);
        Assert.Collection(
            TakeErrors(),
            line => Assert.StartsWith("[P] Test coroutine threw an exception: System.InvalidOperationException: inner", line.Message),
            line => Assert.StartsWith("[P] Test -> OnStop threw an exception: ", line.Message));

        static IEnumerator Outer()
        {
            yield return null;
            yield return Inner();
        }

        static IEnumerator Inner()
        {
            yield return null;
            throw new InvalidOperationException("inner");
        }
    }

    [Fact]
    public void HandsOverResultsOfOtherThreads()
    {
        var (caller, worker, result) = (Environment.CurrentManagedThreadId, 0, 0);
        // The body returns its thread's id, which is never 0, so 0 can stand for no result yet.
        // The result must arrive on the thread that runs the frames.
        _manager.Run(_handle, () => worker = Environment.CurrentManagedThreadId, (int value) =>
        {
            result = value;
            Assert.Equal(caller, Environment.CurrentManagedThreadId);
        }, () => Note("stop"));
        FramesUntil(() => result != 0);
        Assert.NotEqual(caller, worker);
        Assert.Equal(worker, result);
        Assert.Equal(["stop held"], _calls);
    }

    [Fact]
    public void StoppingWaitsForTheOtherThread()
    {
        var ended = false;
        using var started = new ManualResetEventSlim();
        // The body ends only after it sees the cancellation and sleeps a little longer. The flag
        // is therefore set after Kill only if Kill waits for the thread.
        _manager.Run(_handle, token =>
        {
            started.Set();
            token.WaitHandle.WaitOne();
            Thread.Sleep(20);
            ended = true;
        }, () => Note("complete"), () => Note("stop"));
        // Without this wait, Kill could come before the body has begun.
        started.Wait();
        _manager.Kill(_handle);
        Assert.True(ended);
        Frames(3);
        Assert.Equal(["stop held"], _calls);
    }

    [Fact]
    public void AFailureOnAnotherThreadIsLoggedAndStops()
    {
        _manager.Run(_handle, () => throw new InvalidOperationException("body"), () => Note("complete"), () => Note("stop"));
        FramesUntil(() => _calls.Count > 0);
        Assert.Equal(["stop held"], _calls);
        Assert.StartsWith("[P] Test action threw an exception: ", Assert.Single(TakeErrors()).Message);
    }

    /// <summary>
    /// Runs frames until the condition holds, sleeping in between so that other threads get real
    /// time. It gives up after 2000 frames, and the last check then fails the test instead of
    /// hanging it.
    /// </summary>
    private static void FramesUntil(Func<bool> done)
    {
        for (var i = 0; i < 2000 && !done(); i++)
        {
            Frames(1);
            Thread.Sleep(1);
        }
        Assert.True(done());
    }
}
