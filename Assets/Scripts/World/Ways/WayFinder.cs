using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Tarnwick.Worlds;

/// <summary>Knows how one gets from place to place in the level: on foot, or by a ferry or bus where no street leads.</summary>
public sealed class WayFinder(WorldObjectTracker levelObjects)
{
    /// <summary>Trees, benches and shops stand beside the ground on which one walks up to them.</summary>
    public const float Reach = 3;

    private readonly List<Teleport> _lines = [];
    private int _mappedNodes = -1;

    public void Add(Teleport line) => _lines.Add(line);

    public void Remove(Teleport line) => _lines.Remove(line);

    /// <summary>Fills the path with the walk to the goal, or to the stop of the line that leads there. Returns false if there is no way.</summary>
    public bool Find(Vector3 from, Vector3 goal, NavigationPath path)
    {
        if (Walk(from, goal, path)) return true;
        foreach (var line in _lines)
            if (Walk(line.Destination, goal, path) && Walk(from, line.Transform.Position, path)) return true;
        MapBrokenNodes();
        return false;
    }

    /// <summary>Returns false if one can't walk up to the goal. What bars a street, such as a wreck, can be reached from one side only.</summary>
    public static bool Walk(Vector3 from, Vector3 goal, NavigationPath path) =>
        Navigation.Sample(from, Reach, out from) && Navigation.Sample(goal, Reach, out var end) && Navigation.CalculatePath(from, end, path)
        && (path.Status == PathStatus.Complete || Vector3.Distance(path.Corners[^1], goal) < Reach);

    /// <summary>The navigation mesh doesn't know yet that a barrier or a boulder no longer blocks the way.</summary>
    private void MapBrokenNodes()
    {
        var (standing, level) = (0, default(Scene));
        foreach (var node in levelObjects.ResourceNodes.Objects)
        {
            if (node.Standing) (standing, level) = (standing + 1, node.Object.Scene);
        }
        if (level is null || standing == _mappedNodes) return;
        _mappedNodes = standing;
        Navigation.Rebuild(level);
    }
}
