namespace Engine;

/// <summary>Assigns the ground of the object and its descendants to an area, or forbids it to agents.</summary>
public sealed class NavigationArea : Component
{
    /// <summary>From 0 to 31; ground without a mark belongs to area 0.</summary>
    [Authored]
    public int Number { get; set; }

    [Authored]
    public bool Walkable { get; set; } = true;
}
