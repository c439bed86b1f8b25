using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Server.Transport;

namespace Tarnwick.Server.Core;

/// <summary>
/// Sends calls that the player may try again after a failure. When the reply was lost, the next try with the same key receives that
/// reply, so the server neither acts twice nor refuses what it has already granted.
/// </summary>
public sealed class RepeatableCalls(RpcService rpcService)
{
    private readonly Dictionary<(string Procedure, object Key), CallTicket> _unanswered = [];

    /// <param name="key">What makes two tries the same call. By default it is the whole request.</param>
    public async Task<T> Send<T>(string procedure, object request, CancellationToken canceller, object? key = null)
    {
        var call = (procedure, key ?? request);
        if (_unanswered.GetValueOrDefault(call) is not { MayHaveActed: true } ticket) _unanswered[call] = ticket = new CallTicket();
        var reply = await rpcService.SendRequest<T>(procedure, request, canceller, ticket);
        _unanswered.Remove(call);
        return reply;
    }

    /// <summary>
    /// Makes the next call with this key a new one, because the game has learned the outcome of the last in another way. True if there
    /// was one that may have acted.
    /// </summary>
    public bool Forget(string procedure, object key) => _unanswered.Remove((procedure, key), out var ticket) && ticket.MayHaveActed;

    /// <summary>Makes every later call a new one.</summary>
    public void Clear() => _unanswered.Clear();
}
