/*
 * Checks the animator by writing clips and controllers as XML content, loading them, advancing
 * time by hand with Step and reading back the pose, the state and the log of calls. The
 * constructor builds a body with one arm and a controller of two layers, which tests drive through
 * its parameters unless they write their own. The event receiver and the Note behaviour both
 * append to the shared list Calls, so its order shows the order of the callbacks.
 */
using System.Collections.Generic;
using System.Linq;

namespace Engine.Tests;

public class AnimatorTests : ContentTest
{
    private static readonly List<string> Calls = [];
    private readonly SceneObject _body = new("body");
    private readonly SceneObject _arm;
    private readonly Animator _animator;

    public AnimatorTests()
    {
        // xUnit makes a new instance for each test, but the static list outlives it and would
        // carry over earlier calls.
        Calls.Clear();
        Write("Clips/Rest.xml", """<AnimationClip length="1" loop="true"><tracks><Track path="Arm" euler="0 0 0 0" /></tracks></AnimationClip>""");
        // The first number of a key is its time in percent of the clip, the rest are x, y and z.
        // The later event is written first, so that file order can't pass for time order.
        Write("Clips/Lift.xml", """
            <AnimationClip length="0.5" loop="true">
              <tracks><Track path="Arm" euler="0 0 90 0" position="0 1 0 0" /></tracks>
              <events><Event at="80" text="late" /><Event at="20" text="early" /></events>
            </AnimationClip>
            """);
        Write("Clips/Fall.xml", """
            <AnimationClip length="1">
              <tracks><Track path="Arm" euler="0 0 0 0, 100 0 40 0" /></tracks><events><Event at="100" text="down" /></events>
            </AnimationClip>
            """);
        // Base moves between Rest and Lift with Up. Over leaves Nothing when Go is set and Kind is
        // above 1, and returns once Fall has played through.
        Write("Animators/Body.xml", """
            <AnimatorController>
              <parameters><Parameter name="Up" type="Bool" /><Parameter name="Kind" type="Int" /><Parameter name="Go" type="Trigger" /></parameters>
              <layers>
                <Layer name="Base">
                  <states>
                    <State name="Rest" clip="Rest"><transitions><Transition to="Lift" when="Up" blend="0.2" /></transitions></State>
                    <State name="Lift" clip="Lift"><behaviours><Note key="lift" /></behaviours><transitions>
                      <Transition to="Rest" when="!Up" blend="0" /></transitions></State>
                  </states>
                </Layer>
                <Layer name="Over">
                  <states>
                    <State name="Nothing"><transitions><Transition to="Fall" when="Go, Kind > 1" blend="0" /></transitions></State>
                    <State name="Fall" clip="Fall"><transitions><Transition to="Nothing" after="1" blend="0" /></transitions></State>
                  </states>
                </Layer>
              </layers>
            </AnimatorController>
            """);
        _arm = new SceneObject("Arm", _body.Transform);
        _body.Add<AnimationEventReceiver>();
        _animator = _body.Add<Animator>();
        _animator.Controller = Content.Get<AnimatorController>("Animators/Body");
    }

    [Fact]
    public void EventsOfALongFrameComeOnceEachInOrder()
    {
        _animator.SetBool("Up", true);
        // This step only takes the transition: Lift is entered and stands at 0. The next one
        // carries it to 0.42 of 0.5 seconds, 84 %, past the events at 20 and 80.
        _animator.Step(0.1f);
        _animator.Step(0.42f);
        Assert.Equal("enter lift, early, late", string.Join(", ", Calls));
        Calls.Clear();
        // From 84 % of the first pass over a whole one into the third.
        _animator.Step(0.7f);
        // 0.42 + 0.7 is 1.12 seconds, or 224 %, so the events at 120, 180 and 220 % are crossed.
        Assert.Equal("early, late, early", string.Join(", ", Calls));
    }

    [Fact]
    public void ABlendStartsAtTheOldPoseAndTheNewStateCountsAtOnce()
    {
        _animator.SetBool("Up", true);
        _animator.Step(0.01f);
        Assert.True(_animator.GetState().Is("Lift") && _animator.IsInTransition());
        Assert.Equal(0, _arm.Transform.LocalEuler.Y, 3);
        _animator.Step(0.1f);
        // Halfway through the 0.2 blend the arm is halfway from Rest to Lift: 45 of 90 degrees,
        // 0.5 of 1.
        Assert.Equal((45, 0.5), (System.Math.Round(_arm.Transform.LocalEuler.Y), System.Math.Round(_arm.Transform.LocalPosition.X, 2)));
        _animator.Step(0.1f);
        Assert.Equal(90, _arm.Transform.LocalEuler.Y, 3);
        Assert.False(_animator.IsInTransition());
    }

