/*
 * Checks what colliders and bodies tell their components when they touch, and what the ray and
 * overlap queries find. Zone builds a trigger sphere and Pawn a kinematic capsule standing on its
 * origin, both with an Ear that writes what it is told into the static list Heard. Step empties
 * that list, runs one physics step and compares the whole text, so order and repeats count as
 * well.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine.Tests.Physics;

public class TouchTests : EngineTest
{
    private static readonly List<string> Heard = [];

    public TouchTests() => Heard.Clear();

    [Fact]
    public void TriggersTellOfEachCollider()
    {
        var zone = Zone("zone", 2);
        var pawn = Pawn("pawn", new Vector3(5, 0, 0));
        var hand = new SceneObject("hand", pawn.Transform);
        // The hand's near edge is at the pawn's x - 0.7: with the pawn at 2.6 that is 1.9, inside
        // the zone's radius of 2, while the capsule's edge at 2.3 is still outside.
        hand.Transform.LocalPosition = new Vector3(-0.5f, 0, 0);
        hand.Add<SphereCollider>().Radius = 0.2f;

        Go(pawn, 2.6f, "zone+hand, pawn+zone");
        Go(pawn, 2, "zone+pawn, pawn+zone");
        Go(pawn, 5, "zone-pawn, pawn-zone, zone-hand, pawn-zone");
    }

    [Fact]
    public void AGrowingZoneReachesOutAtTheNextStep()
    {
        var zone = Zone("zone", 1);
        Pawn("pawn", new Vector3(1.4f, 0, 0));
        Step("");
        zone.Transform.LocalScale = new Vector3(1.5f, 1, 1.5f);
        Step("zone+pawn, pawn+zone");
        Step("");
        zone.Transform.LocalScale = Vector3.One;
        Step("zone-pawn, pawn-zone");
    }

    [Fact]
    public void WhatIsSwitchedOffLeavesAndWhatIsDestroyedDropsOut()
    {
        Zone("zone", 2);
        var pawn = Pawn("pawn", Vector3.Zero);
        Step("zone+pawn, pawn+zone");
        pawn.Get<CapsuleCollider>()!.Enabled = false;
        Step("zone-pawn, pawn-zone");
        pawn.Get<CapsuleCollider>()!.Enabled = true;
        Step("zone+pawn, pawn+zone");
        pawn.SetActive(false);
        // The pawn's own Ear is off along with it, so only the zone hears the leaving; with just
        // the collider off, both did.
        Step("zone-pawn");
        pawn.SetActive(true);
        Step("zone+pawn, pawn+zone");
        pawn.Destroy();
        Frames(1, 0.001f);
        Step("");
    }

    [Fact]
    public void LayersAndMasksDecideWhoMeets()
    {
        var zone = Zone("zone", 2).Get<SphereCollider>()!;
        var pawn = Pawn("pawn", Vector3.Zero);
        pawn.Layer = 9;
        zone.Exclude = LayerMask.Of(9);
        Step("");
        zone.Exclude = LayerMask.None;
        Engine.Physics.Separate(0, 9);
        Step("");
        // Include on the collider overrules the separation of the two layers.
        zone.Include = LayerMask.Of(9);
        Step("zone+pawn, pawn+zone");
    }

    [Fact]
    public void ReceiversMayRemoveEachOther()
    {
        var first = Zone("first", 2);
        var second = Zone("second", 2);
        var pawn = Pawn("pawn", Vector3.Zero);
        // Runs in the middle of the telling: the second zone goes off before its own turn and
        // stays silent, while the pawn still hears of entering it, and of leaving it one step
        // later.
        first.Get<Ear>()!.Then = () => second.SetActive(false);
        second.Get<Ear>()!.Then = () => Heard.Add("never");
        Step("first+pawn, pawn+first, pawn+second");
        Step("pawn-second");
        first.Get<Ear>()!.Then = () => Destruction.Destroy(pawn);
        pawn.Transform.Position = new Vector3(9, 0, 0);
        Step("first-pawn, pawn-first");
        Frames(2);
    }

    [Fact]
    public void ARestingBodyFeelsEveryPointAtEveryStep()
    {
        var floor = new SceneObject("floor");
        floor.Transform.Position = new Vector3(0, -0.5f, 0);
        floor.Add<BoxCollider>().Size = new Vector3(10, 1, 10);
        floor.Add<Ear>();
        var pawn = Pawn("pawn", Vector3.Zero);
        pawn.Get<Body>()!.Kinematic = false;
        // A normal points from the other collider towards the listener, so the floor hears down
        // and the pawn up.
        Step("floor>pawn(0,-1,0), pawn>floor(0,1,0)");
        for (var i = 0; i < 30; i++) Step("floor=pawn(0,-1,0), pawn=floor(0,1,0)");
        pawn.Get<Body>()!.Position = new Vector3(0, 3, 0);
        Step("floor<pawn, pawn<floor");
    }

    [Fact]
    public void QueriesFillTheBufferAndMakeNoGarbage()
    {
        for (var i = 0; i < 20; i++)
        {
            var post = new SceneObject($"post {i}") { Layer = i % 2 };
            post.Transform.Position = new Vector3(i, 0, 0);
            post.Add<BoxCollider>().Size = new Vector3(0.5f, 4, 0.5f);
        }
        Zone("zone", 3);
        var ray = new Ray(new Vector3(-5, 0, 0), Vector3.UnitX);
        var hits = new RayHit[50];
        var found = new Collider[8];

        Assert.True(Engine.Physics.Raycast(ray, out var hit));
        Assert.Equal(("post 0", 4.75f, -Vector3.UnitX), (hit.Collider.Name, hit.Distance, hit.Normal));
        // The trigger zone starts at x = -3, 2 from the ray's origin, and is hit only when
        // triggers are asked for.
        Assert.True(Engine.Physics.Raycast(ray, out hit, triggers: Triggers.Include));
        Assert.Equal(("zone", 2f), (hit.Collider.Name, hit.Distance));
        Assert.False(Engine.Physics.Raycast(ray, out _, 4.7f));
        Assert.Equal(10, Engine.Physics.RaycastAll(ray, hits, layers: LayerMask.Of(1)));
        // All 20 posts are in reach, but the count stops at the buffer's 8 places.
        Assert.Equal(8, Engine.Physics.OverlapSphere(Vector3.Zero, 30, found));
        // The posts end at y = 2, 3 below the capsule's axis, so posts 0 to 2 are in. The edge of
        // post 3 lies 0.75 past the axis's end, √(9 + 0.5625) ≈ 3.09 away, just out of 3.05.
        Assert.Equal(3, Engine.Physics.OverlapCapsule(new Vector3(0, 5, 0), new Vector3(2, 5, 0), 3.05f, found, triggers: Triggers.Ignore));

        // A first round outside the count lets anything made only once come before the measuring.
        Ask();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) Ask();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void Ask()
        {
            Engine.Physics.Raycast(ray, out _);
            Engine.Physics.RaycastAll(ray, hits);
            Engine.Physics.OverlapSphere(Vector3.Zero, 3, found);
        }
    }

    private static SceneObject Zone(string name, float radius)
    {
        var zone = new SceneObject(name);
        var sphere = zone.Add<SphereCollider>();
        (sphere.IsTrigger, sphere.Radius) = (true, radius);
        zone.Add<Ear>();
        return zone;
    }

    [Fact]
    public void RaysFindWhatIsMovedWhileTheTimeStandsStill()
    {
        Time.Scale = 0;
        // Made at the origin and moved afterwards, so the ray finds it at x = 9 only if the
        // queries learn of the move while time is stopped.
        Pawn("marker", Vector3.Zero).Transform.Position = new Vector3(9, 0, 0);
        Frames(1);
        Assert.True(Engine.Physics.Raycast(new Ray(new Vector3(9, 5, 0), -Vector3.UnitY), out _));
    }

    private static SceneObject Pawn(string name, Vector3 position)
    {
        var pawn = new SceneObject(name);
        pawn.Transform.Position = position;
        var capsule = pawn.Add<CapsuleCollider>();
        (capsule.Radius, capsule.Height, capsule.Center) = (0.3f, 1.7f, new Vector3(0, 0.85f, 0));
        pawn.Add<Body>().Kinematic = true;
        pawn.Add<Ear>();
        return pawn;
    }

    private static void Go(SceneObject pawn, float x, string heard)
    {
        pawn.Transform.Position = new Vector3(x, 0, 0);
        Step(heard);
    }

    private static void Step(string heard)
    {
        Heard.Clear();
        // The small extra keeps rounding from leaving the frame just short of a physics step.
        Frames(1, Time.PhysicsStep + 1e-6f);
        Assert.Equal(heard, string.Join(", ", Heard));
    }

    private sealed class Ear : Component
    {
        public Action? Then { get; set; }

        protected override void TriggerEntering(Collider other) => Note("+", other);

        protected override void TriggerLeaving(Collider other) => Note("-", other);

        protected override void ContactBeginning(Contact contact) => Note(">", contact.Other, contact.Points[0].Normal);

        protected override void ContactStaying(Contact contact) => Note("=", contact.Other, contact.Points[0].Normal);

        protected override void ContactEnding(Contact contact) => Note("<", contact.Other);

        private void Note(string what, Collider other, Vector3? normal = null)
        {
            // Casting X and Z to int drops small sideways parts and a minus zero, and Y is
            // rounded: (-0.01, 0.999, 0) reads (0,1,0).
            Heard.Add($"{Name}{what}{other.Name}{(normal is { } n ? $"({(int)n.X},{n.Y:0},{(int)n.Z})" : "")}");
            Then?.Invoke();
        }
    }
}
