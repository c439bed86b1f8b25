/*
 * Checks path finding and walking on a navigation mesh made from colliders. The constructor lays
 * out the yard anew for each test and steps a frame so that the mesh is ready. Path tests ask
 * Engine.Navigation and measure the corners with Length; walking tests put agents down with Agent,
 * send them off with Go and step frames while they watch positions. Places are often written as
 * text such as 15 2 15, which At turns into x, y and z.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine.Tests.Navigation;

/// <summary>
/// A yard of 40 by 40 metres. A wall with one gap crosses it at z = 0, a tree stands at -5, 8, a slope leads up to a
/// terrace in the right front corner, and an island lies beyond the yard.
/// </summary>
public class NavigationTests : EngineTest
{
    private const int Lawn = 3;

    public NavigationTests()
    {
        Box("yard", new Vector3(0, -0.5f, 0), new Vector3(40, 1, 40));
        // Reaches from x = -20 to 10, which leaves the gap between 10 and the yard's edge at 20.
        Box("wall", new Vector3(-5, 1, 0), new Vector3(30, 2, 0.3f));
        Box("terrace", new Vector3(15, 1, 15), new Vector3(10, 2, 10));
        // Rises 2 over 7 metres. The centre is set so that the plane of the top face meets the
        // ground at z = 3 and the terrace's height of 2 at its edge, z = 10.
        Box("slope", new Vector3(15, 0.105f, 7), new Vector3(3, 2, 7.4f), -MathF.Atan2(2, 7) * Rotations.ToDegrees);
        Box("island", new Vector3(30, -0.5f, 0), new Vector3(6, 1, 6));
        Box("lawn", new Vector3(-10, 0.05f, -10), new Vector3(8, 0.1f, 8)).Add<NavigationArea>().Number = Lawn;
        var tree = new SceneObject("tree");
        tree.Transform.Position = new Vector3(-5, 1, 8);
        tree.Add<CapsuleCollider>();
        new SceneObject("mesh").Add<NavigationMesh>();
        Frames(1);
    }

    /// <summary>
    /// The lengths follow from the layout. Straight on is √(27² + 1²) = 27.02. Up the slope is 8 on
    /// the ground, √(7² + 2²) = 7.28 on the slope and 5 on the terrace, together 20.3. Through the
    /// gap is two legs of about 20.7 round the end of the wall.
    /// </summary>
    [Theory]
    [InlineData("straight on", "-15 0 5", "12 0 4", 27.02f)]
    [InlineData("around the tree", "-5 0 5", "-5 0 11", 6.3f)]
    [InlineData("through the gap", "-10 0 -3", "-10 0 3", 41.4f)]
    [InlineData("up the slope", "15 0 -5", "15 2 15", 20.3f)]
    public void FindsTheShortestWay(string way, string from, string to, float length)
    {
        var path = new NavigationPath();
        // The full name is needed, as Navigation alone would mean this test's own namespace.
        Assert.True(Engine.Navigation.CalculatePath(At(from), At(to), path), way);
        Assert.Equal(PathStatus.Complete, path.Status);
        Assert.Equal(0, Vector3.Distance(At(from), path.Corners[0]), 0.01f);
        Assert.Equal(0, Vector3.Distance(At(to), path.Corners[^1]), 0.01f);
        Assert.InRange(Length(path), length * 0.99f, length * 1.02f);
    }

    [Fact]
    public void TellsHowFarOneGets()
    {
        var path = new NavigationPath();
        // A partial path still returns true and ends at the yard's edge. The later target lies 30
        // metres off the yard, and that failure also empties the corners left from this call.
        Assert.True(Engine.Navigation.CalculatePath(Vector3.UnitZ * 5, new Vector3(30, 0, 0), path));
        Assert.Equal(PathStatus.Partial, path.Status);
        Assert.Equal(19.8f, path.Corners[^1].X, 0.1f);
        Assert.False(Engine.Navigation.CalculatePath(Vector3.UnitZ * 5, new Vector3(0, 0, 50), path));
        Assert.Equal((PathStatus.Invalid, 0), (path.Status, path.Corners.Count));

        // The point lies inside the wall, which reaches 0.15 to either side, so the nearest
        // walkable place is beside it.
        Assert.True(Engine.Navigation.Sample(new Vector3(-5, 0, 0.1f), 1.5f, out var beside));
        Assert.Equal(0.5f, MathF.Abs(beside.Z), 0.15f);
        Assert.False(Engine.Navigation.Sample(new Vector3(0, 5, 5), 1.5f, out _));
    }

    [Fact]
    public void AFilterKeepsOffAnArea()
    {
        var path = new NavigationPath();
        var (from, to) = (new Vector3(-18, 0, -10), new Vector3(-3, 0, -10));
        Engine.Navigation.CalculatePath(from, to, path);
        Assert.Equal(15, Length(path), 0.1f);
        Engine.Navigation.CalculatePath(from, to, path, NavigationFilter.All.Without(Lawn));
        // The lawn covers -14 to -6 in both x and z. Round two of its corners the way is √32 + 8 +
        // 5 = 18.66 instead of 15.
        Assert.InRange(Length(path), 18.6f, 19);
    }

    [Theory]
    [InlineData("-10 0 -3", "-10 0 3", 0)]
    [InlineData("15 0 -5", "12 2 18", 0)]
    [InlineData("-5 0 4", "-5 0 12", 0.1f)]
    [InlineData("0 0 4", "0 0 12", 2)]
    public void AnAgentArrives(string from, string to, float stop)
    {
        var agent = Agent(from);
        agent.StoppingDistance = stop;
        Go(agent, to);
        var before = agent.Transform.Position;
        // Velocity is zero before the agent sets off, so the first 5 frames run regardless; 1200
        // frames are 20 seconds at most.
        for (var i = 0; i < 1200 && (i < 5 || agent.Velocity.Length() > 0.001f); i++)
        {
            Frames(1);
            var position = agent.Transform.Position;
            Assert.True(Vector3.Distance(position, before) < 3.6f / 60 * 1.2f, "the agent jumped");
            Assert.True(Vector3.Distance(position, new Vector3(-5, 0, 8)) > 0.7f, "the agent walked through the tree");
            // While crossing the wall's line the agent has to be in the gap, 0.2 clear of the
            // wall's end and of the yard's edge.
            if (position.Z is > -0.1f and < 0.1f) Assert.InRange(position.X, 10.2f, 19.8f);
            before = position;
        }
        // With a stop of 2 the distance must lie between 1.94 and 2; with 0, between 0 and 0.01.
        Assert.InRange(Vector3.Distance(agent.Transform.Position, At(to)), MathF.Max(stop - 0.06f, 0), MathF.Max(stop, 0.01f));
    }

    /// <summary>
    /// The lower number has the right of way: 0 against 99 keeps its line while the other swerves,
    /// and with equal numbers both swerve. The third agent crosses the line on which these two
    /// meet.
    /// </summary>
    [Theory]
    [InlineData(0, 99)]
    [InlineData(50, 50)]
    public void AgentsGiveWay(int first, int second)
    {
        var agents = new[] { Agent("-8 0 14"), Agent("8 0 14"), Agent("0 0 5") };
        (agents[0].AvoidancePriority, agents[1].AvoidancePriority, agents[2].AvoidancePriority) = (first, second, 70);
        Go(agents[0], "8 0 14");
        Go(agents[1], "-8 0 14");
        Go(agents[2], "0 0 18");
        var aside = new float[2];
        for (var i = 0; i < 420; i++)
        {
            Frames(1);
            for (var a = 0; a < 2; a++) aside[a] = MathF.Max(aside[a], MathF.Abs(agents[a].Transform.Position.Z - 14));
            // The remainder pairs 0 with 1, 1 with 2 and 2 with 0, so no pair is left out.
            for (var a = 0; a < 3; a++)
                Assert.True(Vector3.Distance(agents[a].Transform.Position, agents[(a + 1) % 3].Transform.Position) > 0.45f);
        }
        Assert.Equal(0, Vector3.Distance(agents[0].Transform.Position, new Vector3(8, 0, 14)), 0.1f);
        Assert.Equal(0, Vector3.Distance(agents[1].Transform.Position, new Vector3(-8, 0, 14)), 0.1f);
        Assert.Equal(0, Vector3.Distance(agents[2].Transform.Position, new Vector3(0, 0, 18)), 0.1f);
        if (first == 0) Assert.True(aside[0] < 0.01f && aside[1] > 0.3f, $"{aside[0]} {aside[1]}");
        else Assert.True(aside[0] > 0.05f && aside[1] > 0.05f, $"{aside[0]} {aside[1]}");
    }

    [Fact]
    public void SwitchedOffItLeavesTheObjectAlone()
    {
        var agent = Agent("0 0 5");
        Go(agent, "0 0 15");
        Frames(30);
        agent.Stopped = true;
        // Half a second lets the agent come to rest before its place is noted.
        Frames(30);
        var stood = agent.Transform.Position;
        Frames(5);
        Assert.Equal((true, stood), (agent.HasPath, agent.Transform.Position));

        agent.Enabled = false;
        agent.Transform.Position = new Vector3(3, 1.2f, 5);
        Frames(5);
        Assert.Equal((false, false, new Vector3(3, 1.2f, 5)), (agent.HasPath, agent.OnMesh, agent.Transform.Position));
        agent.Enabled = true;
        // Enabling sets the agent on the mesh at once: y drops from 1.2 to 0 with no frame
        // between.
        Assert.Equal((true, new Vector3(3, 0, 5)), (agent.OnMesh, agent.Transform.Position));
    }

    [Fact]
    public void AnAgentThatIsMadeElsewhereFindsTheMeshWhereItIsPut()
    {
        var agent = Agent("100 0 100");
        Assert.False(agent.OnMesh);
        agent.Transform.Position = At("3 0 5");
        Go(agent, "6 0 5");
        Frames(120);
        Assert.Equal(0, Vector3.Distance(At("6 0 5"), agent.Transform.Position), 0.1f);
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(1 / 10f)]
    public void ACrowdSqueezesThroughTheGapAndUpTheSlope(float frame)
    {
        var trips = new List<(NavigationAgent Agent, string Target)>();
        for (var i = 0; i < 24; i++)
        {
            // Where i % 4 is below 2 the north end lies on the ground, otherwise on the terrace,
            // and odd agents go from north to south. So agent 2 walks from -10 0 -5 up to 11 2 17,
            // and agent 7 from 13 2 15 down to -5 0 -4.
            var (south, north) = ($"{i - 12} 0 {-3 - i % 3}", i % 4 < 2 ? $"{i - 14} 0 3" : $"{11 + i / 3} 2 {13 + i % 3 * 2}");
            var agent = Agent(i % 2 == 0 ? south : north);
            agent.AvoidancePriority = i * 7 % 5;
            trips.Add((agent, i % 2 == 0 ? north : south));
            Go(agent, trips[i].Target);
        }
        Frames((int)(40 / frame), frame);
        Assert.All(trips, trip => Assert.True(Vector3.Distance(At(trip.Target), trip.Agent.Transform.Position) < 0.1f,
            $"stuck at {trip.Agent.Transform.Position} on the way to {trip.Agent.SteeringTarget} and {trip.Target}"));
    }

    [Fact]
    public void EveryWayThroughClutterCanBeWalkedInTinySteps()
    {
        // A fixed seed gives the same clutter and targets in each run.
        Rng.Seed(2);
        for (var i = 0; i < 70; i++)
        {
            var clutter = Box("clutter", Somewhere(), new Vector3(Rng.Range(0.3f, 5), 2, Rng.Range(0.3f, 2)));
            clutter.Transform.Euler = new Vector3(0, i % 2 * i, 0);
        }
        // The mesh was made in the constructor, before the clutter, so it has to be built again.
        SceneObject.FindByName("mesh")!.Get<NavigationMesh>()!.Build();
        var (agent, path) = (Agent("0 0 5"), new NavigationPath());
        // A trip counts once its target can be reached in full; other places are drawn again.
        for (var trips = 0; trips < 60;)
        {
            if (!Engine.Navigation.Sample(Somewhere(), 0.4f, out var target) || !agent.CalculatePath(target, path) || path.Status != PathStatus.Complete)
                continue;
            agent.SetPath(path);
            Frames((int)((Length(path) / agent.Speed + 1) * 144), 1 / 144f);
            Assert.Equal(0, Vector3.Distance(target, agent.Transform.Position), 0.1f);
            trips++;
        }

        static Vector3 Somewhere() => new(Rng.Range(-20f, 20), 0, Rng.Range(-20f, 20));
    }

    private static NavigationAgent Agent(string at)
    {
        var item = new SceneObject("agent");
        // Placed before the agent is added, so that it starts on the mesh at this spot.
        item.Transform.Position = At(at);
        return item.Add<NavigationAgent>();
    }

    private static void Go(NavigationAgent agent, string to)
    {
        var path = new NavigationPath();
        Assert.True(agent.CalculatePath(At(to), path) && agent.SetPath(path));
    }

    private static float Length(NavigationPath path)
    {
        var length = 0f;
        for (var i = 1; i < path.Corners.Count; i++) length += Vector3.Distance(path.Corners[i - 1], path.Corners[i]);
        return length;
    }

    private static Vector3 At(string text)
    {
        var numbers = Array.ConvertAll(text.Split(' '), float.Parse);
        return new Vector3(numbers[0], numbers[1], numbers[2]);
    }

    private static SceneObject Box(string name, Vector3 center, Vector3 size, float pitch = 0)
    {
        var item = new SceneObject(name);
        item.Transform.Position = center;
        item.Transform.Euler = new Vector3(pitch, 0, 0);
        item.Add<BoxCollider>().Size = size;
        return item;
    }
}
