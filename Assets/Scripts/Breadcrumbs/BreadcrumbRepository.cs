using System;
using System.Collections.Generic;
using Engine;
using BreadcrumbServer = Tarnwick.Server.Breadcrumbs.BreadcrumbSystem;

namespace Tarnwick.Breadcrumbs;

/// <summary>The badge paths that the player has dismissed. A change counts at once and reaches the server later.</summary>
public sealed class BreadcrumbRepository(BreadcrumbServer server) : IInitialize, IDisposable
{
    // The set is filled at construction, because services that start earlier already raise badges.
    private readonly HashSet<string> _dismissed = [.. server.Breadcrumbs];

    public void Initialize() => server.OnUpdated += Merge;

    public void Dispose() => server.OnUpdated -= Merge;

    public bool Contains(string path) => _dismissed.Contains(path);

    public void Create(string path)
    {
        _dismissed.Add(path);
        server.Create(path);
    }

    public void Delete(string path)
    {
        _dismissed.Remove(path);
        server.Delete(path);
    }

    private void Merge() => _dismissed.UnionWith(server.Breadcrumbs);
}
