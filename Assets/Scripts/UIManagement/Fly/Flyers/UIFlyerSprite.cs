/*
 * Loads the sprite of a request into its image, and leaves events and flags to the base class.
 */
using Engine;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.UIManagement.Fly;

/// <summary>A flying icon.</summary>
public sealed class UIFlyerSprite : UIFlyer
{
    [Authored(Required = true)] public LoadableImage Image { get; private set; } = null!;

    internal UIFlyerSprite Show(UIFlyerSpriteDto description)
    {
        Image.SetSprite(description.Sprite);
        return this;
    }
}
