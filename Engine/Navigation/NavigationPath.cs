using System.Collections.Generic;
using System.Numerics;

namespace Engine;

public enum PathStatus
{
    /// <summary>The start or the target is off the mesh. There is no path.</summary>
    Invalid,

    /// <summary>The path ends as near to the target as possible.</summary>
    Partial,

    Complete,
}

/// <summary>The corners of a way, its start and end included. Keep one and have it filled again and again.</summary>
public sealed class NavigationPath
{
    public PathStatus Status { get; internal set; }

    public IReadOnlyList<Vector3> Corners => Points;

    internal readonly List<Vector3> Points = [];

    internal void Clear()
    {
        Status = PathStatus.Invalid;
        Points.Clear();
    }
}