    [Fact]
    public void AnUpperLayerSpeaksOnlyWhileItPlays()
    {
        _animator.SetTrigger("Go");
        // Kind is still 0, so the transition isn't taken, and the trigger stays set for the step
        // after Kind changes.
        _animator.Step(0.1f);
        Assert.True(_animator.GetState(1).Is("Over.Nothing"));
        _animator.SetInteger("Kind", 2);
        _animator.Step(0.1f);
        _animator.Step(1);
        // Fall runs its full second in the step before, fires its event at 100 % and is left in
        // that same step.
        Assert.Equal(["down"], Calls);
        Assert.True(_animator.GetState(1).Is("Nothing"));
        _animator.Step(0.1f);
        // The trigger is used up, and the layer below has its arm back.
        Assert.Equal((0f, "Nothing"), (_arm.Transform.LocalEuler.Y, _animator.GetState(1).State.Name));
    }

    [Fact]
    public void AMaskKeepsALayerFromTheRestOfTheBody()
    {
        Write("Clips/Both.xml", """
            <AnimationClip>
              <tracks><Track path="Arm" euler="0 0 30 0" /><Track path="Hand" euler="0 0 40 0" /></tracks>
            </AnimationClip>
            """);
        Write("Animators/Masked.xml", """
            <AnimatorController><layers>
              <Layer name="Base"><states><State name="Rest" clip="Rest" /></states></Layer>
              <Layer name="Over" mask="Hand"><states><State name="Both" clip="Both" /></states></Layer>
            </layers></AnimatorController>
            """);
        // The hand hangs below the arm, yet track and mask call it just "Hand": the name is found
        // deeper than the direct children.
        var hand = new SceneObject("Hand", _arm.Transform);
        _animator.Controller = Content.Get<AnimatorController>("Animators/Masked");
        _animator.Step(0.1f);
        Assert.Equal((0f, 40f), (_arm.Transform.LocalEuler.Y, System.MathF.Round(hand.Transform.LocalEuler.Y, 3)));
    }

    [Fact]
    public void AnOverrideReplacesClipsWhileTheStatesRunOn()
    {
        _animator.SetBool("Up", true);
        _animator.Step(0.3f);
        _animator.Step(0.2f);
        var first = new AnimatorOverrideController(_animator.Controller!) { ["Lift"] = Content.Get<AnimationClip>("Clips/Fall") };
        _animator.Controller = new AnimatorOverrideController(first);
        // Lift had played 0.2 of 0.5 seconds. The share of 0.4 is kept while the length becomes
        // that of Fall, so 0.6 seconds more reach its end at 40 degrees.
        Assert.Equal((0.4f, 1f), (_animator.GetState().NormalizedTime, _animator.GetState().Length));
        _animator.Step(0.6f);
        Assert.Equal(40, _arm.Transform.LocalEuler.Y, 3);

        // Switching off and on starts the controller over, parameters included.
        _body.SetActive(false);
        _body.SetActive(true);
        Assert.True(_animator.GetState().Is("Rest") && !_animator.GetBool("Up"));
    }

    [Fact]
    public void AReceiverMaySwitchTheBodyOff()
    {
        _animator.SetBool("Up", true);
        _animator.Step(0.01f);
        _body.Get<AnimationEventReceiver>()!.Act = () => _body.SetActive(false);
        // The step spans both events, but the first one switches the body off and the second is no
        // longer delivered.
        _animator.Step(0.5f);
        Assert.Equal("enter lift, early", string.Join(", ", Calls));
    }

    [Fact]
    public void MistakesOfAControllerAreNamed()
    {
        Write("Animators/Bad.xml", """
            <AnimatorController>
              <layers><Layer name="Base"><states><State name="A">
                <transitions><Transition to="B" when="Moving" /><Transition to="A" /></transitions>
              </State></states></Layer></layers>
            </AnimatorController>
            """);
        Content.Get<AnimatorController>("Animators/Bad");
        // Cuts off what stands before the first ": " and keeps the separator, which is why the
        // expected lines begin with it.
        var errors = TakeErrors().Select(line => line.Message[line.Message.IndexOf(": ", System.StringComparison.Ordinal)..]);
        Assert.Equal("""
            : <Transition> Animators/Bad: the layer Base has no state "B"
            : <Transition> Animators/Bad: there is no parameter "Moving"
            : <Transition> Animators/Bad: a transition needs when, after or both
            """, string.Join("\n", errors));
    }

    private sealed class AnimationEventReceiver : Component
    {
        public System.Action? Act { get; set; }

        [Callable]
        private void Call(string text)
        {
            // Logged before Act runs, so the event that switches the body off still appears.
            Calls.Add(text);
            Act?.Invoke();
        }
    }

    private sealed class Note : StateBehaviour
    {
        /// <summary>
        /// Filled from key="lift" on the Note element, so the field and class names are tied to the
        /// XML above.
        /// </summary>
        [Authored] private string key = "";

        protected override void Entering(Animator animator, AnimatorStateInfo state, int layer) => Calls.Add($"enter {key}");
    }
}
