using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Authentication;
using Tarnwick.Server.Transport;

namespace Tarnwick.Server.Inventory;

/// <summary>
/// Replies that overlap can arrive in another order than the server made them, and the older one then brings back old totals of
/// money and items. So they are read again.
/// </summary>
public sealed class OutdatedReplyService(AuthManager authManager, BelongingsRefresher belongings, CancellationToken session) : IInitialize, IDisposable
{
    private readonly GameServerClient _client = authManager.Client!;
    private bool _refreshing;
    private bool _outdated;

    public void Initialize() => _client.OnOutdatedReply += Refresh;

    public void Dispose() => _client.OnOutdatedReply -= Refresh;

    private void Refresh()
    {
        _outdated = true;
        if (!_refreshing) RefreshAsync().Forget();
    }

    private async Task RefreshAsync()
    {
        _refreshing = true;
        try
        {
            while (_outdated)
            {
                _outdated = false;
                await belongings.RefreshAsync(session);
            }
        }
        finally
        {
            _refreshing = false;
        }
    }
}
