using System;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Authentication;
using Tarnwick.Server.Purchases;
using Tarnwick.Server.Transport;

namespace Tarnwick.Server.Inventory;

/// <summary>
/// Reads money and items again when their totals may be old. Replies that overlap can arrive in another order than the server made them,
/// and the goods of a late payment come without anybody waiting for them.
/// </summary>
public sealed class OutdatedBelongingsService(
    AuthManager authManager, StorePurchasingSystem purchasing, BelongingsRefresher belongings, CancellationToken session) : IInitialize, IDisposable
{
    private readonly GameServerClient _client = authManager.Client!;
    private bool _refreshing;
    private bool _outdated;

    public void Initialize()
    {
        _client.OnOutdatedReply += Refresh;
        purchasing.OnLateGoods += Refresh;
    }

    public void Dispose()
    {
        _client.OnOutdatedReply -= Refresh;
        purchasing.OnLateGoods -= Refresh;
    }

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
