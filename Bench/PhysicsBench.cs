/*
 * Builds a street of tiles, boxes, trigger zones and pawns, then measures the time and garbage of
 * a step and of rays and overlaps. Build fills the scene once, and Step gets its bodies, moves
 * them and runs one frame. The queries come after the steps, so they meet the pawns where the last
 * step left them.
 */
using System;
using System.Numerics;
using Engine;

namespace Bench;

/// <summary>A street full of people: what a step costs, and what questions to the world cost.</summary>
public static class PhysicsBench
{
    private const int Pawns = 60;

    public static void Run()
    {
        App.Begin();
        var pawns = Build();
        // Both measurements of Step share this counter, so the pawns' headings run on from the
        // first into the second without a jump.
        var step = 0;
        Benches.Time($"a step with {Pawns} pawns among 500 colliders", 1, () => Step(pawns, step++), 600);
        Benches.Bytes("garbage of a step", 0, () => Step(pawns, step++));
        var found = new Collider[50];
        Benches.TimeOneOfThousand("a ray of 30 m", 5, Rays);
        Benches.TimeOneOfThousand("an overlap of 3 m", 5, Overlaps);
        // The joined delegates run one after the other, so one call makes 2000 queries.
        Benches.Bytes("garbage of rays and overlaps", 0, (Action)Rays + Overlaps, 10);
        App.End();

        static void Rays()
        {
            for (var i = 0; i < 1000; i++) Physics.Raycast(new Ray(new Vector3(i % 40 - 20, 0.9f, -15), Vector3.UnitZ), out _, 30);
        }

        void Overlaps()
        {
            for (var i = 0; i < 1000; i++) Physics.OverlapSphere(new Vector3(i % 40 - 20, 1, i % 30 - 15), 3, found);
        }
    }

    /// <summary>A floor of tiles with boxes on it, every tenth body free, the others led by hand.</summary>
    private static Body[] Build()
    {
        // 100 tiles, 380 boxes and 20 zones make the 500 colliders; the pawns' own come on top.
        // Tiles 8 wide lie 8 apart, without gaps, and their upper side is at y = 0.
        for (var i = 0; i < 100; i++) Box(new Vector3(i % 10 * 8 - 36, -0.5f, i / 10 * 8 - 36), new Vector3(8, 1, 8), 0);
        for (var i = 0; i < 380; i++) Box(new Vector3(i % 20 * 4 - 38, 0.5f, i / 20 * 4 - 38), new Vector3(1, 1, 1), i * 17);
        for (var i = 0; i < 20; i++)
        {
            var zone = new SceneObject("Zone");
            zone.Transform.Position = new Vector3(i % 5 * 14 - 28, 0, i / 5 * 14 - 28);
            var sphere = zone.Add<SphereCollider>();
            (sphere.IsTrigger, sphere.Radius) = (true, 4);
        }
        var pawns = new Body[Pawns];
        for (var i = 0; i < Pawns; i++)
        {
            var pawn = new SceneObject("Pawn");
            pawn.Transform.Position = new Vector3(i % 10 * 4 - 20, 0, i / 10 * 4 - 12);
            var capsule = pawn.Add<CapsuleCollider>();
            (capsule.Radius, capsule.Height, capsule.Center) = (0.3f, 1.7f, new Vector3(0, 0.85f, 0));
            var hitbox = new SceneObject("Hitbox", pawn.Transform).Add<CapsuleCollider>();
            (hitbox.Radius, hitbox.Height, hitbox.Center, hitbox.IsTrigger) = (0.4f, 1.8f, new Vector3(0, 0.9f, 0), true);
            pawns[i] = pawn.Add<Body>();
            pawns[i].Kinematic = i % 10 != 0;
        }
        return pawns;
    }

    private static void Box(Vector3 center, Vector3 size, float heading)
    {
        var box = new SceneObject("Box");
        box.Transform.Position = center;
        box.Transform.Euler = new Vector3(0, heading, 0);
        box.Add<BoxCollider>().Size = size;
    }

    private static void Step(Body[] pawns, int step)
    {
        for (var i = 0; i < pawns.Length; i++)
        {
            // Headings turn by 0.02 radians a step, a full circle in about 314 steps; neighbours
            // are one radian apart.
            var (sin, cos) = MathF.SinCos(step * 0.02f + i);
            var velocity = new Vector3(sin, 0, cos) * 3;
            // A free body keeps its vertical speed, which a plain assignment would reset to 0 at
            // each step.
            if (pawns[i].Kinematic) pawns[i].Transform.Position += velocity * Time.PhysicsStep;
            else pawns[i].Velocity = velocity with { Y = pawns[i].Velocity.Y };
        }
        FrameLoop.Step(Time.PhysicsStep);
    }
}
