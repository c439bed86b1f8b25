using System.Collections.Generic;

namespace GameServer.Core;

/// <summary>A player whose state is in memory.</summary>
internal sealed class Player(string id)
{
    private readonly Dictionary<string, Document> _documents = [];

    public string Id => id;
    public RememberedReplies Replies { get; } = new();

    public Document Document(string name)
    {
        if (!_documents.TryGetValue(name, out var document)) _documents.Add(name, document = new Document(name));
        return document;
    }
}

/// <summary>One feature's state of one player: the text as stored, and the object that calls work on.</summary>
internal sealed class Document(string name)
{
    public string Name => name;

    /// <summary>Where it is stored; 0 before the first time.</summary>
    public long Row { get; set; }
    public byte[] Saved { get; set; } = [];
    public object? Value { get; set; }

    /// <summary>The last call that worked on it.</summary>
    public Call? User { get; set; }
}
