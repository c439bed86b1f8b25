/*
 * Defines the calls that a station passes to its strategy, and the request that says which recipe
 * to run and how often.
 */
using System.Threading;
using System.Threading.Tasks;
using Tarnwick.Economy.Items.Recipes;

namespace Tarnwick.Interactions.Stations.Strategies;

/// <summary>Starts and claims the jobs of one kind of station.</summary>
public interface IStationService
{
    Task MakeAsync(IStationMakeRequest request, CancellationToken canceller);

    Task ClaimAsync(CancellationToken canceller);
}

public interface IStationMakeRequest
{
    IRecipe Recipe { get; }

    /// <summary>
    /// The tool upgrade doesn't read this and starts its job with 1.
    /// </summary>
    int Amount { get; }
}

public sealed record StationMakeRequest(IRecipe Recipe, int Amount) : IStationMakeRequest;
