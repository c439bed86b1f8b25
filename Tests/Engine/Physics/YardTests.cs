/*
 * Runs navigation agents, a Walker and a trigger zone in a loaded scene, to check that they work
 * in one place. The constructor loads the yard before a test begins. Tests fetch scene objects by
 * name with Find, Go steers a Walker to a point by setting Target anew before each frame, and Ear
 * counts the colliders inside the zone.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine.Tests.Physics;

/// <summary>Bodies and agents together, in the yard of the gallery.</summary>
public class YardTests : EngineTest
{
    private readonly Scene _yard;

    public YardTests()
    {
        Content.Open();
        // Loading goes on while frames run, so frames are run until it is done and only then is
        // Result read.
        var loading = Scenes.Load("Scenes/Gallery/Yard");
        while (!loading.IsCompleted) Frames(1);
        _yard = loading.Result;
    }

    [Fact]
    public void AgentsReachPointsAroundObstaclesAndGiveWay()
    {
        var targets = new Dictionary<string, Vector3> { ["First"] = new(8, 0, -6), ["Second"] = new(-8, 0, -6), ["Third"] = new(-4, 1, 8) };
        var agents = new List<NavigationAgent>();
        foreach (var (name, target) in targets)
        {
            var agent = Find(name).Get<NavigationAgent>()!;
            var path = new NavigationPath();
            Assert.True(agent.CalculatePath(target, path) && agent.SetPath(path) && path.Status == PathStatus.Complete, name);
            agents.Add(agent);
        }
        for (var i = 0; i < 900; i++)
        {
            Frames(1);
            // With (a + 1) % 3 the pairs are 0-1, 1-2 and 2-0, which is all there are among three
            // agents.
            for (var a = 0; a < 3; a++)
                Assert.True(Vector3.Distance(agents[a].Transform.Position, agents[(a + 1) % 3].Transform.Position) > 0.5f, $"{a} ran into another");
        }
        foreach (var agent in agents) Assert.Equal(0, Vector3.Distance(agent.Transform.Position, targets[agent.Name]), 0.1f);
    }

    [Fact]
    public void AWalkerCrossesTheTerraceAndFallsOffItsLedge()
    {
        var walker = Walker.Make(new Vector3(-8, 0, -3));
        Go(walker, new Vector3(-8, 0, 8), 1);
        Go(walker, new Vector3(0, 0, 8), 1);
        Go(walker, new Vector3(0, 0, 2), 0);
        // Covers the way up to height 1 and back down to 0, which has to keep its ground.
        Assert.True(walker.StepsInAir <= 2, $"{walker.StepsInAir} steps without ground");
        Go(walker, new Vector3(-4, 0, 2), 0);
        walker.Target = new Vector3(0, 0, 4);
        Frames(120);
        // At speed 4 two seconds would reach z = 10; the walker is held at 5.7, its radius of 0.3
        // short of 6, and stays at height 0.
        Assert.Equal((5.7f, 0), (MathF.Round(walker.Transform.Position.Z, 1), MathF.Round(walker.Transform.Position.Y, 2)));
    }

    [Fact]
    public void AGrowingZoneMeetsWhoStandsBesideIt()
    {
        var zone = Find("Zone");
        var ear = zone.Add<Ear>();
        Walker.Make(zone.Transform.Position + new Vector3(2, 0, 0));
        Frames(30);
        Assert.Equal(0, ear.Inside);
        zone.Transform.LocalScale = new Vector3(2, 1, 2);
        // The new size counts from the next physics step on, and two frames leave time for one.
        Frames(2);
        Assert.Equal(1, ear.Inside);
        zone.Transform.LocalScale = Vector3.One;
        Frames(2);
        Assert.Equal(0, ear.Inside);
    }

    /// <summary>Walks over the plan to a point and expects to stand at that height.</summary>
    private static void Go(Walker walker, Vector3 target, float height)
    {
        for (var i = 0; i < 600; i++)
        {
            var way = (target - walker.Transform.Position) with { Y = 0 };
            // Ends before the way gets too short to give a direction when normalized; running out
            // of the 600 frames shows in the assert below.
            if (way.Length() < 0.1f) break;
            walker.Target = Vector3.Normalize(way) * 4;
            Frames(1);
        }
        walker.Target = Vector3.Zero;
        Frames(10);
        Assert.Equal(0, Vector3.Distance(walker.Transform.Position, target with { Y = height }), 0.3f);
    }

    private SceneObject Find(string name)
    {
        // Only root objects are looked at, not their children.
        foreach (var root in _yard.Roots)
            if (root.Name == name) return root;
        throw new InvalidOperationException($"the yard has no {name}");
    }

    private sealed class Ear : Component
    {
        public int Inside { get; private set; }

        protected override void TriggerEntering(Collider other) => Inside++;

        protected override void TriggerLeaving(Collider other) => Inside--;
    }
}
