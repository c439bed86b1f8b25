/*
 * Checks how animation clips and animator states reach callbacks by name. The constructor writes a
 * clip, a controller and an object as content, and instantiates the object. Tests then step the
 * animator by hand with chosen times, so that it is known which events have been passed and
 * whether a blend is still going on.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using Corvane.Utility;
using Engine;
using Engine.Tests;

namespace Packages.Tests.Utility;

public sealed class AnimatorEventsTests : ContentTest
{
    private readonly List<string> _heard = [];
    private readonly Animator _animator;
    private readonly AnimatorEvents _events;

    public AnimatorEventsTests()
    {
        // Wind names no call of its own, while Hit goes through CallNoTransition, which keeps
        // silent during a blend.
        Write("Swing.xml", """
            <AnimationClip length="1" loop="true">
              <events><Event at="20" text="Wind" /><Event at="50" call="CallNoTransition" text="Hit" /></events>
            </AnimationClip>
            """);
        // The key on the state is the name under which TryGetStateEvents finds it. The long blend
        // of 0.8 lets the first pass of the clip reach Hit before the blend is over.
        Write("Body.xml", """
            <AnimatorController>
              <parameters><Parameter name="Swing" type="Bool" /></parameters>
              <layers><Layer name="Base"><states>
                <State name="Rest"><transitions><Transition to="Swing" when="Swing" blend="0.8" /></transitions></State>
                <State name="Swing" clip="Swing"><behaviours><AnimatorStateEvents key="swing" /></behaviours></State>
              </states></Layer></layers>
            </AnimatorController>
            """);
        Write("Pawn.xml", """<Object name="Pawn"><Animator controller="Body" /><AnimatorEvents animator="#." /></Object>""");
        var pawn = Copies.Instantiate(Content.Get<SceneObject>("Pawn"));
        (_animator, _events) = (pawn.Get<Animator>()!, pawn.Get<AnimatorEvents>()!);
    }

    [Fact]
    public void ClipsAndStatesCallByName()
    {
        _events.Add("Wind", () => throw new InvalidOperationException("a broken listener"));
        _events.Add("Hit", () => _heard.Add("hit"));
        Assert.True(_events.TryGetStateEvents("swing", out var swing));
        swing.OnEnter += state => _heard.Add("enter " + state.State.Name);
        _animator.SetBool("Swing", true);
        _animator.Step(0.1f);
        // The first pass still blends while it hits.
        _animator.Step(0.6f);
        Assert.Equal(["enter Swing"], _heard);
        _animator.Step(0.4f);
        _animator.Step(0.5f);
        // Only the second pass hits. Wind came in both passes, hence two errors, and its broken
        // listener didn't keep Hit from being called.
        Assert.Equal(["enter Swing", "hit"], _heard);
        Assert.Equal(2, TakeErrors().Count);
        Assert.Throws<InvalidOperationException>(_events.CacheStateEvents);
    }

    [Fact]
    public void CallbacksMayComeAndGoDuringACall()
    {
        // A callback added during a call waits for the next one, so the first call hears only the
        // second callback.
        _events.Add("Hit", () => _events.Add("Hit", () => _heard.Add("late")));
        _events.Add("Hit", () => _heard.Add("second"));
        _events.Call("Hit");
        Assert.Equal(["second"], _heard);
        _events.Add("Hit", () => _events.Remove("Hit"));
        _events.Call("Hit");
        // Silent, because the last callback of the call before removed all under this name. That
        // call still ran to its end, with the late callback in it.
        _events.Call("Hit");
        Assert.Equal(["second", "second", "late"], _heard);
        _events.CallNoTransition("Hit;x;9");
        _events.CallNoTransition("Hit");
    }

    [Fact]
    public void WaitsForAStateAndItsEnd()
    {
        // MoveNext returns true as long as the wait goes on. It ends only when the state is
        // entered and half of its clip has played: not yet at 0.1 of 1 second, but at 0.7.
        var wait = _animator.WaitForState("Swing", normalizedEndTime: 0.5f);
        Assert.True(wait.MoveNext());
        _animator.SetBool("Swing", true);
        _animator.Step(0.1f);
        Assert.True(wait.MoveNext());
        _animator.Step(0.6f);
        Assert.False(wait.MoveNext());

        // No transition leads back to Rest, so only the destruction of the animator can end this
        // wait.
        IEnumerator never = _animator.WaitForState("Rest");
        Assert.True(never.MoveNext());
        _animator.Object.Destroy();
        Frames(1);
        Assert.False(never.MoveNext());
    }
}
