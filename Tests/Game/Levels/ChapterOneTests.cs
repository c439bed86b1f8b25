using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Pawns;
using Tarnwick.Pawns.Movement;
using Tarnwick.Players;

namespace Tarnwick.Tests.Levels;

/// <summary>The first level as it is shipped, with the real player in it.</summary>
public sealed class ChapterOneTests : PlayTest
{
    private readonly NavigationPath _path = new();
    private readonly Pawn _pawn;

    public ChapterOneTests()
    {
        SignIn();
        Frames(10);
        _pawn = Container("Game")!.Get<PlayerSpawner>().Player!.Pawn;
    }

    [Fact]
    public void ThePlayerCanWalkToEveryPlace()
    {
        var places = Root("Places").GetAllInChildren<Transform>().Skip(1).ToList();
        Assert.NotEmpty(places);
        foreach (var place in places)
        {
            Assert.True(Leads(place.Position), $"no path leads to {place.Name}");
            foreach (var corner in _path.Corners.ToArray()) WalkTo(corner, place.Name);
            Assert.True(Vector3.Distance(_pawn.Transform.Position, place.Position) < 0.6f, $"{place.Name} is not at {_pawn.Transform.Position}");
        }
    }

    /// <summary>The floor reaches past all fences, so a gap in them opens a path to its rim.</summary>
    [Fact]
    public void TheLevelIsClosedByThingsThatCanBeSeen()
    {
        var inner = Floor().Size / 2 - new Vector3(1.4f);
        var rim = Ground(1).Where(point => Vector3.Abs(point - Floor().Center) is var away && (away.X > inner.X || away.Z > inner.Z)).ToList();
        Assert.True(rim.Count > 100, "the floor ends at the fences");
        Assert.DoesNotContain(rim, Leads);

        // What is seen in the van's bay is the van, which belongs to the player.
        var walls = Root("Level").Scene!.Roots.Where(root => root.Name is not ("Floor" or "VanBay")).SelectMany(root => root.GetAllInChildren<Collider>());
        Assert.DoesNotContain(walls, wall => wall is { ActiveAndEnabled: true, IsTrigger: false } && wall.Get<Body>() is null && !IsSeen(wall));

        static bool IsSeen(Collider wall) =>
            wall.Object.GetAllInChildren<Renderer>().Any(part => part.ActiveAndEnabled) || wall.Transform.Parent?.Get<Renderer>() is not null;
    }

    [Fact]
    public void HousesSeldomHideThePlayer()
    {
        var toCamera = Container("Game")!.Get<CameraManager>().Position - _pawn.Transform.Position;
        var open = Ground(2).Where(Leads).ToList();
        var hidden = open.Count(point =>
            Physics.Raycast(new Ray(point + new Vector3(0, 1.2f, 0), Vector3.Normalize(toCamera)), out _, 40, LayerMask.Of("Obstacles")));
        Assert.True(open.Count > 800 && hidden < open.Count * 0.06f, $"hidden at {hidden} of {open.Count} places");
    }

    private static SceneObject Root(string name) => Scenes.All.Single(scene => scene.Name == "ChapterOne").Roots.Single(root => root.Name == name);

    private static Bounds Floor()
    {
        var (floor, half) = (Root("Floor").Transform.Position, Root("Floor").Get<BoxCollider>()!.Size / 2);
        return Bounds.Empty.With(floor - half).With(floor + half);
    }

    /// <summary>Where somebody could stand, so many metres apart.</summary>
    private static IEnumerable<Vector3> Ground(float step)
    {
        var floor = Floor();
        for (var x = floor.Min.X + 0.5f; x < floor.Max.X; x += step)
            for (var z = floor.Min.Z + 0.5f; z < floor.Max.Z; z += step)
                if (Navigation.Sample(new Vector3(x, 0, z), 0.4f, out var point)) yield return point;
    }

    private bool Leads(Vector3 goal)
    {
        Assert.True(Navigation.Sample(_pawn.Transform.Position, 1, out var here));
        return Navigation.CalculatePath(here, goal, _path) && _path.Status == PathStatus.Complete;
    }

    private void WalkTo(Vector3 corner, string place)
    {
        var movement = (PlayerPawnMovement)_pawn.Movement;
        for (var frame = 0; (corner - _pawn.Transform.Position) with { Y = 0 } is var way && way.Length() > 0.3f; frame++)
        {
            Assert.True(frame < 900, $"stuck at {_pawn.Transform.Position} on the way to {place}");
            movement.SetMoveDirection(Vector2.Normalize(new Vector2(way.X, way.Z)), Vector3.UnitZ, Vector3.UnitX);
            Frames(1, 1 / 30f);
        }
    }
}
