using Engine;
using Tarnwick.Core;

namespace Tarnwick.Businesses.Components;

/// <summary>One kind of component. Its name is the id of the server's definition.</summary>
public sealed class BusinessComponentRecord : Asset, IIdentifiable
{
    public string Id => Name;

    /// <summary>There is one entry for each stage of the component's model, in ascending order of level.</summary>
    [Authored] public SpritePerUpgrade[] SpritesPerUpgrade { get; private set; } = [];

    [Authored]
    public struct SpritePerUpgrade
    {
        /// <summary>The component level at which this stage begins.</summary>
        public int Level { get; set; }

        public AssetReference Sprite { get; set; }
    }
}
