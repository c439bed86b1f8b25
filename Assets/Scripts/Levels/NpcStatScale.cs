namespace Tarnwick.Levels;

/// <summary>How much stronger people are in a level than by themselves.</summary>
public readonly record struct NpcStatScale(float Damage, float Health)
{
    public static readonly NpcStatScale One = new(1, 1);
}
