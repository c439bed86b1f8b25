using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Tarnwick.Core;

namespace Tarnwick.Chests;

/// <summary>The label is the id of the run, and empty in town.</summary>
public readonly record struct ChestOpenRequest(ChestEntity Chest, string Variant, string Label);

public sealed class ChestService(ChestRepository repository, ISatellite satellite)
{
    public async Task<Reward> OpenAsync(ChestOpenRequest request, CancellationToken canceller)
    {
        var reward = await repository.OpenAsync(request, canceller);
        request.Chest.Open(satellite.Time);
        return reward;
    }
}
