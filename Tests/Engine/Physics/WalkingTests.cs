/*
 * Checks how a Walker, and a bare capsule body, move over ground built from boxes and a mesh:
 * evenness at several frame rates, contact on steps and slopes, stopping at obstacles, resting,
 * pushing and being pushed. Build sets up a named piece of ground along positive Z and returns its
 * height; Box makes the single pieces, and Pawn gives a Walker stripped of its steering. Many
 * limits in the asserts come from that geometry and the capsule's radius of 0.3.
 */
using System;
using System.Numerics;

namespace Engine.Tests.Physics;

public class WalkingTests : EngineTest
{
    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(144)]
    public void MovesEvenlyAtEveryFrameRate(int rate)
    {
        Box(new Vector3(0, -0.5f, 0), new Vector3(200, 1, 200));
        var walker = Walker.Make(Vector3.Zero);
        walker.Target = new Vector3(0, 0, 4);
        Frames(rate, 1f / rate);
        for (var i = 0; i < rate; i++)
        {
            var before = walker.Transform.Position;
            Frames(1, 1f / rate);
            // Distance in one frame times frames per second is the speed, measured after a second
            // of running up. It must hold for single frames, even where frames and physics steps
            // don't fall together.
            Assert.Equal(4, (walker.Transform.Position - before).Length() * rate, 0.01f);
        }
        Assert.True(walker.StepsInAir <= 1);
    }

    [Theory]
    [InlineData("tiles", 0, 12)]
    [InlineData("kerb", 0.15f, 12)]
    [InlineData("stairs", 1.8f, 12)]
    [InlineData("slope", 3.2f, 9)]
    [InlineData("mesh", 0.98f, 9)]
    public void KeepsTheGroundUpAndDown(string ground, float height, float length)
    {
        var top = Build(ground);
        var walker = Walker.Make(Vector3.Zero);
        walker.Target = new Vector3(0.3f, 0, 4);
        var highest = 0f;
        for (var i = 0; i < 60 * length; i++)
        {
            Frames(1);
            highest = MathF.Max(highest, walker.Transform.Position.Y);
        }
        Assert.Equal(top, highest, 0.02f);
        Assert.True(highest >= height);
        Assert.Equal(0, walker.Transform.Position.Y, 0.01f);
        // With 60 frames a second, length is the time in seconds, so 4 * length is the way at full
        // speed and the lower limit lets an eighth be lost on slopes and edges.
        Assert.InRange(walker.Transform.Position.Z, 3.5f * length, 4 * length);
        Assert.True(walker.StepsInAir <= 2, $"{walker.StepsInAir} of {walker.Steps} steps without ground");
    }

    [Theory]
    [InlineData("wall", 4, 4.65f)]
    [InlineData("wall", 90, 4.65f)]
    [InlineData("ledge", 4, 4.7f)]
    [InlineData("cliff", 4, 4.86f)]
    public void StopsBefore(string obstacle, float speed, float furthest)
    {
        Build(obstacle);
        var walker = Walker.Make(Vector3.Zero);
        walker.Target = new Vector3(0, 0, speed);
        Frames(180);
        // Wall: its face at 4.95 less the radius gives 4.65. Ledge: 5 - 0.3 = 4.7. Cliff: the
        // capsule's lower ball, centred 0.3 up, touches the 50 degree face at z = 4.86. With a
        // target of 90 the wall is met at about 21 metres per second, √(2 * 50 * 4.65).
        Assert.InRange(walker.Transform.Position.Z, 4.5f, furthest + 0.01f);
        Assert.Equal(0, walker.Transform.Position.Y, 0.01f);
    }

    [Theory]
    [InlineData("slope", 5, 0, 30)]
    [InlineData("slope", 5, 0, 144)]
    [InlineData("mesh", 7, 0, 60)]
    [InlineData("stairs", 4.1f, 0, 60)]
    [InlineData("wall", -2, 4, 30)]
    [InlineData("wall", -2, 4, 144)]
    public void StandsStillAtRestAndAgainstAWall(string place, float z, float push, int rate)
    {
        Build(place);
        var walker = Walker.Make(new Vector3(0, 3, z));
        walker.Target = new Vector3(0, 0, push);
        // Two seconds to fall from height 3 and settle; against the wall they also hold the 6.65
        // metres from -2 to 4.65, about 1.7 seconds at speed 4.
        Frames(rate * 2, 1f / rate);
        var stood = walker.Transform.Position;
        for (var i = 0; i < rate * 3; i++)
        {
            Frames(1, 1f / rate);
            Assert.Equal(0, Vector3.Distance(stood, walker.Transform.Position), 0.001f);
        }
    }

    [Fact]
    public void SlidesAlongAWallOfManyPieces()
    {
        Box(new Vector3(0, -0.5f, 0), new Vector3(200, 1, 200));
        for (var i = 0; i < 12; i++) Box(new Vector3(i * 2, 1, 2), new Vector3(2, 2, 1));
        var walker = Walker.Make(Vector3.Zero);
        walker.Target = new Vector3(3, 0, 3);
        Frames(300);
        // The pieces' faces lie at z = 1.5, so the centre slides at 1.2. Five seconds at 3 give x
        // = 15 at best, and half a metre may be lost on the seams.
        Assert.Equal(1.2f, walker.Transform.Position.Z, 0.01f);
        Assert.InRange(walker.Transform.Position.X, 14.5f, 15);
    }

    [Fact]
    public void AnImpulseThrowsABodyUntilTheGroundStopsIt()
    {
        Box(new Vector3(0, -0.5f, 0), new Vector3(200, 1, 200));
        var body = Pawn(Vector3.Zero);
        Frames(10);
        // An impulse of 300 on 70 kilograms gives about 4.3 metres per second.
        body.AddImpulse(new Vector3(0, 0, 300));
        Frames(120);
        Assert.Equal(0, body.Velocity.Length(), 0.01f);
        Assert.InRange(body.Position.Z, 1, 2);

        var pushed = Pawn(body.Position + new Vector3(0, 0, 1));
        body.AddImpulse(new Vector3(0, 0, 600));
        Frames(120);
        // Two radii of 0.3 keep the centres 0.6 apart, with 0.01 allowed for overlap.
        Assert.InRange(pushed.Position.Z - body.Position.Z, 0.59f, 3);
    }

    [Fact]
    public void AKinematicBodyPushesAndCarries()
    {
        Box(new Vector3(0, -0.5f, 0), new Vector3(200, 1, 200));
        var walker = Walker.Make(Vector3.Zero);
        var cart = new SceneObject("Cart");
        cart.Transform.Position = new Vector3(0, 0.5f, -2);
        cart.Add<BoxCollider>();
        cart.Add<Body>().Kinematic = true;
        for (var i = 0; i < 120; i++)
        {
            cart.Transform.Position += new Vector3(0, 0, 2 / 60f);
            Frames(1);
        }
        // Half the cart, 0.5, plus the walker's radius of 0.3.
        Assert.Equal(cart.Transform.Position.Z + 0.8f, walker.Transform.Position.Z, 0.15f);
    }

    [Theory]
    [InlineData("pressed against a thin wall")]
    [InlineData("running under a low roof")]
    public void IsNeverSqueezedThroughWallsOrFloors(string how)
    {
        Box(new Vector3(0, -0.05f, 0), new Vector3(200, 0.1f, 200));
        var walker = Walker.Make(Vector3.Zero);
        var bully = new SceneObject("Bully");
        bully.Transform.Position = new Vector3(0, 0.5f, -2);
        bully.Add<BoxCollider>();
        bully.Add<Body>().Kinematic = true;
        var pressed = how.StartsWith("pressed");
        if (pressed) Box(new Vector3(0, 1, 1), new Vector3(20, 2, 0.1f));
        else Box(new Vector3(0, 1.8f, 3), new Vector3(20, 0.1f, 12), 8);
        // The roof slopes down ahead, its underside reaching the capsule's height of 1.7 near z =
        // 3.35.
        walker.Target = new Vector3(0, 0, pressed ? 0 : 10);
        for (var i = 0; i < 120; i++)
        {
            // The bully ends with its front near 0.9 and the wall's face is at 0.95, which leaves
            // no room for a capsule 0.6 wide; it may give way, but not through wall or floor.
            if (pressed && bully.Transform.Position.Z < 0.4f) bully.Transform.Position += new Vector3(0, 0, 0.1f);
            Frames(1);
            Assert.True(walker.Transform.Position is { Y: > -0.03f } at && at.Z < (pressed ? 0.66f : 3.6f), $"{how}: {walker.Transform.Position}");
        }
    }

    private static Body Pawn(Vector3 position)
    {
        var body = Walker.Make(position).Get<Body>()!;
        // A Walker adds gravity by itself; without it the body needs the engine's.
        body.UseGravity = true;
        Destruction.Destroy(body.Get<Walker>());
        return body;
    }

    /// <summary>Gives the height of what was built.</summary>
    private static float Build(string what)
    {
        if (what != "tiles") Box(new Vector3(0, -0.5f, 0), new Vector3(200, 1, 200));
        switch (what)
        {
            case "tiles":
                for (var x = -2; x < 5; x++)
                    for (var z = -2; z < 30; z++) Box(new Vector3(x * 2, -0.5f, z * 2), new Vector3(2, 1, 2));
                return 0;
            case "kerb":
                Box(new Vector3(0, 0.075f, 8), new Vector3(20, 0.15f, 8));
                return 0.15f;
            case "stairs":
                for (var i = 0; i < 18; i++)
                {
                    // Goes up and down again: 0.2 for i = 0, 1.8 for 8 and 9, 0.2 for 17.
                    var height = 0.2f * MathF.Min(i + 1, 18 - i);
                    Box(new Vector3(0, height / 2, 4 + i * 0.4f), new Vector3(20, height, 0.4f));
                }
                return 1.8f;
            case "slope":
                // Two slopes of 30 degrees, back to back.
                Box(new Vector3(0, 0, 10 - 10 * MathF.Cos(MathF.PI / 6)), new Vector3(20, 1, 20), -30);
                Box(new Vector3(0, 0, 10 + 10 * MathF.Cos(MathF.PI / 6)), new Vector3(20, 1, 20), 30);
                // The upper edge of a tilted box: 10 * sin 30 + 0.5 * cos 30 = 5.43.
                return 5.43f;
            case "mesh":
                // A roof of four triangles, with a seam along the way.
                new SceneObject("Roof").Add<MeshCollider>().Mesh = new Mesh
                {
                    Vertices = [new(-10, 0, 4), new(10, 0, 4), new(10, 1, 10), new(-10, 1, 10), new(10, 0, 16), new(-10, 0, 16)],
                    Triangles = [0, 2, 1, 0, 3, 2, 3, 4, 2, 3, 5, 4],
                };
                return 1;
            case "wall":
                Box(new Vector3(0, 1, 5), new Vector3(20, 2, 0.1f));
                return 2;
            case "ledge":
                Box(new Vector3(0, 0.2f, 10), new Vector3(20, 0.4f, 10));
                return 0.4f;
            // Taken for the cliff: at 50 degrees it is steeper than the 40 a Walker accepts as
            // ground.
            default:
                Box(new Vector3(0, 0, 5.65f), new Vector3(20, 1, 20), -50);
                return 8;
        }
    }

    private static void Box(Vector3 center, Vector3 size, float pitch = 0)
    {
        var item = new SceneObject("Box");
        item.Transform.Position = center;
        item.Transform.Euler = new Vector3(pitch, 0, 0);
        item.Add<BoxCollider>().Size = size;
    }
}
