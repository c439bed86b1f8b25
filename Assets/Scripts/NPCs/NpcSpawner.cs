using System.Collections.Generic;
using Engine;

namespace Tarnwick.Npcs;

// TODO: Spawning and respawning are missing.
/// <summary>A place in a level that people belong to. It brings none in yet.</summary>
public sealed class NpcSpawner : Component
{
    public HashSet<Npc> Npcs { get; } = [];
}
