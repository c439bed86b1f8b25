using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core;
using Tarnwick.Core.Scenes;
using Tarnwick.LoadingScreens;
using Tarnwick.Players;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Levels;

/// <summary>
/// Brings the player from one level into another. One load runs at a time; of those asked for meanwhile the last one
/// follows.
/// </summary>
public sealed class LevelManager(
    ILogger logger, LevelEntityFactory entityFactory, LoadingScreen loadingScreen, SceneManager sceneManager, PlayerPlaceService playerPlace,
    CancellationToken sessionCanceller)
{
    // Levels that are loaded, though the player may be elsewhere.
    private readonly Dictionary<string, Level> _cache = [];
    private bool _loading;
    private Action? _deferredLoad;

    public event Action<LoadLevelEventArgs>? OnLoad;

    /// <summary>Raised before anything of the level is taken away.</summary>
    public event Action<Level>? OnUnload;

    public event Action? OnUnloaded;

    public event Action<Level>? OnLoaded;

    /// <summary>The player is in no level now, and no other load is waiting.</summary>
    public event Action<ILoadLevelRequest>? OnLoadFailed;

    /// <summary>From 0 to 1.</summary>
    public event Action<float>? OnLoadingProgress;

    /// <summary>None while the player is between two levels, nor once a sign-out has taken the level's scene away.</summary>
    public Level? Active
    {
        get => field.IsAlive() ? field : null;
        private set;
    }

    public bool Loaded { get; private set; }

    public bool Restarting { get; private set; }

    /// <summary>Where the player is when he is in the level itself, and not above it.</summary>
    public static PlayerPlace PlaceOf(Level level) => level.Entity is ICityLevelEntity ? PlayerPlace.Run : PlayerPlace.Street;

    public void Load(ILoadLevelRequest request, LevelLoadingSettings settings)
    {
        if (MovesPlayer(settings)) playerPlace.Leave(request is LoadCityLevelRequest ? PlayerPlace.Run : PlayerPlace.Street);
        if (_loading) _deferredLoad = () => Load(request, settings);
        else LoadAsync(request, settings).Forget();
    }

    /// <summary>Loads the active level anew, with everything in it as at the start.</summary>
    public void Restart()
    {
        if (Restarting || !Loaded || Active is null) return;
        Restarting = true;
        _cache.Remove(Active.Entity.Id);
        Load(Active.Entity.ToLoadRequest(() => Restarting = false), LevelLoadingSettings.SkipScreenZoomOut);
    }

    public bool Cached(string levelRecordId) => _cache.ContainsKey(levelRecordId);

    /// <summary>A level that stays hidden is loaded behind the map, where the player remains.</summary>
    private static bool MovesPlayer(LevelLoadingSettings settings) => !settings.HasFlag(LevelLoadingSettings.SkipEnable);

    private async Task LoadAsync(ILoadLevelRequest request, LevelLoadingSettings settings)
    {
        _loading = true;
        Loaded = false;
        try
        {
            await ChangeLevel(request, settings);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            logger.Error($"[LevelManager] {request.Id} could not be loaded:\n{failure}");
        }
        finally
        {
            _loading = false;
        }
        // A restart that failed or was overtaken is over too.
        Restarting = false;
        if (_deferredLoad is { } next)
        {
            _deferredLoad = null;
            next();
        }
        else if (Active is null) OnLoadFailed.TryInvoke(request);
        else Activate(Active, request, settings);
    }

    private async Task ChangeLevel(ILoadLevelRequest request, LevelLoadingSettings settings)
    {
        OnLoad.TryInvoke(new LoadLevelEventArgs(request, settings));
        if (!settings.HasFlag(LevelLoadingSettings.SkipScreen) && !loadingScreen.Opened)
            await Tasks.WaitUntil(() => loadingScreen.Opened, sessionCanceller);
        request.OnLoadHidden.TryInvoke();
        if (Active is { } left)
        {
            Active = null;
            OnUnload.TryInvoke(left);
            await Leave(left, ignoreCache: settings.HasFlag(LevelLoadingSettings.UnloadCached));
            SpareMemory.GiveBack();
            OnUnloaded.TryInvoke();
        }
        Active = await Enter(request, enableScene: !settings.HasFlag(LevelLoadingSettings.SkipEnable));
    }

    private void Activate(Level level, ILoadLevelRequest request, LevelLoadingSettings settings)
    {
        Loaded = true;
        sceneManager.Activate(level.Entity.SceneAssetReference);
        if (MovesPlayer(settings)) playerPlace.Arrive(PlaceOf(level));
        request.OnLoaded.TryInvoke();
        OnLoaded.TryInvoke(level);
        // A handler may have begun the next load, whose bar must start empty.
        if (!_loading) OnLoadingProgress.TryInvoke(1);
    }

    private async Task<Level?> Enter(ILoadLevelRequest request, bool enableScene)
    {
        var scene = request.SceneAssetReference;
        if (_cache.TryGetValue(request.Id, out var kept))
        {
            if (enableScene) sceneManager.Enable(scene);
            OnLoadingProgress.TryInvoke(1);
            return kept;
        }
        var args = new LevelSceneArgs(entityFactory.Create(request));
        await sceneManager.Load(new SceneLoadRequest { AssetReference = scene, Args = args }, sessionCanceller);
        if (sceneManager.Get(scene).GetComponentFromRoot<Level>() is not { } level)
        {
            logger.Error($"LevelInstaller not found in scene: {scene}");
            await sceneManager.Unload(scene, sessionCanceller);
            return null;
        }
        if (request.Features.HasFlag(LevelFeatures.Caching)) _cache.TryAdd(request.Id, level);
        if (!enableScene) sceneManager.Disable(scene);
        return level;
    }

    private async Task Leave(Level level, bool ignoreCache)
    {
        var scene = level.Entity.SceneAssetReference;
        if (_cache.ContainsKey(level.Entity.Id) && !ignoreCache)
        {
            if (sceneManager.Enabled(scene)) sceneManager.Disable(scene);
            return;
        }
        _cache.Remove(level.Entity.Id);
        await sceneManager.Unload(scene, sessionCanceller);
    }
}
