/*
 * Keeps three counters, for the game scene, the downloaded content and the level, and turns them
 * into one fraction for the loading screen. Events from the other managers end up in Set, which
 * clamps a counter, stores it and passes the new total on together with HideWhenLoaded. Initialize
 * also takes in what happened before it ran, by calling the handler directly when a state is
 * already reached. Later levels reset only the level counter, so the other two stay full.
 */
using System;
using System.Globalization;
using System.IO;
using System.Net.Http;
using Engine;
using Tarnwick.Levels;
using Tarnwick.LoadingScreens;
using Tarnwick.Players;
using Tarnwick.RemoteContent;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;
using static Tarnwick.RemoteContent.RemoteContentManager;

namespace Tarnwick.Core.Loading;

/// <summary>
/// Shows on the loading screen how far the game scene is, hides the screen once the player can play, and brings it back
/// for every later level.
/// </summary>
public sealed class LoadingManager(
    GameManager gameManager, UIManager uiManager, LevelManager levelManager, PlayerSpawner playerSpawner, LoadingScreen loadingScreen,
    ContentDownloadPopup contentDownloadPopup, RemoteContentManager remoteContentManager) : IInitialize, IDisposable
{
    /// <summary>
    /// The four game steps must add up to MAX_GAME_PROGRESS: 10 + 10 + 10 + 5 = 35. If they came to
    /// less, Loaded could not become true and the screen would stay.
    /// </summary>
    private const int ROOT_SCENE_PROGRESS = 10;
    private const int INITIAL_PROGRESS = 10;
    private const int UI_PROGRESS = 10;
    private const int PLAYER_PROGRESS = 5;
    private const int MAX_GAME_PROGRESS = 35;
    private const int MAX_ADDRESSABLE_PROGRESS = 50;
    private const int MAX_LEVEL_PROGRESS = 50;
    private const int MAX_TOTAL_PROGRESS = MAX_GAME_PROGRESS + MAX_ADDRESSABLE_PROGRESS + MAX_LEVEL_PROGRESS;

    private int _gameProgress;
    private int _addressableProgress;
    private int _levelProgress;

    private int GameProgress
    {
        get => _gameProgress;
        set => Set(ref _gameProgress, value, MAX_GAME_PROGRESS);
    }

    /// <summary>
    /// Exact comparison works because the counters are whole numbers, a progress of 1 gives exactly
    /// the maximum, and Set clamps anything above it.
    /// </summary>
    private bool Loaded => playerSpawner.Spawned
        && _gameProgress == MAX_GAME_PROGRESS && _addressableProgress == MAX_ADDRESSABLE_PROGRESS && _levelProgress == MAX_LEVEL_PROGRESS;

    public void Initialize()
    {
        GameProgress = ROOT_SCENE_PROGRESS + INITIAL_PROGRESS;
        if (uiManager.Loaded) OnUILoaded();
        else uiManager.OnLoaded += OnUILoaded;
        if (playerSpawner.Spawned) OnPlayerSpawned(playerSpawner.Player);
        else playerSpawner.OnSpawned += OnPlayerSpawned;
        remoteContentManager.OnFailed += OnContentFailed;
        // A failure from before the subscription raises no event here any more, so it is read once
        // by hand.
        if (remoteContentManager.Failure is { } failure) OnContentFailed(failure);
        if (remoteContentManager.State != ContentState.Initializing) OnContentKnown();
        else remoteContentManager.OnLoaded += OnContentKnown;
        if (levelManager.Loaded) OnLevelProgress(1);
        levelManager.OnLoad += OnLevelLoad;
        levelManager.OnLoadingProgress += OnLevelProgress;
    }

    /// <summary>
    /// Removing a handler that was never added does nothing, so it doesn't matter which branches
    /// Initialize took.
    /// </summary>
    public void Dispose()
    {
        if (contentDownloadPopup.IsAlive()) contentDownloadPopup.Close();
        uiManager.OnLoaded -= OnUILoaded;
        playerSpawner.OnSpawned -= OnPlayerSpawned;
        remoteContentManager.OnFailed -= OnContentFailed;
        remoteContentManager.OnLoaded -= OnContentKnown;
        remoteContentManager.OnDownloadProgress -= OnDownloadProgress;
        levelManager.OnLoad -= OnLevelLoad;
        levelManager.OnLoadingProgress -= OnLevelProgress;
    }

    /// <summary>
    /// Turns a fraction into whole steps: 0.5 of 50 gives 25, and 0.33 of 50 is 16.5, which rounds
    /// to the even 16.
    /// </summary>
    private static int Share(float progress, int max) => (int)MathF.Round(progress * max);

    private void OnUILoaded() => GameProgress += UI_PROGRESS;

    private void OnPlayerSpawned(Player player)
    {
        // Unsubscribes at once, so that a later spawn doesn't count as a step of the start again.
        playerSpawner.OnSpawned -= OnPlayerSpawned;
        GameProgress += PLAYER_PROGRESS;
    }

    private void OnContentFailed(Exception failure)
    {
        // HttpIOException derives from IOException but means a broken transfer, so it has to be
        // told apart from a disk error.
        if (failure is IOException and not HttpIOException) contentDownloadPopup.UpdateFailedByStorage();
        else contentDownloadPopup.UpdateFailedByInternet();
    }

    private void OnContentKnown()
    {
        remoteContentManager.OnLoaded -= OnContentKnown;
        remoteContentManager.OnDownloadProgress += OnDownloadProgress;
        // Content that is already there fills its part in one go; otherwise the popup opens and
        // OnDownloadProgress moves the counter.
        if (remoteContentManager.State == ContentState.Downloaded) Set(ref _addressableProgress, MAX_ADDRESSABLE_PROGRESS, MAX_ADDRESSABLE_PROGRESS);
        else contentDownloadPopup.Open();
    }

    private void OnDownloadProgress(float progress)
    {
        var (done, size) = (remoteContentManager.DownloadedBytes, remoteContentManager.DownloadSize);
        // With a size of 0 there is nothing to show, and the title stays.
        if (size > 0) loadingScreen.Title = string.Create(CultureInfo.InvariantCulture, $"Downloading: {done:F2}/{size:F2}MB");
        Set(ref _addressableProgress, Share(progress, MAX_ADDRESSABLE_PROGRESS), MAX_ADDRESSABLE_PROGRESS);
    }

    private void OnLevelProgress(float progress) => Set(ref _levelProgress, Share(progress, MAX_LEVEL_PROGRESS), MAX_LEVEL_PROGRESS);

    private void OnLevelLoad(LoadLevelEventArgs args)
    {
        // The first level belongs to the start, which has the screen already.
        if (gameManager.State == GameManager.GameState.Loading || args.Settings.HasFlag(LevelLoadingSettings.SkipScreen)) return;
        // Written directly, not through Set, which would report progress. Without the reset the
        // counter would still be 50, Set would see no change at the end of the load, and the
        // screen would get no HideWhenLoaded.
        _levelProgress = 0;
        loadingScreen.ClearProgress();
        loadingScreen.Title = LoadingScreen.LOADING_TEXT;
        // A screen that is already up is kept and only starts its bar again.
        if (loadingScreen.Visible) return;
        if (args.Settings.HasFlag(LevelLoadingSettings.SkipScreenZoomOut)) loadingScreen.Show();
        else loadingScreen.ShowZoomOut();
    }

    /// <summary>The bar moves only when a whole step is done.</summary>
    private void Set(ref int part, int value, int max)
    {
        value = Math.Clamp(value, 0, max);
        if (part == value) return;
        // Stored before Total is called, since Total reads the fields that this reference points
        // to.
        part = value;
        loadingScreen.SetProgress(Total(), HideWhenLoaded);
    }

    private float Total()
    {
        // In play only the level counts: 25 of 50 steps show as 0.5.
        if (gameManager.State == GameManager.GameState.Playing) return (float)_levelProgress / MAX_LEVEL_PROGRESS;
        // Once it is known that nothing has to be downloaded, the content part is left out. With
        // the game part full and the level half done that gives (35 + 25) / 85, about 0.71; with a
        // finished download it is (35 + 50 + 25) / 135, about 0.81.
        return remoteContentManager.State == ContentState.Initializing || remoteContentManager.DownloadSize > 0
            ? (float)(_gameProgress + _addressableProgress + _levelProgress) / MAX_TOTAL_PROGRESS
            : (float)(_gameProgress + _levelProgress) / (MAX_GAME_PROGRESS + MAX_LEVEL_PROGRESS);
    }

    private void HideWhenLoaded()
    {
        // Goes along with each change of progress, so it must check for itself whether this was
        // the last one.
        if (Loaded && loadingScreen.Visible) loadingScreen.Hide();
    }
}
