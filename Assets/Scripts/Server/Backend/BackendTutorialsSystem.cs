/*
 * Mirrors the player's tutorial progress from the server. Listing, accepting and updating all
 * return tutorials, and Take replaces the whole dictionary with them. No event is raised, so
 * callers read Tutorials again after awaiting a call.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;

namespace Tarnwick.Server.Backend;

/// <summary>How far the player is in each tutorial, by its id.</summary>
public sealed class BackendTutorialsSystem(BackendCoreSystem core) : IStartingBackendSystem
{
    public string Name => "BackendTutorialsSystem";

    public IReadOnlyDictionary<string, TutorialPayload> Tutorials { get; private set; } = new Dictionary<string, TutorialPayload>();

    public Task InitializeAsync(CancellationToken canceller) => RefreshAsync(canceller);

    public async Task RefreshAsync(CancellationToken canceller) =>
        Take(await core.Call<TutorialsResponse>(BackendRpcConstants.ListTutorials, canceller));

    public async Task AcceptAsync(string id, CancellationToken canceller) =>
        Take(await core.Call<AcceptTutorialRequest, TutorialsResponse>(BackendRpcConstants.AcceptTutorial, new AcceptTutorialRequest { Id = id }, canceller));

    /// <summary>
    /// The step shows up in Tutorials only once the server has answered.
    /// </summary>
    public async Task UpdateAsync(string id, int step, CancellationToken canceller) =>
        Take(await core.Call<UpdateTutorialRequest, TutorialsResponse>(BackendRpcConstants.UpdateTutorial,
            new UpdateTutorialRequest { Id = id, Step = step }, canceller));

    /// <summary>
    /// Two tutorials with the same id would make ToDictionary throw, and the earlier dictionary
    /// would stay.
    /// </summary>
    private void Take(TutorialsResponse response) => Tutorials = response.Tutorials.ToDictionary(tutorial => tutorial.Id);
}
