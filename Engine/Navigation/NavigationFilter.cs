namespace Engine;

/// <summary>Which areas of the ground a path may cross, one bit each.</summary>
public readonly record struct NavigationFilter(uint Areas)
{
    public static readonly NavigationFilter All = new(uint.MaxValue);

    public bool Allows(int area) => (Areas >> area & 1) != 0;

    public NavigationFilter Without(int area) => new(Areas & ~(1u << area));
}
