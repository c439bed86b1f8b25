namespace Engine;

/// <summary>Gives the ground of the object and of all below it to an area, or keeps agents off it.</summary>
public sealed class NavigationArea : Component
{
    /// <summary>From 0 to 31; ground without a mark belongs to area 0.</summary>
    [Authored]
    public int Number { get; set; }

    [Authored]
    public bool Walkable { get; set; } = true;
}
