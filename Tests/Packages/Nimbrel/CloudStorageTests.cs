/*
 * Tests the storage service against an in-memory client, which is the test class itself. Entries
 * pass from the service through the explicit interface methods into a dictionary keyed by user,
 * collection and key, so a wrong player or collection shows up as a missing entry. A counter of
 * client calls proves when the service stopped before asking.
 */
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Corvane.Nimbrel.GameServer;
using Corvane.Nimbrel.Storage;
using Engine.Tests;

namespace Packages.Tests.Nimbrel;

public sealed class CloudStorageTests : EngineTest, IStorageClient
{
    private readonly Dictionary<(string? User, string Collection, string Key), string> _stored = [];
    private int _calls;

    [Fact]
    public async Task KeepsTheTextsOfItsPlayer()
    {
        var storage = new CloudStorageService(this, CloudSession.Valid);
        // The second text is broken JSON on purpose: saving accepts it as it is, and only loading
        // it as a number fails.
        var saved = await storage.Save([new StorageEntry("level", "7", "game"), new StorageEntry("broken", "{", "game")]);
        Assert.Equal(2, saved.Payload!.Count);
        Assert.Equal(7, (await storage.Load<int>("level", "game")).Payload);
        Assert.Equal(
            "No storage objects found for key: level in collection: other.", (await storage.Load<int>("level", "other")).Exception?.Message);
        Assert.True((await storage.Load<int>("broken", "game")).Failed);
        // Two loads have failed by now, but one error was logged.
        Assert.Single(TakeErrors());

        // The id starts with another player's name. Delete must overwrite it in this same object
        // with the session's player, or the entry would stay and the last load would succeed.
        var id = new StorageObjectId("game", "level") { UserId = "stranger" };
        Assert.False((await storage.Delete(id)).Failed);
        Assert.Equal("player", id.UserId);
        Assert.True((await storage.Load<int>("level", "game")).Failed);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public async Task AsksNothingWithAnExpiredSession(bool expired, bool refreshExpired)
    {
        // Either flag alone is enough to refuse all three operations, with the same message and
        // without a client call.
        var storage = new CloudStorageService(this, new CloudSession(expired, refreshExpired));
        var failures = new[]
        {
            (await storage.Save(new StorageEntry("level", "7", "game"))).Exception,
            (await storage.Load<int>("level", "game")).Exception,
            (await storage.Delete(new StorageObjectId("game", "level"))).Exception,
        };
        Assert.All(failures, failure => Assert.Equal("Unexpected session state. Session or refresh token expired.", failure?.Message));
        Assert.Equal(0, _calls);
    }

    Task<IReadOnlyList<StorageAcknowledgement>> IStorageClient.WriteStorageObjects(IGameServerSession session, IReadOnlyList<StorageWrite> objects)
    {
        _calls++;
        foreach (var item in objects) _stored[(session.UserId, item.Collection, item.Key)] = item.Value;
        return Task.FromResult<IReadOnlyList<StorageAcknowledgement>>(
            [.. objects.Select(item => new StorageAcknowledgement(item.Collection, item.Key, "1", session.UserId))]);
    }

    /// <summary>
    /// Looks up by the user in the id, whereas writing uses the session's user, so a load finds its
    /// entry only if the service put the player into the id. Ids without an entry are left out of
    /// the answer, not reported as errors.
    /// </summary>
    Task<IReadOnlyList<StorageObject>> IStorageClient.ReadStorageObjects(IGameServerSession session, IReadOnlyList<StorageObjectId> ids)
    {
        _calls++;
        return Task.FromResult<IReadOnlyList<StorageObject>>(
        [
            .. from id in ids
               where _stored.ContainsKey((id.UserId, id.Collection, id.Key))
               select new StorageObject(id.Collection, id.Key, _stored[(id.UserId, id.Collection, id.Key)]),
        ]);
    }

    Task IStorageClient.DeleteStorageObjects(IGameServerSession session, IReadOnlyList<StorageObjectId> ids)
    {
        _calls++;
        foreach (var id in ids) _stored.Remove((id.UserId, id.Collection, id.Key));
        return Task.CompletedTask;
    }
}
