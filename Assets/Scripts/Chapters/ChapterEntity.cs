using System;
using Engine;
using Tarnwick.Core;
using Tarnwick.Levels;

namespace Tarnwick.Chapters;

/// <summary>What the content adds to the server's definition of a chapter.</summary>
public sealed class ChapterRecord : Asset, IIdentifiable
{
    [Authored(Required = true)] public string Id { get; private set; } = "";
    [Authored(Required = true)] public Sprite ChapterIcon { get; private set; } = null!;
}

/// <summary>One chapter of the story, with the level in which it plays.</summary>
public sealed class ChapterEntity(string id, LevelRecord level, string title, string description, Reward reward)
{
    public string Id => id;
    public LevelRecord Level => level;
    public string Title => title;
    public string Description => description;
    public Reward Reward => reward;

    /// <summary>It follows the server's list, so a completion shows here only after the next refresh.</summary>
    public DateTime CompletedAt { get; private set; }

    public void Patch(DateTime completedAt) => CompletedAt = completedAt;
}
