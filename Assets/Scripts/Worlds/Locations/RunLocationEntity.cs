using System.Collections.Generic;
using Tarnwick.Chests;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Levels;
using Tarnwick.Npcs;

namespace Tarnwick.Worlds.Locations;

/// <summary>What heists, raids and riots share: each is played in a level, against the clock.</summary>
public abstract class RunLocationEntity(ILocationId id, LocationProperties properties) : ILocationEntity
{
    public ILocationId Id => id;
    public int Order { get; init; }
    public required string Title { get; init; }
    public required string Description { get; init; }
    public required LevelRecord LevelRecord { get; init; }
    public ItemContainer[] RequiredEnergy { get; init; } = [];
    public required int Duration { get; init; }
    public required int AlarmDuration { get; init; }
    public int SuggestedToolLevel => properties.SuggestedToolLevel;
    public int SuggestedCombatPower => properties.SuggestedCombatPower;
    public NpcStatScale NpcStatScale => properties.NpcStatScale;

    /// <summary>The variants that each kind of chest may show here. A riot has none.</summary>
    public IReadOnlyDictionary<string, ChestEntry> Chests => properties.Chests;

    public bool Pending { get; protected set; }
    public bool Completed => CompletedAt > 0;
    public bool Destroyed { get; protected set; }
    public bool EnoughEnergy => RequiredEnergy.Affordable();

    /// <summary>Whether it has a marker on the map.</summary>
    public bool Spawnable => (!Completed || Pending) && !Destroyed;

    protected long CompletedAt { get; set; }
}
