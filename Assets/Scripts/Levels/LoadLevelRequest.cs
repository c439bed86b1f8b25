/*
 * Carries what a level load needs, copied from an authored record or from a level entity when the
 * request is made. Later changes to the properties of that source don't reach it. An entity also
 * passes on its own stat scale.
 */
using System;
using Engine;
using Tarnwick.LoadingScreens;
using Tarnwick.Npcs;

namespace Tarnwick.Levels;

/// <summary>Loads a level as it is, without a run of its own.</summary>
public readonly record struct LoadLevelRequest : ILoadLevelRequest
{
    public LoadLevelRequest(LevelRecord record)
    {
        Id = record.Id;
        SceneAssetReference = record.SceneAssetReference;
        LoadingGraphicsRecord = record.LoadingGraphicsRecord;
        PreloadableLoadingGraphicsRecord = record.PreloadableLoadingGraphicsRecord;
        NpcStatScale = NpcStatScale.Default;
    }

    public LoadLevelRequest(LevelEntity entity)
    {
        Id = entity.Id;
        SceneAssetReference = entity.SceneAssetReference;
        LoadingGraphicsRecord = entity.LoadingGraphicsRecord;
        PreloadableLoadingGraphicsRecord = entity.PreloadableLoadingGraphicsRecord;
        NpcStatScale = entity.NpcStatScale;
    }

    public string Id { get; }
    /// <summary>
    /// The same for each request of this type, whichever constructor made it.
    /// </summary>
    public LevelFeatures Features => LevelFeatures.Saving | LevelFeatures.Caching;
    public AssetReference SceneAssetReference { get; }
    public LoadingGraphicsRecord? LoadingGraphicsRecord { get; }
    public LoadingGraphicsRecord? PreloadableLoadingGraphicsRecord { get; }
    public NpcStatScale NpcStatScale { get; }
    /// <summary>
    /// Stays null unless set in an initialiser or a with expression, as neither constructor takes a
    /// callback from its source.
    /// </summary>
    public Action? OnLoadHidden { get; init; }
    public Action? OnLoaded { get; init; }
}
