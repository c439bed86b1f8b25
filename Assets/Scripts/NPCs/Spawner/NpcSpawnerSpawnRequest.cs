using System.Collections.Generic;
using Engine;
using Tarnwick.Npcs.Patrols;
using Tarnwick.Pawns.Expressions;
using Tarnwick.UIManagement.ExpressionPopups;

namespace Tarnwick.Npcs.Spawner;

public record struct NpcSpawnerSpawnRequest()
{
    public required NpcRecord Record { get; set; }
    public required Transform SpawnPoint { get; set; }

    /// <summary>The NPC appears at a random place within this many metres of the spawn point.</summary>
    public float Radius { get; set; }

    public NpcStateType State { get; set; }
    public NpcStatScale StatsStatScale { get; set; } = NpcStatScale.Default;
    public IReadOnlyList<PawnExpressionClip> SpawnExpressions { get; set; } = [];

    /// <summary>An NPC with idle expressions doesn't patrol.</summary>
    public IReadOnlyList<PawnExpressionClip> IdleExpressions { get; set; } = [];

    public IReadOnlyList<PawnExpressionClip> AggroExpressions { get; set; } = [];
    public IReadOnlyList<ExpressionPopupSettings> AggroExpressionPopups { get; set; } = [];
    public bool RandomPatrol { get; set; }
    public IReadOnlyList<NpcPatrolSchedule> PatrolSchedules { get; set; } = [];
}
