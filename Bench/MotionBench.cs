/*
 * Animates 60 copies of one person and times all their animators together. The animators are
 * stepped directly instead of through the frame loop, so the figures hold nothing but animation.
 */
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>A crowd that stands, walks, runs and strikes.</summary>
public static class MotionBench
{
    private const int People = 60;

    public static void Run()
    {
        App.Begin();
        Tarnwick.Core.GameStart.Prepare();
        // A fixed seed gives random choices the same sequence on every run.
        Rng.Seed(1);
        var controller = Content.Get<AnimatorController>("Animators/Pawn");
        var template = Content.Get<SceneObject>("Templates/People/Person");
        var animators = new Animator[People];
        for (var i = 0; i < People; i++)
        {
            var person = Copies.Instantiate(template);
            person.Transform.Position = new Vector3(i % 10, 0, i / 10);
            person.Add<AnimationEventReceiver>();
            animators[i] = person.Add<Animator>();
            animators[i].Controller = controller;
            // The remainders by 3 and 5 combine to 15 different states, each shared by four
            // people. A third don't move and get action 10 instead.
            animators[i].SetBool("Moving", i % 3 > 0);
            animators[i].SetFloat("Velocity", i % 5);
            animators[i].SetInteger("ActionType", i % 3 == 0 ? 10 : 0);
        }
        // An animator binds each clip when it first plays it, and some come only now and then.
        for (var i = 0; i < 6000; i++) Step();
        Benches.Time($"{People} people animated", 1, Step, 600);
        Benches.Bytes("garbage of that", 0, Step);
        App.End();

        void Step()
        {
            foreach (var animator in animators) animator.Step(1 / 60f);
        }
    }

    private sealed class AnimationEventReceiver : Component
    {
        /// <summary>
        /// Does nothing, so a call that arrives here adds hardly anything to the figures.
        /// </summary>
        [Callable]
        private void Call(string text) { }
    }
}
