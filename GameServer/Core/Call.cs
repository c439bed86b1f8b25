using System;
using System.Collections.Generic;
using System.Text.Json;
using Tarnwick.Server.Transport;

namespace GameServer.Core;

/// <summary>
/// One call of one player. Handlers change the state objects that they get here; all changes are stored
/// together before the reply leaves, or none when the handler throws.
/// </summary>
internal sealed class Call(Player player, DateTimeOffset time, bool developer, Sockets sockets)
{
    private readonly List<Document> _used = [];
    private readonly List<Action> _afterCommit = [];

    public string PlayerId => player.Id;
    public DateTimeOffset Time => time;

    /// <summary>Unix seconds, the same throughout the call.</summary>
    public long Now { get; } = time.ToUnixTimeSeconds();

    public bool Developer => developer;

    public T State<T>() where T : class, IPlayerState, new()
    {
        var document = player.Document(T.Name);
        if (document.User != this)
        {
            document.User = this;
            _used.Add(document);
        }
        document.Value ??= document.Saved.Length == 0 ? new T() : JsonSerializer.Deserialize<T>(document.Saved, StateJson.Options);
        return (T)document.Value!;
    }

    /// <summary>Sends a notification to the player's socket, when there is one, as soon as the call's changes are stored.</summary>
    public void Push(ServerNotification notification) => _afterCommit.Add(() => sockets.Push(player.Id, notification));

    public IReadOnlyList<Action> AfterCommit => _afterCommit;

    /// <summary>The documents that now read differently, with their new text.</summary>
    public IEnumerable<(Document Document, byte[] Text)> Changes()
    {
        foreach (var document in _used)
        {
            var text = JsonSerializer.SerializeToUtf8Bytes(document.Value, document.Value!.GetType(), StateJson.Options);
            if (!text.AsSpan().SequenceEqual(document.Saved)) yield return (document, text);
        }
    }

    /// <summary>Forgets every change. The next call reads the stored text again.</summary>
    public void Discard()
    {
        foreach (var document in _used) document.Value = null;
    }
}
