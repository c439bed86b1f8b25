/*
 * Keeps a list of letter entities in step with the payloads that MailSystem holds. Initialize
 * copies what is there and then subscribes; from then on the system's events add, patch or remove
 * entities, and a refresh compares the whole list again. Each change is passed on through this
 * class's own events, after the list has changed. Dispose undoes the subscriptions and empties the
 * list without raising events.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Server.Mail.Payloads;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Server.Mail;

/// <summary>Mirrors the mail system's letters, and drops each of them when it expires.</summary>
public sealed class MailRepository(MailSystem system, LetterEntityFactory factory, ISatellite satellite, ITicker ticker) : IInitialize, IDisposable
{
    private readonly List<LetterEntity> _letters = [];

    public event Action<LetterEntity>? OnLetterReceived;

    /// <summary>A letter was deleted, or it has expired.</summary>
    public event Action<LetterEntity>? OnLetterRemoved;

    /// <summary>Any letter may have another status now.</summary>
    public event Action? OnStatusesChanged;

    /// <summary>Returns all letters, with the newest first.</summary>
    public IReadOnlyList<LetterEntity> Get() => _letters;

    public void Initialize()
    {
        // Letters cached before this point sent their events unheard, so they are copied here;
        // subscribers that are already attached get OnLetterReceived for each.
        Mirror();
        system.OnReceived += Add;
        system.OnRead += OnRead;
        system.OnClaimed += OnClaimed;
        system.OnDeleted += OnDeleted;
        system.OnRefreshed += Mirror;
        ticker.OnFullTick += RemoveExpired;
    }

    public void Dispose()
    {
        system.OnReceived -= Add;
        system.OnRead -= OnRead;
        system.OnClaimed -= OnClaimed;
        system.OnDeleted -= OnDeleted;
        system.OnRefreshed -= Mirror;
        ticker.OnFullTick -= RemoveExpired;
        _letters.Clear();
    }

    private LetterEntity? Find(string id) => _letters.Find(letter => letter.Id == id);

    private void Mirror()
    {
        var stored = system.CachedLetterPayloads;
        // FindAll returns a separate list, so Remove can change _letters during the loop.
        foreach (var gone in _letters.FindAll(letter => stored.All(payload => payload.Id != letter.Id))) Remove(gone);
        foreach (var payload in stored)
        {
            // Known entities are patched, not replaced, so references held elsewhere stay valid.
            if (Find(payload.Id) is { } known) known.Patch((LetterEntity.Status)payload.Code);
            else Add(payload);
        }
        OnStatusesChanged.TryInvoke();
    }

    private void Add(LetterMessagePayload payload)
    {
        var letter = factory.Create(payload);
        // The list stays sorted from newest to oldest. With times 30, 20, 10, a new letter of time
        // 20 goes to index 2, behind its equal; one of time 5 finds nothing older, gets -1 and
        // goes to the end.
        var older = _letters.FindIndex(other => other.CreateTime < letter.CreateTime);
        _letters.Insert(older < 0 ? _letters.Count : older, letter);
        OnLetterReceived.TryInvoke(letter);
    }

    private void Remove(LetterEntity? letter)
    {
        // Null or an entity that is already gone does nothing, so a letter that both expires and
        // is deleted is announced once.
        if (letter is not null && _letters.Remove(letter)) OnLetterRemoved.TryInvoke(letter);
    }

    private void OnRead(LetterMessagesPayload reply) => Patch(reply, LetterEntity.Status.Read);

    private void OnClaimed(LetterMessagesPayload reply) => Patch(reply, LetterEntity.Status.Claimed);

    private void Patch(LetterMessagesPayload reply, LetterEntity.Status status)
    {
        foreach (var message in reply.Messages) Find(message.Id)?.Patch(status);
        OnStatusesChanged.TryInvoke();
    }

    private void OnDeleted(LetterMessagesPayload reply) => reply.Messages.ForEach(message => Remove(Find(message.Id)));

    private void RemoveExpired()
    {
        if (!satellite.Available) return;
        // Walks backwards because Remove shifts the later entries down, which would make a forward
        // loop skip one.
        for (var i = _letters.Count - 1; i >= 0; i--)
            if (_letters[i].ExpiresAt <= satellite.Time) Remove(_letters[i]);
    }
}
