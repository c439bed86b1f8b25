/*
 * Checks the order in which a component's hooks run as its object is woken, stepped, disabled and
 * destroyed, and when routines resume among them. Recorder components write a line per hook into
 * the static list Calls; Expect compares the whole list with a text and empties it, so it covers
 * only what came since the last clearing. Frames advances the engine by a number of frames of a
 * given length, and that length decides whether a physics step falls inside.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Threading;

namespace Engine.Tests.Objects;

public class HookOrderTests : EngineTest
{
    private static readonly List<string> Calls = [];

    /// <summary>
    /// xUnit makes a new instance for each test case, so this empties the static list before the
    /// test begins.
    /// </summary>
    public HookOrderTests() => Calls.Clear();

    [Fact]
    public void HooksComeInOrder()
    {
        var parent = new SceneObject("parent");
        // Switched off before anything is added, so neither the parent's recorder nor the child's
        // wakes until the parent is switched on.
        parent.SetActive(false);
        parent.Add<Recorder>();
        new SceneObject("child", parent.Transform).Add<Recorder>();
        Assert.Empty(Calls);

        parent.SetActive(true);
        Expect("wake parent, wake child, enable parent, enable child");
        // 0.04 seconds is long enough for one physics step, hence the step calls; the frames of
        // 0.001 below bring none.
        Frames(1, 0.04f);
        Expect("start parent, start child, step parent, step child, update parent, update child, late parent, late child");

        parent.SetActive(false);
        Expect("disable parent, disable child");
        Frames(1, 0.001f);
        Expect("");

        parent.SetActive(true);
        // Destroying takes hold only at the end of the next frame: the object is still alive and
        // gets its updates before the disable and destroy calls come.
        parent.Destroy();
        Assert.True(parent.IsAlive());
        Expect("enable parent, enable child");
        Frames(1, 0.001f);
        Expect("update parent, update child, late parent, late child, disable parent, disable child, destroy parent, destroy child");
        Assert.False(parent.IsAlive());
    }

    [Fact]
    public void StartWaitsForAnActiveObject()
    {
        var item = new SceneObject("a");
        item.Add<Recorder>();
        item.SetActive(false);
        Frames(1, 0.001f);
        Expect("wake a, enable a, disable a");
        item.SetActive(true);
        Frames(1, 0.001f);
        Expect("enable a, start a, update a, late a");
    }

    [Fact]
    public void StartGoesByOrderNumberThenParentsFirst()
    {
        var parent = new SceneObject("parent");
        new SceneObject("child", parent.Transform).Add<Recorder>();
        parent.Add<Recorder>();
        // Added last and below the parent, yet started first through its order number of -1.
        new SceneObject("early", parent.Transform).Add<EarlyRecorder>();
        Calls.Clear();
        Frames(1, 0.001f);
        Assert.Equal(["start early", "start parent", "start child", "update early", "update child", "update parent"], Calls[..6]);
    }

    [Fact]
    public void NothingThatTheLastHooksDoOutlivesAScene()
    {
        SceneObject stubborn = null!, late = null!;
        var lifetime = CancellationToken.None;
        var loading = Scenes.Build("Street", () => stubborn = new SceneObject("stubborn"));
        Frames(2);
        Scenes.Active = loading.Result;
        var hooks = stubborn.Add<Recorder>();
        // These two hooks work against the unload: one switches the object on again as it goes
        // off, the other makes a new object while the old one is being destroyed.
        hooks.OnDisable = () => stubborn.SetActive(true);
        hooks.OnDestroy = () => (late, lifetime) = (new SceneObject("late").Add<Recorder>().Object, hooks.Lifetime);
        // This callback throws when the lifetime is cancelled, which is the one error taken at the
        // end.
        stubborn.Add<Recorder>().Lifetime.Register(() => throw new InvalidOperationException());
        Scenes.Unload(loading.Result);
        Frames(1);
        Calls.Clear();
        Frames(1);
        Expect("");
        Assert.Equal((false, false, true), (stubborn.IsAlive(), late.IsAlive(), lifetime.IsCancellationRequested));
        Assert.Single(TakeErrors());
    }

    [Fact]
    public void RoutinesMayShareAWaitAndSurviveOneThatFails()
    {
        var owner = new SceneObject("a").Add<Recorder>();
        var (second, over) = (new WaitSeconds(1), new List<string>());
        owner.StartRoutine(Note("first", second));
        Frames(6, 0.1f);
        owner.StartRoutine(Note("second", second));
        owner.StartRoutine(Note("failed", new FailingWait()));
        // After these frames 1.1 seconds have passed for the first routine but only 0.5 for the
        // second, so the shared wait must be timed per routine. The failing wait costs one error,
        // and its routine still runs on.
        Frames(5, 0.1f);
        Assert.Equal(["failed", "first"], over);
        Assert.Single(TakeErrors());

        IEnumerator Note(string name, object wait)
        {
            yield return wait;
            over.Add(name);
        }
    }

    [Fact]
    public void RoutinesStepAtOnceThenOncePerFrame()
    {
        var owner = new SceneObject("a").Add<Recorder>();
        Calls.Clear();
        owner.StartRoutine(Count());
        Expect("1");
        Frames(1, 0.001f);
        // Routines resume between update and late, and a yielded inner routine begins within the
        // same frame.
        Expect("start a, update a, 2, inner, late a");
        Frames(1, 0.001f);
        Expect("update a, 3, late a");

        static IEnumerator Count()
        {
            Calls.Add("1");
            yield return null;
            Calls.Add("2");
            yield return Inner();
            Calls.Add("3");
        }

        static IEnumerator Inner()
        {
            Calls.Add("inner");
            yield return null;
        }
    }

    private static void Expect(string calls)
    {
        Assert.Equal(calls, string.Join(", ", Calls));
        Calls.Clear();
    }

    private sealed class FailingWait : Wait
    {
        protected override bool KeepWaiting => throw new InvalidOperationException();
    }

    [Order(-1)]
    private sealed class EarlyRecorder : Recorder;

    private class Recorder : Component
    {
        public Action? OnDisable;
        public Action? OnDestroy;

        protected override void Waking() => Calls.Add($"wake {Name}");
        protected override void Enabling() => Calls.Add($"enable {Name}");
        protected override void Starting() => Calls.Add($"start {Name}");
        protected override void Stepping() => Calls.Add($"step {Name}");
        protected override void Updating() => Calls.Add($"update {Name}");
        protected override void LateUpdating() => Calls.Add($"late {Name}");

        protected override void Disabling()
        {
            Calls.Add($"disable {Name}");
            OnDisable?.Invoke();
        }

        protected override void Destroying()
        {
            Calls.Add($"destroy {Name}");
            OnDestroy?.Invoke();
        }
    }
}
