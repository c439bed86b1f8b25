using System;
using Engine;
using Tarnwick.LoadingScreens;
using Tarnwick.Npcs;

namespace Tarnwick.Levels;

/// <summary>A level that is loaded, whatever is played in it.</summary>
public interface ILevelEntity
{
    string Id { get; }
    LevelFeatures Features { get; }
    AssetReference SceneAssetReference { get; }
    LoadingGraphicsRecord? LoadingGraphicsRecord { get; }
    LoadingGraphicsRecord? PreloadableLoadingGraphicsRecord { get; }
    NpcStatScale NpcStatScale { get; }

    /// <summary>The player is there; a level that is only kept is off.</summary>
    bool Enabled { get; }

    event Action? OnEnabled;
    event Action? OnDisabled;

    void Enable();
    void Disable();

    /// <summary>Creates a request that loads this level again.</summary>
    ILoadLevelRequest ToLoadRequest(Action onLoaded);
}
