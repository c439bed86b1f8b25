using System.Collections;
using System.Collections.Generic;

namespace Engine.Tests.Objects;

public class HookOrderTests : EngineTest
{
    private static readonly List<string> Calls = [];

    public HookOrderTests() => Calls.Clear();

    [Fact]
    public void HooksComeInOrder()
    {
        var parent = new SceneObject("parent");
        parent.SetActive(false);
        parent.Add<Recorder>();
        new SceneObject("child", parent.Transform).Add<Recorder>();
        Assert.Empty(Calls);

        parent.SetActive(true);
        Expect("wake parent, wake child, enable parent, enable child");
        Frames(1, 0.04f);
        Expect("start parent, start child, step parent, step child, update parent, update child, late parent, late child");

        parent.SetActive(false);
        Expect("disable parent, disable child");
        Frames(1, 0.001f);
        Expect("");

        parent.SetActive(true);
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
    public void RoutinesStepAtOnceThenOncePerFrame()
    {
        var owner = new SceneObject("a").Add<Recorder>();
        Calls.Clear();
        owner.StartRoutine(Count());
        Expect("1");
        Frames(1, 0.001f);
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

    private sealed class Recorder : Component
    {
        protected override void Waking() => Calls.Add($"wake {Name}");
        protected override void Enabling() => Calls.Add($"enable {Name}");
        protected override void Disabling() => Calls.Add($"disable {Name}");
        protected override void Starting() => Calls.Add($"start {Name}");
        protected override void Stepping() => Calls.Add($"step {Name}");
        protected override void Updating() => Calls.Add($"update {Name}");
        protected override void LateUpdating() => Calls.Add($"late {Name}");
        protected override void Destroying() => Calls.Add($"destroy {Name}");
    }
}
