using System.Threading;
using System.Threading.Tasks;

namespace Tarnwick.Core.Loading;

/// <summary>Tells the player that a step of the start has failed, and asks what to do.</summary>
public interface IFailedStepDialog
{
    /// <summary>True to try again, false to go back to the sign-in.</summary>
    Task<bool> AskToRetry(string problem, CancellationToken canceller);
}
