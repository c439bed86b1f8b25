namespace PlexoraSpace;

/// <summary>What one event says by itself. <see cref="PlexoraSendEventJson"/> adds who sends it.</summary>
internal sealed record PlexoraEvent(string Name, string? Context = "")
{
    /// <summary>Null means the level that was started last.</summary>
    public int? Level { get; init; }

    /// <summary>Null means the stage that was started last.</summary>
    public int? Stage { get; init; }

    /// <summary>The frame rate samples of a ping.</summary>
    public string Fps { get; init; } = "";

    public string Placement { get; init; } = "";

    /// <summary>The advert whose network and revenue the event carries.</summary>
    public AdInfo? Ad { get; init; }

    /// <summary>False asks the platform's library to deliver it at once.</summary>
    public bool Batched { get; init; } = true;
}
