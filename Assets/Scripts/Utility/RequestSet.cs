using System.Collections.Generic;

namespace Tarnwick.Utility;

/// <summary>A switch that many share: it is held while anybody's request is open. Each id counts once.</summary>
public sealed class RequestSet
{
    private readonly HashSet<string> _ids = [];

    public bool Empty => _ids.Count == 0;

    /// <summary>True when this request is the first.</summary>
    public bool Add(string id) => _ids.Add(id) && _ids.Count == 1;

    /// <summary>True when this request was the last.</summary>
    public bool Remove(string id) => _ids.Remove(id) && Empty;
}
