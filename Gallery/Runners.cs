/*
 * Shows twelve people on the same course, each half a second further along than the one before.
 * Show fast-forwards each to its own start, and from there Updating carries it on. Course turns
 * the time within a round into a speed, which moves the person and feeds the animator.
 */
using System;
using System.Numerics;
using Engine;

namespace Gallery;

public sealed class Runners : Entry
{
    private const int Count = 12;

    public override string About => "people led by the animator: they stand, walk, run, stop and strike, each a little later than the one before";

    public override (int Width, int Height) Size => (1600, 1000);

    public override void Show()
    {
        new SceneObject("Floor").Add<MeshRenderer>().Mesh = Primitives.Plane(400, 400, Color.Parse("#B9B2A4"));
        for (var i = 0; i < Count; i++)
        {
            var person = People.Stand(new Vector3(0, 0, 4 - i * 1.3f), 90, "PawnRun");
            person.Add<Animator>().Controller = Content.Get<AnimatorController>("Animators/Pawn");
            person.Add<AnimationEventReceiver>();
            var course = person.Add<Course>();
            // Person 3 starts 3 * 6 / 12 = 1.5 seconds in. Course and animator step together, so
            // the animator has lived through the same changes of speed.
            for (var time = 0f; time < i * Course.Length / Count; time += 1 / 60f)
            {
                course.Run(1 / 60f);
                person.Get<Animator>()!.Step(1 / 60f);
            }
        }
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Orthographic = true;
        camera.Size = 6;
        camera.Transform.Rotation = Rotations.FromEuler(38, 0, 0);
        camera.Transform.Position = new Vector3(0, 0.8f, -3) - camera.Transform.Forward * 40;
    }

    /// <summary>One round from left to right, over and over.</summary>
    private sealed class Course : Component
    {
        public const float Length = 6;

        private float _time;
        private float _speed;
        private float _way;

        public void Run(float delta)
        {
            _time = (_time + delta) % Length;
            // A time below the step just taken means that the round has wrapped, so the person
            // goes back to the start.
            if (_time < delta) _way = 0;
            var goal = _time switch { < 0.8f => 0, < 2.2f => 1.6f, < 4 => 4.5f, _ => 0 };
            // Gains at most 8 per second and brakes by at most 14, so reaching the walk of 1.6
            // takes 0.2 seconds.
            _speed += Math.Clamp(goal - _speed, -14 * delta, 8 * delta);
            _way += _speed * delta;
            Transform.Position = Transform.Position with { X = _way - 6 };
            var animator = Get<Animator>()!;
            animator.SetBool("Moving", _speed > 0.05f);
            animator.SetFloat("Velocity", _speed);
            animator.SetFloat("ToolWielded", 1);
            // Braking from 4.5 ends at about 4.32 seconds, so the action begins at a standstill.
            animator.SetInteger("ActionType", _time > 4.4f ? 10 : 0);
        }

        protected override void Updating() => Run(Time.Delta);
    }
}
