using System;

namespace Tarnwick.Npcs;

/// <summary>The factors by which a level multiplies the damage and the health of its NPCs.</summary>
public readonly record struct NpcStatScale(float Damage, float Health)
{
    public const float DEFAULT_NPC_STAT_SCALE = 1;

    public static NpcStatScale Default => new(DEFAULT_NPC_STAT_SCALE, DEFAULT_NPC_STAT_SCALE);

    public override string ToString() => FormattableString.Invariant($"NpcStatScale(Damage: {Damage}, Health: {Health})");
}
