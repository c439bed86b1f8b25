/*
 * Keeps a snapshot of the backend's tutorial records and passes progress calls on to the backend.
 * Only RefreshAsync replaces the snapshot, so after accepting or updating a tutorial a refresh is
 * needed before GetTutorial can show the change.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Core;
using Tarnwick.Server.Backend;
using Tarnwick.Server.Core;

namespace Tarnwick.Server.Tutorials;

/// <summary>The server's record of each tutorial, and the calls that report progress.</summary>
public sealed class TutorialsSystem(BackendTutorialsSystem backend, ILogger logger) : IBackendSystem, IRefreshableSystem
{
    /// <summary>The records of the last refresh. Accepting and updating don't change them.</summary>
    public IReadOnlyCollection<TutorialPayload> Tutorials { get; private set; } = [];

    public string Name => "TutorialsSystem";

    public async Task RefreshAsync(CancellationToken canceller)
    {
        await backend.RefreshAsync(canceller);
        // Copies the values into a new collection once the backend is done. If its refresh throws,
        // the former records stay.
        Tutorials = [.. backend.Tutorials.Values];
    }

    /// <summary>
    /// The cast to a nullable type makes an unknown id give null; without it, FirstOrDefault would
    /// return a default payload that looks like a record.
    /// </summary>
    public TutorialPayload? GetTutorial(string id) => Tutorials.Cast<TutorialPayload?>().FirstOrDefault(tutorial => tutorial!.Value.Id == id);

    public Task AcceptTutorialAsync(string id, CancellationToken canceller) =>
        this.Guard(logger, $"Failed to Accept Tutorial ({id})", () => backend.AcceptAsync(id, canceller));

    public Task UpdateTutorialAsync(string id, int step, CancellationToken canceller) =>
        this.Guard(logger, $"Failed to Update Tutorial ({id})", () => backend.UpdateAsync(id, step, canceller));
}
