using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Tarnwick.Worlds;

/// <summary>Knows how one gets from place to place in the level: on foot, or by a ferry or bus where no street leads.</summary>
public sealed class WayFinder
{
    /// <summary>Trees, benches and shops stand beside the ground on which one walks up to them.</summary>
    public const float Reach = 3;

    private readonly List<Teleport> _lines = [];

    public void Add(Teleport line) => _lines.Add(line);

    public void Remove(Teleport line) => _lines.Remove(line);

    /// <summary>Fills the path with the walk to the goal, or to the stop of the line that leads there. Returns false if there is no way.</summary>
    public bool Find(Vector3 from, Vector3 goal, NavigationPath path) =>
        Walk(from, goal, path) || _lines.Exists(line => Walk(line.Destination, goal, path) && Walk(from, line.Transform.Position, path));

    /// <summary>Whether one has to take this line to get to the goal.</summary>
    public static bool Needs(Teleport line, Vector3 goal)
    {
        var path = new NavigationPath();
        return !Walk(line.Transform.Position, goal, path) && Walk(line.Destination, goal, path);
    }

    /// <summary>Returns false if one can't walk up to the goal. What bars a street, such as a wreck, can be reached from one side only.</summary>
    private static bool Walk(Vector3 from, Vector3 goal, NavigationPath path) =>
        Navigation.Sample(from, Reach, out from) && Navigation.Sample(goal, Reach, out var end) && Navigation.CalculatePath(from, end, path)
        && (path.Status == PathStatus.Complete || Vector3.Distance(path.Corners[^1], goal) < Reach);
}
