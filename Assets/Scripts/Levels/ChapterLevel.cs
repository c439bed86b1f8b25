using System;
using Tarnwick.AssetManagement;
using Tarnwick.Core.Loading;

namespace Tarnwick.Levels;

/// <summary>The level of the chapter that the player is in.</summary>
public sealed class ChapterLevel(AssetManager assetManager, LevelManager levelManager) : IFirstLevel
{
    private const string FirstChapterLevel = "lvl-main-c1";

    public void Load(Action onLoaded)
    {
        if (!assetManager.Database.TryGet<LevelRecord>(FirstChapterLevel, out var record))
            throw new InvalidOperationException($"There is no level {FirstChapterLevel}");
        levelManager.Load(new LoadLevelRequest(record) { OnLoaded = onLoaded }, LevelLoadingSettings.SkipScreenZoomOut);
    }
}
