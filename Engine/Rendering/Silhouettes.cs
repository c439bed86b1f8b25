namespace Engine;

/// <summary>Things on one chosen layer show as a flat shape where the scenery hides them.</summary>
public static class Silhouettes
{
    /// <summary>-1 for none.</summary>
    public static int Layer { get; set; } = -1;

    public static Color Color { get; set; } = new(0.20f, 0.45f, 0.95f, 0.55f);
}
