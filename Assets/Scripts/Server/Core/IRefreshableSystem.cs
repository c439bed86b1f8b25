using System.Threading;
using System.Threading.Tasks;

namespace Tarnwick.Server.Core;

/// <summary>A server system whose whole state is read when a session starts.</summary>
public interface IRefreshableSystem
{
    Task RefreshAsync(CancellationToken canceller);
}
