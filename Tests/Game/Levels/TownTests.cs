using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.CameraService;
using Tarnwick.Chests;
using Tarnwick.Interactions.PickupNodes;
using Tarnwick.Levels;
using Tarnwick.Pawns.Movement;
using Tarnwick.ResourceNodes;

namespace Tarnwick.Tests.Levels;

/// <summary>The checks for any level that is made of the town.</summary>
public abstract class TownTests : GameTest
{
    private const float RimWidth = 1.4f;

    private static readonly Vector3[] Around =
        [.. Enumerable.Range(0, 8).Select(i => new Vector3(MathF.Sin(i * MathF.PI / 4), 0, MathF.Cos(i * MathF.PI / 4)))];

    private readonly NavigationPath _path = new();

    private static IEnumerable<SceneObject> Roots => Get<LevelManager>().Active!.Object.Scene!.Roots;

    protected static SceneObject Root(string name) => Roots.Single(root => root.Name == name);

    /// <summary>The markers of the open quarters, or of the one that is named.</summary>
    protected static List<Transform> Markers(string? quarter = null)
    {
        var places = Root("Places").Transform;
        var group = quarter is null ? places : places.Find(quarter)!;
        var markers = group.Object.GetAllInChildren<Transform>().Where(at => at.Children.Count == 0 && at.Object.ActiveInHierarchy).ToList();
        Assert.NotEmpty(markers);
        return markers;
    }

    /// <summary>Walks to the marker, or as near to it as the player gets.</summary>
    protected void Visit(Transform place, float within)
    {
        var name = $"{place.Parent!.Name}/{place.Name}";
        var goals = from part in (float[])[0, 0.5f, 1] from side in Around select place.Position + side * part * within;
        Assert.True(goals.Distinct().Any(Leads), $"no path leads to {name}");
        foreach (var corner in _path.Corners.ToArray()) Steer(corner, name);
        Assert.True(Vector3.Distance(PlayerPosition, place.Position) < within + 0.6f, $"{name} is not at {PlayerPosition}");
    }

    /// <summary>The floors reach past all fences, so a gap in them opens a path to a rim.</summary>
    protected void AssertClosed()
    {
        var rim = Ground(Root("Floor"), 1).Where(point => Around.Any(side => !HasGround(point + side * RimWidth))).ToList();
        Assert.True(rim.Count > 100, "the floor ends at the fences");
        Assert.DoesNotContain(rim, Leads);

        // The level itself has the van's bay. What is seen there is the van, which belongs to the player.
        var walls = Roots.Where(root => root.Name is not ("Floor" or "Level")).SelectMany(root => root.GetAllInChildren<Collider>());
        Assert.DoesNotContain(walls, wall => wall is { ActiveAndEnabled: true, IsTrigger: false } && wall.Get<Body>() is null && !IsSeen(wall));

        static bool HasGround(Vector3 point) => Physics.Raycast(new Ray(point with { Y = 3 }, -Vector3.UnitY), out _, 4, LayerMask.Of("Ground"));

        // Some models have their walls beside them.
        static bool IsSeen(Collider wall) =>
            wall.Object.GetAllInChildren<Renderer>().Any(part => part.ActiveAndEnabled) || wall.Transform.Parent is { } parent
                && (parent.Get<Renderer>() is not null || parent.Object.GetAllInChildren<Renderer>().Any(part => part.Bounds.Overlaps(wall.Bounds)));
    }

    /// <summary>Everything that can be gathered lies where the player gets, on foot or with a ferry or bus, once what bars the way is broken.</summary>
    protected void AssertReachable()
    {
        List<Component> things = [.. FindAll<ResourceNode>(), .. FindAll<PickupNode>(), .. FindAll<Chest>()];
        var stops = Markers().Where(place => place.Name.EndsWith("Arrival", StringComparison.Ordinal));
        List<Vector3> starts = [PlayerPosition, .. stops.Select(place => place.Position)];
        foreach (var node in things.OfType<ResourceNode>()) node.Object.SetActive(false);
        Navigation.Rebuild(Root("Places").Scene!);
        Frames(1);

        var lost = things.Where(thing => !starts.Any(start => Around.Any(side => Leads(start, thing.Transform.Position + side))));
        Assert.Equal([], lost.Select(thing => $"{thing.Name} at {thing.Transform.Position}"));
    }

    protected void AssertSeldomHidden(SceneObject floor, int leastPlaces)
    {
        var toCamera = Vector3.Normalize(Get<CameraManager>().Position - PlayerPosition);
        var open = Ground(floor, 2).Where(Leads).ToList();
        var hidden = open.Count(point => Physics.Raycast(new Ray(point + new Vector3(0, 1.2f, 0), toCamera), out _, 40, LayerMask.Of("Obstacles")));
        Assert.True(open.Count > leastPlaces && hidden < open.Count * 0.06f, $"hidden at {hidden} of {open.Count} places");
    }

    protected bool Leads(Vector3 goal) => Leads(PlayerPosition, goal);

    private bool Leads(Vector3 start, Vector3 goal)
    {
        Assert.True(Navigation.Sample(start, 1, out var here));
        return Navigation.CalculatePath(here, goal, _path) && _path.Status == PathStatus.Complete;
    }

    /// <summary>Where somebody could stand on these floors or on a terrace above them, so many metres apart.</summary>
    private static IEnumerable<Vector3> Ground(SceneObject floors, float step)
    {
        foreach (var floor in floors.GetAllInChildren<BoxCollider>().Where(floor => floor.ActiveAndEnabled))
        {
            var (min, max) = (floor.Transform.Position - floor.Size / 2, floor.Transform.Position + floor.Size / 2);
            for (var x = min.X + 0.5f; x < max.X; x += step)
                for (var z = min.Z + 0.5f; z < max.Z; z += step)
                    if (Navigation.Sample(new Vector3(x, 0, z), 0.4f, out var point) || Navigation.Sample(new Vector3(x, 1, z), 0.4f, out point))
                        yield return point;
        }
    }

    private static void Steer(Vector3 corner, string place)
    {
        var movement = (PlayerPawnMovement)PlayerPawn.Movement;
        for (var frame = 0; (corner - PlayerPosition) with { Y = 0 } is var way && way.Length() > 0.3f; frame++)
        {
            Assert.True(frame < 900, $"stuck at {PlayerPosition} on the way to {place}");
            movement.SetMoveDirection(Vector2.Normalize(new Vector2(way.X, way.Z)), Vector3.UnitZ, Vector3.UnitX);
            Frames(1, 1 / 30f);
        }
    }
}
