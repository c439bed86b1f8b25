/*
 * Adds the station to the watcher and turns its make and claim calls into calls on the workshop.
 */
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Workshops;

namespace Tarnwick.Interactions.Stations.Strategies;

/// <summary>Passes a station's calls on to the workshop. The station follows through the <see cref="StationWorkshopWatcher"/>.</summary>
public sealed class StationWorkshopService(StationEntity station, WorkshopService workshops, StationWorkshopWatcher watcher) : IStationService, IInitialize
{
    public void Initialize() => watcher.Add(station);

    /// <summary>
    /// The request has to be a WorkshopMakeRequest. A StationMakeRequest would fail the cast.
    /// </summary>
    public Task MakeAsync(IStationMakeRequest request, CancellationToken canceller) => workshops.MakeAsync((WorkshopMakeRequest)request, canceller);

    /// <summary>
    /// The station and its workspace share one timer, and that is how the workspace is found. First
    /// throws if no active workspace has it.
    /// </summary>
    public Task ClaimAsync(CancellationToken canceller) =>
        workshops.ClaimAsync(workshops.Get().ActiveWorkspaces.First(workspace => workspace.Timer == station.Timer), canceller);
}
