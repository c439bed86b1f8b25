using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Server.Transport;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Core.Batching;

/// <summary>
/// Gathers entries by key for a frame, sends them in one call, and rests before the next. What could not be sent is kept
/// and sent again, with longer and longer pauses; what the server refuses is dropped, and those who wait hear of it.
/// </summary>
internal sealed class RequestQueue<TRequest, TResponse>(
    BatchingSession session, string endpoint, float cooldown,
    Action<RequestBatchEntry<TRequest>, TRequest> combine,
    Func<IReadOnlyDictionary<string, RequestBatchEntry<TRequest>>, Task<TResponse>> send,
    Action<TResponse>? callback)
{
    private const float ShortestPause = 0.5f;
    private const float LongestPause = 30;
    private OrderedDictionary<string, RequestBatchEntry<TRequest>> _entries = [];
    private bool _sending;

    public void Add(string key, TRequest payload, Action<bool>? onResponse)
    {
        if (_entries.TryGetValue(key, out var queued)) combine(queued, payload);
        else _entries.Add(key, queued = new RequestBatchEntry<TRequest>(payload));
        if (onResponse is not null) queued.OnResponse.Add(onResponse);
        if (!_sending) SendAll().Forget();
    }

    private async Task SendAll()
    {
        _sending = true;
        try
        {
            var pause = ShortestPause;
            while (_entries.Count > 0)
            {
                await Tasks.NextFrame(session.Canceller);
                if (!session.Online) await Tasks.WaitUntil(() => session.Online, session.Canceller);
                var batch = _entries;
                _entries = [];
                if (await Send(batch))
                {
                    pause = ShortestPause;
                    if (cooldown > 0) await Tasks.Delay(cooldown, session.Canceller, scaled: false);
                }
                else
                {
                    await Tasks.Delay(pause, session.Canceller, scaled: false);
                    pause = Math.Min(2 * pause, LongestPause);
                }
            }
        }
        finally
        {
            _sending = false;
        }
    }

    /// <summary>False when something is back in the queue.</summary>
    private async Task<bool> Send(IReadOnlyDictionary<string, RequestBatchEntry<TRequest>> batch)
    {
        try
        {
            callback.TryInvoke(await send(batch));
            Complete(batch, true);
            return true;
        }
        catch (ApiResponseException refusal) when (refusal.IsRefusal)
        {
            if (batch.Count > 1) return await SendOneByOne(batch);
            session.Logger.Error($"Batch refused {endpoint}:\n{refusal}");
            Complete(batch, false);
            return true;
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            session.Logger.Error($"Batch failed {endpoint}:\n{failure}");
            TakeBack(batch);
            return false;
        }
    }

    private async Task<bool> SendOneByOne(IReadOnlyDictionary<string, RequestBatchEntry<TRequest>> batch)
    {
        var sent = true;
        foreach (var (key, entry) in batch)
            sent &= await Send(new Dictionary<string, RequestBatchEntry<TRequest>> { [key] = entry });
        return sent;
    }

    /// <summary>These are older than what was added meanwhile, so they go first.</summary>
    private void TakeBack(IReadOnlyDictionary<string, RequestBatchEntry<TRequest>> batch)
    {
        var newer = _entries;
        _entries = new OrderedDictionary<string, RequestBatchEntry<TRequest>>(batch);
        foreach (var (key, entry) in newer)
        {
            if (_entries.TryAdd(key, entry)) continue;
            combine(_entries[key], entry.Payload);
            _entries[key].OnResponse.AddRange(entry.OnResponse);
        }
    }

    private static void Complete(IReadOnlyDictionary<string, RequestBatchEntry<TRequest>> batch, bool accepted)
    {
        foreach (var completion in batch.Values.SelectMany(entry => entry.OnResponse)) completion.TryInvoke(accepted);
    }
}
