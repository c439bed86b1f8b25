using System.Threading;
using System.Threading.Tasks;

namespace Tarnwick.Server.Backend;

/// <summary>A system that has to fetch something before any other can be used.</summary>
public interface IStartingBackendSystem : IBackendSystem
{
    Task InitializeAsync(CancellationToken canceller);
}
