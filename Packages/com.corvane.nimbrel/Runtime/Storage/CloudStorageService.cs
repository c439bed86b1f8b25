/*
 * Saves, loads and deletes a player's data through the storage client, with loaded values parsed
 * from JSON. The public methods pass their work to Try, which checks the session, runs the call
 * and turns an exception into a failed response. The session is given once, so an expired one
 * makes the later calls fail until a new service is made with another.
 */
using System;
using System.Collections.Generic;
using System.Text.Json;
using System.Threading.Tasks;
using Corvane.Nimbrel.GameServer;
using Corvane.Nimbrel.Utility.Responses;
using Engine;

namespace Corvane.Nimbrel.Storage;

/// <summary>Keeps a player's saved games on the game server. A call never throws: its response tells what went wrong.</summary>
public class CloudStorageService(IStorageClient client, IGameServerSession session)
{
    public Task<Response<IReadOnlyList<StorageAcknowledgement>>> Save(StorageEntry entry) => Save([entry]);

    public Task<Response<IReadOnlyList<StorageAcknowledgement>>> Save(StorageEntry[] entries) => Try(() =>
        client.WriteStorageObjects(session, Array.ConvertAll(entries, entry => new StorageWrite(entry.Collection, entry.Key, entry.Data))));

    public async Task<Response<T>> Load<T>(string key, string collection)
    {
        var found = await Try(() => client.ReadStorageObjects(session, [new StorageObjectId(collection, key) { UserId = session.UserId }]));
        if (found.Failed) return new Response<T>(found.Exception);
        if (found.Payload.Count == 0)
            return new Response<T>(new KeyNotFoundException($"No storage objects found for key: {key} in collection: {collection}."));
        // Goes through Try again so that text which can't be parsed becomes a failed response; the
        // session is checked a second time, too.
        return await Try(() => Task.FromResult(JsonSerializer.Deserialize<T>(found.Payload[0].Value)!));
    }

    public Task<Response<bool>> Delete(StorageObjectId id) => Delete([id]);

    /// <summary>Makes the ids those of the signed-in player.</summary>
    public Task<Response<bool>> Delete(StorageObjectId[] ids) => Try(async () =>
    {
        // Changes the caller's own objects, and they keep the user id even if the delete then
        // fails.
        foreach (var id in ids) id.UserId = session.UserId;
        await client.DeleteStorageObjects(session, ids);
        return true;
    });

    private InvalidOperationException? ValidateSession() => session.Expired || session.RefreshExpired
        ? new InvalidOperationException("Unexpected session state. Session or refresh token expired.")
        : null;

    private async Task<Response<T>> Try<T>(Func<Task<T>> call)
    {
        // Checked before the call starts, so with an expired session nothing is sent and no id is
        // changed.
        if (ValidateSession() is { } expired) return new Response<T>(expired);
        try
        {
            return new Response<T>(await call());
        }
        catch (Exception failure)
        {
            Log.Exception(failure);
            return new Response<T>(failure);
        }
    }
}
