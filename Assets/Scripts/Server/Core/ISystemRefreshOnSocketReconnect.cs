using System.Threading;
using System.Threading.Tasks;

namespace Tarnwick.Server.Core;

/// <summary>A server system that may have missed changes while the socket was down.</summary>
public interface ISystemRefreshOnSocketReconnect
{
    Task RefreshAsync(bool includeConfig, CancellationToken canceller);
}
