/*
 * Holds the colours, sprites and label opacities from which a server row picks by its server's
 * state and by whether it is selected. The values are authored in the asset, and other classes can
 * only read them.
 */
using Engine;

namespace Tarnwick.LoadingScreens;

public sealed class ServerListingStyleRecord : Asset
{
    [Authored] public Color ColorOnline { get; private set; }
    [Authored] public Color ColorOffline { get; private set; }
    [Authored] public Color ColorMaintenance { get; private set; }
    [Authored(Required = true)] public Sprite SpriteBackgroundDefault { get; private set; } = null!;
    [Authored(Required = true)] public Sprite SpriteBackgroundSelected { get; private set; } = null!;
    [Authored] public float AlphaStateLabelDefault { get; private set; } = 0.6f;
    [Authored] public float AlphaStateLabelSelected { get; private set; } = 1;
}
