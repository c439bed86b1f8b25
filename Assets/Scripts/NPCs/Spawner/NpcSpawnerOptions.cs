using System;

namespace Tarnwick.Npcs.Spawner;

[Flags]
public enum NpcSpawnerOptions
{
    None = 0,

    /// <summary>A beaten NPC comes back, and one that has left at the end of its patrol is replaced.</summary>
    Respawn = 1,

    GatherResources = 2,

    /// <summary>Each time an NPC has spawned, all NPCs of the spawner go for the player.</summary>
    AggroPlayer = 4,

    /// <summary>An NPC gets only the schedules that start at its spawn point.</summary>
    PatrolsIncludeSpawnPoint = 8,
}
