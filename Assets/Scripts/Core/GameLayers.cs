using Engine;

namespace Tarnwick.Core;

/// <summary>What things in the city are to each other. Content files use the names.</summary>
public static class GameLayers
{
    private static readonly string[] Names =
        ["Default", "TransparentFX", "IgnoreRaycast", "Water", "UI", "Ground", "Pawns", "Attackables", "Obstacles", "ClickableObject"];

    /// <summary>Renderers on it show through houses.</summary>
    public const int Silhouette = 20;

    /// <summary>Call it once, before any content is read.</summary>
    public static void Register()
    {
        for (var i = 0; i < Names.Length; i++) Layers.SetName(i, Names[i]);
        Layers.SetName(Silhouette, nameof(Silhouette));
        Silhouettes.Layer = Silhouette;
    }
}
