using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Server.Transport;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Core.Batching;

/// <summary>
/// Collects entries by key for a frame, sends as many as fit in one call, and waits for the cooldown. Failed calls are
/// retried with growing pauses. Entries that the server refuses are dropped, and their callbacks receive false.
/// </summary>
internal sealed class RequestQueue<TRequest, TResponse>(
    BatchingSession session, string endpoint, float cooldown,
    Action<RequestBatchEntry<TRequest>, TRequest> combine,
    Func<IReadOnlyDictionary<string, RequestBatchEntry<TRequest>>, CallTicket, Task<TResponse>> send,
    Action<TResponse>? callback, int mostEntries = WireLimits.MostEntries)
{
    private const float ShortestPause = 0.5f;
    private const float LongestPause = 30;
    private OrderedDictionary<string, RequestBatchEntry<TRequest>> _entries = [];

    // Batches whose reply got lost go out again unchanged: merged with newer entries they might count twice.
    private List<Batch> _unanswered = [];

    /// <summary>Entries wait or are on their way.</summary>
    public bool Sending { get; private set; }

    public void Add(string key, TRequest payload, Action<bool>? onResponse)
    {
        if (_entries.TryGetValue(key, out var queued)) combine(queued, payload);
        else _entries.Add(key, queued = new RequestBatchEntry<TRequest>(payload));
        if (onResponse is not null) queued.OnResponse.Add(onResponse);
        if (!Sending) SendAll().Forget();
    }

    private async Task SendAll()
    {
        Sending = true;
        try
        {
            var pause = ShortestPause;
            while (_entries.Count > 0 || _unanswered.Count > 0)
            {
                await Tasks.NextFrame(session.Canceller);
                if (!session.Online) await Tasks.WaitUntil(() => session.Online, session.Canceller);
                if (await SendNext())
                {
                    pause = ShortestPause;
                    if (cooldown > 0) await Tasks.Delay(cooldown, session.Canceller, scaled: false);
                }
                else
                {
                    await PauseUntilSomethingNew(pause);
                    pause = Math.Min(2 * pause, LongestPause);
                }
            }
        }
        finally
        {
            Sending = false;
        }
    }

    /// <summary>An entry that can't be sent holds up no other.</summary>
    private Task PauseUntilSomethingNew(float seconds)
    {
        var (end, waiting) = (Time.RealNow + seconds, _entries.Count);
        return Tasks.WaitUntil(() => Time.RealNow >= end || _entries.Count > waiting, session.Canceller);
    }

    /// <summary>False when something has to be sent again.</summary>
    private async Task<bool> SendNext()
    {
        // Only a newer entry with the same key has to wait for the older one.
        var unanswered = _unanswered.SelectMany(batch => batch.Entries.Keys).ToHashSet();
        var next = _entries.Where(entry => !unanswered.Contains(entry.Key)).Take(mostEntries).ToArray();
        foreach (var (key, _) in next) _entries.Remove(key);
        var batches = _unanswered;
        if (next.Length > 0) batches = [new Batch(new(next)), .. batches];
        var failed = new List<Batch>();
        foreach (var batch in batches) await Send(batch, failed);
        _unanswered = failed.FindAll(batch => batch.Ticket.MayHaveActed);
        TakeBack(failed.Except(_unanswered).SelectMany(batch => batch.Entries));
        return failed.Count == 0;
    }

    private async Task Send(Batch batch, List<Batch> failed)
    {
        try
        {
            callback.TryInvoke(await send(batch.Entries, batch.Ticket));
            Complete(batch, true);
        }
        catch (ApiResponseException) when (batch.Entries.Count > 1)
        {
            // One entry may be to blame, and must not hold up the others. None has counted, or the server would have repeated its reply.
            foreach (var (key, entry) in batch.Entries) await Send(new Batch(new() { [key] = entry }), failed);
        }
        catch (ApiResponseException refusal) when (refusal.IsRefusal)
        {
            session.Logger.Error($"Batch refused {endpoint}:\n{refusal}");
            Complete(batch, false);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            session.Logger.Error($"Batch failed {endpoint}:\n{failure}");
            failed.Add(batch);
        }
    }

    /// <summary>These are older than what was added meanwhile, so they go first.</summary>
    private void TakeBack(IEnumerable<KeyValuePair<string, RequestBatchEntry<TRequest>>> older)
    {
        var newer = _entries;
        _entries = new OrderedDictionary<string, RequestBatchEntry<TRequest>>(older);
        foreach (var (key, entry) in newer)
        {
            if (_entries.TryAdd(key, entry)) continue;
            combine(_entries[key], entry.Payload);
            _entries[key].OnResponse.AddRange(entry.OnResponse);
        }
    }

    private static void Complete(Batch batch, bool accepted)
    {
        foreach (var completion in batch.Entries.Values.SelectMany(entry => entry.OnResponse)) completion.TryInvoke(accepted);
    }

    private sealed record Batch(OrderedDictionary<string, RequestBatchEntry<TRequest>> Entries)
    {
        public CallTicket Ticket { get; } = new();
    }
}
