using System;
using Engine;
using Tarnwick.LoadingScreens;

namespace Tarnwick.Levels;

public interface ILoadLevelRequest
{
    string Id { get; }
    LevelFeatures Features { get; }
    AssetReference SceneAssetReference { get; }
    LoadingGraphicsRecord? LoadingGraphicsRecord { get; }

    /// <summary>Of the level that is likely to come next.</summary>
    LoadingGraphicsRecord? PreloadableLoadingGraphicsRecord { get; }

    /// <summary>Runs once nobody can see the level that is left.</summary>
    Action? OnLoadHidden { get; }

    /// <summary>Runs once the player is in the level.</summary>
    Action? OnLoaded { get; }
}
