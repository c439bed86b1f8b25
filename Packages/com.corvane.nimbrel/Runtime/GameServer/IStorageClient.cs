using System.Collections.Generic;
using System.Threading.Tasks;

namespace Corvane.Nimbrel.GameServer;

/// <summary>The storage half of a game-server client: texts that belong to a player, by collection and key.</summary>
public interface IStorageClient
{
    /// <summary>Returns one acknowledgement for each object.</summary>
    Task<IReadOnlyList<StorageAcknowledgement>> WriteStorageObjects(IGameServerSession session, IReadOnlyList<StorageWrite> objects);

    /// <summary>Returns the objects that exist.</summary>
    Task<IReadOnlyList<StorageObject>> ReadStorageObjects(IGameServerSession session, IReadOnlyList<StorageObjectId> ids);

    Task DeleteStorageObjects(IGameServerSession session, IReadOnlyList<StorageObjectId> ids);
}

/// <summary>An object to write. Permission 1 is the owner's; with a version the write counts only while that one is stored.</summary>
public sealed record StorageWrite(string Collection, string Key, string Value)
{
    public int ReadPermission { get; init; } = 1;

    public int WritePermission { get; init; } = 1;

    public string? Version { get; init; }
}

public sealed record StorageAcknowledgement(string Collection, string Key, string Version, string UserId);

public sealed record StorageObject(string Collection, string Key, string Value);

public sealed record StorageObjectId(string Collection, string Key)
{
    public string? Version { get; init; }

    public string? UserId { get; set; }
}
