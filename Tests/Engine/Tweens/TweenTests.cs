/*
 * Checks the values and callbacks of tweens and sequences after a known stretch of time. Tell
 * hooks a tween's life events up to the _heard list, whose order is then compared, and Pass lets
 * time run in frames of a hundredth of a second. Where the frame length itself matters, the tests
 * call Frames with coarse steps of 0.1.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading;

namespace Engine.Tests;

public sealed class TweenTests : EngineTest
{
    private readonly List<string> _heard = [];

    [Fact]
    public void ATweenReadsItsStartWhenItFirstRunsAndTellsEachStepOfItsLife()
    {
        var thing = new SceneObject("Thing").Transform;
        Tell(thing.MoveTo(new Vector3(10, 0, 0), 1).Ease(Ease.Linear).Delay(0.5f), "move");
        // Moved after the tween was made but before its delay is over, so 8 must become the start,
        // not 0.
        thing.Position = new Vector3(8, 0, 0);
        Frames(6, 0.1f);
        // The start has been read by now, so this outside change is simply overwritten by the next
        // frame.
        thing.Position = new Vector3(0, 0, 0);
        Assert.Equal(["move started", "move played"], _heard.GetRange(0, 2));
        Frames(5, 0.1f);
        // After 1.1 seconds, less the delay of 0.5, the tween is 0.6 along: 8 + 0.6 * 2 = 9.2.
        Assert.Equal(9.2f, thing.Position.X, 0.01f);
        Frames(6, 0.1f);
        Assert.Equal(new Vector3(10, 0, 0), thing.Position);
        Assert.Equal(["move completed", "move killed"], _heard[^2..]);
    }

    /// <summary>
    /// Three loops of one second from 0 to 10. At 1.75 Yoyo is 0.75 into its way back, so 2.5,
    /// while Incremental has added a full 10 and gives 17.5. Past the end the last value stays: 10
    /// after there, back and there again, 30 after three increments.
    /// </summary>
    [Theory]
    [InlineData(LoopKind.Restart, 2.5f, 5)]
    [InlineData(LoopKind.Yoyo, 1.75f, 2.5f)]
    [InlineData(LoopKind.Yoyo, 3, 10)]
    [InlineData(LoopKind.Incremental, 1.75f, 17.5f)]
    [InlineData(LoopKind.Incremental, 4, 30)]
    public void Loops(LoopKind kind, float seconds, float expected)
    {
        var value = 0f;
        Tweens.Run(0, 10, 1, v => value = v).Ease(Ease.Linear).Loop(3, kind);
        Pass(seconds);
        Assert.Equal(expected, value, 0.01f);
    }

    [Fact]
    public void ASequenceRunsItsPartsInOrderEvenWhenAFrameSkipsOverThem()
    {
        float first = 0, second = 0;
        var sequence = new Sequence()
            .Append(Tell(Tweens.Run(0, 1, 0.1f, v => first = v), "first"))
            .Join(Tweens.Later(0.05f, () => _heard.Add("beside")))
            .Wait(0.02f)
            .Call(() => _heard.Add("between"))
            .Append(Tell(Tweens.Run(0, 1, 1, v => second = v).Ease(Ease.Linear), "second"))
            .Unscaled();
        // 0.1 for the first part, 0.02 of waiting and 1 for the second. The joined call runs
        // beside the first part and adds nothing.
        Assert.Equal(1.12f, sequence.Duration, 0.0001f);
        Tell(sequence, "all");
        // Stops scaled time, so only an unscaled sequence can move.
        Time.Scale = 0;
        Frames(3, 0.1f);
        // Due at 0.05, "beside" still comes after "first completed": one frame of 0.1 covers both,
        // and they are told in the order they were added.
        Assert.Equal(
            ["all started", "all played", "first started", "first played", "first completed", "beside", "between", "second started", "second played"], _heard);
        // Of the 0.3 seconds, 0.12 went to the earlier parts, which leaves 0.18 for the second.
        Assert.Equal((1, 0.18f), (first, MathF.Round(second, 3)));

        sequence.Pause();
        Frames(3, 0.1f);
        sequence.Play();
        Assert.Equal((0.18f, "all played"), (MathF.Round(second, 3), _heard[^1]));
        // Completes at once, without a frame. The parts are killed before the sequence that holds
        // them.
        sequence.Finish();
        Assert.Equal(1, second);
        Assert.Equal(["second completed", "all completed", "first killed", "second killed", "all killed"], _heard[^5..]);
    }

    [Fact]
    public void ASequenceRepeatsAndRunsBack()
    {
        float left = 0, right = 0;
        new Sequence().Append(Tweens.Run(0, 1, 1, v => left = v).Ease(Ease.Linear)).Append(Tweens.Run(0, 1, 1, v => right = v).Ease(Ease.Linear))
            .Loop(kind: LoopKind.Yoyo);
        Pass(2.5f);
        // One pass takes two seconds, so at 2.5 the sequence is half a second into its way back,
        // with the right part half undone and the left one untouched.
        Assert.Equal((1, 0.5f), (left, MathF.Round(right, 2)));
        Pass(1);
        Assert.Equal((0.5f, 0), (MathF.Round(left, 2), right));
        // The first sequence would otherwise go on writing to left.
        Tweens.KillAll();

        var calls = 0;
        new Sequence().Append(Tweens.Run(0, 1, 1, v => left = v).Ease(Ease.Linear)).Call(() => calls++).Loop();
        Pass(2.5f);
        // Two passes have ended and made their calls; the third is half done.
        Assert.Equal((0.5f, 2), (MathF.Round(left, 2), calls));
    }

    [Fact]
    public void ATweenMayBeKilledReplacedAndLedElsewhereWhileItRuns()
    {
        var thing = new SceneObject("Thing").Transform;
        var scale = thing.ScaleTo(0, 1).From(Vector3.One * 3).Ease(Ease.Linear);
        // From takes effect at once, before a frame has run.
        Assert.Equal(3, thing.LocalScale.X);
        Pass(0.5f);
        scale.ChangeEnd(Vector3.One * 2.5f);
        Pass(0.5f);
        // The scale was 1.5 when the end changed. From there the tween runs its full second anew,
        // so half a second brings it midway to 2.5, which is 2.
        Assert.Equal(2, thing.LocalScale.X, 0.02f);
        Tween? next = null;
        // Kills the tween from its own callback. The ??= keeps a further call from making a second
        // replacement.
        scale.OnUpdate(() =>
        {
            scale.Kill();
            next ??= thing.ScaleTo(5, 0.1f).OnStart(() => throw new InvalidOperationException("faulty"));
        });
        Pass(0.3f);
        Assert.Equal(5, thing.LocalScale.X);
        // The exception thrown in OnStart is reported once and doesn't keep the replacement from
        // reaching 5.
        Assert.Contains("faulty", Assert.Single(TakeErrors()).Message, StringComparison.Ordinal);

        Tell(thing.MoveLocalXTo(5, 1), "move");
        thing.Object.Destroy();
        Frames(2);
        Assert.Equal("move killed", _heard[^1]);
    }

    [Fact]
    public void WaitingForATweenEndsWithItAndCancellingKillsIt()
    {
        var waited = Tweens.Later(0.1f, () => { }).WaitForEnd();
        Pass(0.2f);
        Assert.True(waited.IsCompletedSuccessfully);

        using var stop = new CancellationTokenSource();
        var tween = Tweens.Later(1, () => { });
        waited = tween.WaitForEnd(stop.Token);
        stop.Cancel();
        Frames(2);
        Assert.Equal((true, false), (waited.IsCanceled, tween.IsActive));
    }

    [Fact]
    public void EveryEaseLeadsFromStartToEnd()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0, Eases.Apply(ease, 0), 0.0001f);
            Assert.Equal(1, Eases.Apply(ease, 1), 0.0001f);
        }
        var thing = new SceneObject("Thing").Transform;
        thing.JumpTo(new Vector3(2, 0, 0), 3, 1, 1).Ease(Ease.Linear);
        thing.PunchScale(Vector3.One, 1);
        Pass(0.5f);
        // Half of a single jump: midway along x and at its full height of 3.
        Assert.True(Vector3.Distance(new Vector3(1, 3, 0), thing.Position) < 0.01f);
        Pass(0.6f);
        Assert.Equal((new Vector3(2, 0, 0), Vector3.One), (thing.Position, thing.LocalScale));
    }

    /// <summary>
    /// Returns the tween with its own type, so it can be passed straight on to Append.
    /// </summary>
    private T Tell<T>(T tween, string name) where T : Tween => tween
        .OnStart(() => _heard.Add($"{name} started"))
        .OnPlay(() => _heard.Add($"{name} played"))
        .OnComplete(() => _heard.Add($"{name} completed"))
        .OnKill(() => _heard.Add($"{name} killed"));

    /// <summary>
    /// Rounds because a product such as seconds * 100 may fall just below a whole number, and a
    /// plain cast would then lose a frame.
    /// </summary>
    private static void Pass(float seconds) => Frames((int)MathF.Round(seconds * 100), 0.01f);
}
