using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Workshops;

namespace Tarnwick.Interactions.Stations;

/// <summary>Shows each job of the workshop at an idle station of the level that makes its recipe.</summary>
public sealed class StationWorkshopWatcher(WorkshopService workshops) : IInitialize, IDisposable
{
    private readonly WorkshopEntity _workshop = workshops.Get();
    private readonly List<StationEntity> _stations = [];

    public void Initialize()
    {
        _workshop.OnStarted += OnStarted;
        _workshop.OnClaimed += Match;
    }

    public void Dispose()
    {
        _workshop.OnStarted -= OnStarted;
        _workshop.OnClaimed -= Match;
    }

    /// <summary>Follows a station from now on. It also catches up with jobs that started or ended while its level was unloaded.</summary>
    public void Add(StationEntity station)
    {
        _stations.Add(station);
        Match();
    }

    private void OnStarted(WorkshopWorkspaceEntity workspace) => Match();

    private void Match()
    {
        var jobs = _workshop.ActiveWorkspaces.ToList();
        foreach (var station in _stations)
            if (station.InProgress && jobs.RemoveAll(job => job.Timer == station.Timer) == 0) station.Claim();

        foreach (var job in jobs)
            _stations.Find(station => !station.InProgress && station.Recipes.Contains(job.Recipe))?.Start(job.Timer!, job.Result!, job.Amount);
    }
}
