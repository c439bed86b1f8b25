/*
 * Holds the authored data of one level, from which LoadLevelRequest copies the id, the scene and
 * the loading graphics. The setters are private, so other classes can only read it.
 */
using System.Collections.Generic;
using Engine;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.LoadingScreens;

namespace Tarnwick.Levels;

/// <summary>A place to play in.</summary>
public sealed class LevelRecord : Asset, IIdentifiable
{
    [Authored(Required = true)] public string Id { get; private set; } = "Level_";
    [Authored(Required = true)] public AssetReference SceneAssetReference { get; private set; }
    /// <summary>
    /// Empty rather than null by default, so readers can loop over it without a check.
    /// </summary>
    [Authored] public IReadOnlyList<ItemContainer> Loot { get; private set; } = [];
    [Authored] public AssetReference PreviewSpriteAsset { get; private set; }
    [Authored] public LoadingGraphicsRecord? LoadingGraphicsRecord { get; private set; }

    /// <summary>Of the level that is likely to come next.</summary>
    [Authored] public LoadingGraphicsRecord? PreloadableLoadingGraphicsRecord { get; private set; }
}
