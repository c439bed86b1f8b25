using System;

namespace Tarnwick.Levels;

[Flags]
public enum LevelFeatures
{
    None = 0,

    /// <summary>What the player does there is saved.</summary>
    Saving = 1,

    /// <summary>The level is kept, hidden, when the player leaves it.</summary>
    Caching = 2,

    Analytics = 4,
}
