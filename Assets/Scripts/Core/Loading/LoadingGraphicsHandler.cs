/*
 * Follows the level manager's load event and swaps the loading screen's background and chapter
 * labels. Pictures are requested from the asset manager on two separate accounts: one for the
 * record now shown, one for the preloaded set. Each account releases what it requested, so a
 * picture that is on both is requested twice and released twice.
 */
using System;
using System.Collections.Generic;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Levels;
using Tarnwick.LoadingScreens;

namespace Tarnwick.Core.Loading;

/// <summary>Gives the loading screen the picture and the chapter of the level that is being loaded.</summary>
public sealed class LoadingGraphicsHandler(LoadingScreen loadingScreen, AssetManager assetManager, LevelManager levelManager) : IInitialize, IDisposable
{
    /// <summary>
    /// A set, so a background that is preloaded repeatedly is requested once and needs one release
    /// in Dispose.
    /// </summary>
    private readonly HashSet<AssetReference> _preloaded = [];
    private LoadingGraphicsRecord? _current;

    public void Initialize() => levelManager.OnLoad += OnLevelLoad;

    public void Dispose()
    {
        levelManager.OnLoad -= OnLevelLoad;
        // When the scene goes down the asset manager may be gone first, and then there is nothing
        // to release.
        if (!assetManager.IsAlive()) return;
        ReleaseCurrent();
        foreach (var background in _preloaded) assetManager.Release(background);
    }

    /// <summary>For a place that the player is likely to enter next. Its picture is held until the game scene ends.</summary>
    public void Preload(LoadingGraphicsRecord? record)
    {
        if (record is { Background.IsSet: true } && _preloaded.Add(record.Background)) assetManager.Request<Sprite>(record.Background);
    }

    private void OnLevelLoad(LoadLevelEventArgs args)
    {
        if (args.Settings.HasFlag(LevelLoadingSettings.SkipScreen)) return;
        // A load without a record, or with the one already shown, leaves the picture and labels as
        // they are.
        if (args.Request.LoadingGraphicsRecord is { } record && record != _current) Show(record);
        Preload(args.Request.PreloadableLoadingGraphicsRecord);
    }

    private void Show(LoadingGraphicsRecord record)
    {
        ReleaseCurrent();
        _current = record;
        if (record.Background.IsSet)
        {
            assetManager.Request<Sprite>(record.Background, sprite =>
            {
                // The sprite may arrive after another level has taken over; a late picture must
                // not cover the newer one.
                if (_current == record) loadingScreen.SetBackground(sprite);
            });
        }
        if (record.ShowTitleHeader) loadingScreen.SetChapterLabels(record.Index, record.Title);
        else loadingScreen.DisableChapterLabels();
    }

    private void ReleaseCurrent()
    {
        // The same condition under which Show made its request, so releases match requests.
        if (_current is { Background.IsSet: true }) assetManager.Release(_current.Background);
        _current = null;
    }
}
