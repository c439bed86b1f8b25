/*
 * Indexes the keyed assets of Content and loads the record database and the engine's content side
 * by side. OnLoaded follows when both loads have succeeded; if either fails, Failed is set
 * instead. Construct must run before Starting, because the load and the checks use the logger and
 * the Database made there.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Engine;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Core;
using Tarnwick.Levels;
using Tarnwick.UIManagement.Popups;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.AssetManagement;

/// <summary>The one way to authored content: records by id, everything heavy by key or reference.</summary>
public sealed class AssetManager : Corvane.AssetManagement.AssetManager
{
    /// <summary>
    /// One map for screens, popups, pawn skins, effects and UI manager components, so a key must be
    /// unique across all five lists. Starting fills it.
    /// </summary>
    private readonly Dictionary<IIdentifiable, AssetReference> _assets = [];
    private ILogger _logger = null!;
    private bool _initialized;

    /// <summary>Once, when the records and keys can be used. Whoever may come late asks <see cref="Loaded"/> first.</summary>
    public event Action? OnLoaded;

    [Authored(Required = true)] public AssetContentRecord Content { get; private set; } = null!;
    [Authored(Required = true)] public AssetReferenceRecord References { get; private set; } = null!;
    [Authored(Required = true)] public AssetDataRecord Data { get; private set; } = null!;
    [Authored(Required = true)] public AssetCurveRecord Curves { get; private set; } = null!;
    [Authored(Required = true)] public AssetEffectRecord Effects { get; private set; } = null!;

    /// <summary>What each key selects.</summary>
    public IReadOnlyDictionary<IIdentifiable, AssetReference> Assets => _assets;

    public AssetManagerDatabase Database { get; private set; } = null!;

    /// <summary>
    /// Needs both loads, whichever ends first. Before Construct, Database is null, but _initialized
    /// is still false and the right side is not evaluated.
    /// </summary>
    public bool Loaded => _initialized && Database.Loaded;

    /// <summary>It will never be <see cref="Loaded"/>.</summary>
    public bool Failed { get; private set; }

    public void Construct(ILogger logger)
    {
        _logger = logger;
        Database = new AssetManagerDatabase(logger);
    }

    /// <summary>Holds them for the rest of the run.</summary>
    public void PreloadAssets<T>(IEnumerable<AssetKey> keys) where T : class
    {
        // The indexer throws for a key that is not in the map, so CacheKeys must have run.
        foreach (var key in keys) RequestComponent<T>(_assets[key]);
    }

    protected override void Starting()
    {
        // Not awaited: the lines below run without waiting for the loads to finish.
        Load().Forget();
        // Comes before PreloadAssets, which looks its keys up in this map.
        CacheKeys([.. Content.Screens, .. Content.Popups, .. Content.PawnSkins, .. Content.VFX, .. Content.UIManagerComponents]);
        CheckLevelIds([.. Content.MainLevels, .. Content.HeistLevels, .. Content.DebugLevels]);
        PreloadAssets<UIPopup>(Content.PreloadedPopups);
    }

    private void CacheKeys(ContentAsset[] assets)
    {
        // The first asset under a key stays. A later one is logged and left out.
        foreach (var asset in assets)
            if (!_assets.TryAdd(asset.Key, asset.Asset)) _logger.Error($"Duplicate asset key: {asset.Key.Id}");
    }

    private void CheckLevelIds(LevelRecord[] levels)
    {
        // One set spans main, heist and debug levels, so a debug level with the ID of a main level
        // is reported. Both stay in their lists.
        var seen = new HashSet<string>();
        foreach (var level in levels)
            if (!seen.Add(level.Id)) _logger.Error($"Duplicate asset ID: {level.Id}", Object);
    }

    private async Task Load()
    {
        try
        {
            // WhenAll waits for both tasks even if one fails early, so Failed is set only after
            // both have ended.
            await Task.WhenAll(Database.Load(), Initialize());
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            // The reason is in the log already.
            Failed = true;
            return;
        }
        // By now both flags are set, so a listener that asks Loaded gets true.
        OnLoaded.TryInvoke();
    }

    private async Task Initialize()
    {
        await Engine.Content.Initialise();
        // Reached only if the await succeeds. A failure leaves the flag false, and Loaded with it.
        _initialized = true;
    }
}
