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
    private readonly Dictionary<(string Procedure, object Key), (CallTicket Ticket, double FirstTry)> _unanswered = [];

    /// <param name="key">What makes two tries the same call. By default it is the whole request.</param>
    public async Task<T> Send<T>(string procedure, object request, CancellationToken canceller, object? key = null)
    {
        var call = (procedure, key ?? request);
        var reply = await rpcService.SendRequest<T>(procedure, request, canceller, TicketOf(call));
        _unanswered.Remove(call);
        return reply;
    }

    /// <summary>For a call without a reply.</summary>
    public async Task Send(string procedure, object request, CancellationToken canceller)
    {
        await rpcService.SendRequest(procedure, request, canceller, TicketOf((procedure, request)));
        _unanswered.Remove((procedure, request));
    }

    /// <summary>
    /// Makes the next call with this key a new one, because the game has learned the outcome of the last in another way. True if there
    /// was one that may have acted.
    /// </summary>
    public bool Forget(string procedure, object key) => _unanswered.Remove((procedure, key), out var last) && last.Ticket.MayHaveActed;

    /// <summary>Makes every later call a new one.</summary>
    public void Clear() => _unanswered.Clear();

    /// <summary>Makes every later call a new one, except for another try of this one within so many seconds after its first.</summary>
    public void ClearExcept(string procedure, object key, float seconds)
    {
        var call = (procedure, key);
        var kept = _unanswered.TryGetValue(call, out var last) && Time.RealNow - last.FirstTry <= seconds;
        _unanswered.Clear();
        if (kept) _unanswered.Add(call, last);
    }

    private CallTicket TicketOf((string Procedure, object Key) call)
    {
        if (_unanswered.GetValueOrDefault(call).Ticket is { MayHaveActed: true } known) return known;
        var ticket = new CallTicket();
        _unanswered[call] = (ticket, Time.RealNow);
        return ticket;
    }
}
