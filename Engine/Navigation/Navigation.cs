using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Finds paths and reachable places.</summary>
public static class Navigation
{
    /// <summary>Start and target of a path may lie this far off the mesh.</summary>
    private const float Tolerance = 0.5f;

    private static readonly List<NavigationMesh> Meshes = [];
    private static Crowd _crowd = new();

    /// <summary>The nearest point on a mesh, if one is in reach.</summary>
    public static bool Sample(Vector3 point, float reach, out Vector3 found, NavigationFilter? filter = null)
    {
        var spot = Locate(point, reach, filter ?? NavigationFilter.All);
        found = spot?.Ground ?? point;
        return spot is not null;
    }

    /// <summary>Finds a path. Returns false if there is none at all.</summary>
    public static bool CalculatePath(Vector3 from, Vector3 to, NavigationPath path, NavigationFilter? filter = null)
    {
        path.Clear();
        var allowed = filter ?? NavigationFilter.All;
        if (Locate(from, Tolerance, allowed) is not { } start || Locate(to, Tolerance, allowed, start.Mesh) is not { } end) return false;
        var complete = start.Mesh.Finder!.Find(start.Place, Plan(start.Ground), end.Place, Plan(end.Ground), allowed, path.Points);
        path.Status = complete ? PathStatus.Complete : PathStatus.Partial;
        return true;
    }

    /// <summary>Builds the meshes of a scene again after its scenery has changed. They follow a moment later.</summary>
    public static void Rebuild(Scene scene)
    {
        foreach (var mesh in Meshes)
            if (mesh.Object.Scene == scene) mesh.Rebuild();
    }

    /// <summary>Increases whenever a mesh is added, removed or rebuilt. Whoever keeps a path looks for a new one then.</summary>
    public static int Version { get; private set; }

    /// <summary>A place on a mesh.</summary>
    internal readonly record struct Spot(NavigationMesh Mesh, int Place, Vector3 Ground);

    internal static void Begin()
    {
        Meshes.Clear();
        _crowd = new Crowd();
        FrameLoop.Add(FramePhase.Agents, _crowd.Move);
    }

    internal static void Add(NavigationMesh mesh)
    {
        Meshes.Add(mesh);
        NoteChange();
    }

    internal static void Remove(NavigationMesh mesh)
    {
        Meshes.Remove(mesh);
        NoteChange();
    }

    internal static void NoteChange() => Version++;

    internal static void Add(NavigationAgent agent) => _crowd.Add(agent);

    internal static void Remove(NavigationAgent agent) => _crowd.Remove(agent);

    internal static Spot? Locate(Vector3 point, float reach, NavigationFilter filter, NavigationMesh? only = null)
    {
        Spot? best = null;
        foreach (var mesh in Meshes)
        {
            if (mesh.Grid is null || (only is not null && mesh != only)) continue;
            if (!mesh.Grid.Nearest(point, reach, filter, out var place, out var ground)) continue;
            best = new Spot(mesh, place, ground);
            reach = Vector3.Distance(point, ground);
        }
        return best;
    }

    internal static Vector2 Plan(Vector3 point) => new(point.X, point.Z);
}
