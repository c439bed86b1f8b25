using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Engine;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.AssetManagement;

/// <summary>The one way to authored content: records by id, everything heavy by key or reference.</summary>
public sealed class AssetManager : Corvane.AssetManagement.AssetManager
{
    private readonly Dictionary<IIdentifiable, AssetReference> _assets = [];
    private ILogger _logger = null!;
    private bool _initialized;

    /// <summary>Once, when the records and keys can be used. Whoever may come late asks <see cref="Loaded"/> first.</summary>
    public event Action? OnLoaded;

    /// <summary>Loading ended without success; <see cref="Load"/> tries again.</summary>
    public event Action<Exception>? OnLoadFailed;

    [Authored(Required = true)] public AssetContentRecord Content { get; private set; } = null!;
    [Authored(Required = true)] public AssetReferenceRecord References { get; private set; } = null!;

    /// <summary>What each key selects.</summary>
    public IReadOnlyDictionary<IIdentifiable, AssetReference> Assets => _assets;

    public AssetManagerDatabase Database { get; private set; } = null!;

    public bool Loaded => _initialized && Database.Loaded;

    public void Construct(ILogger logger)
    {
        _logger = logger;
        Database = new AssetManagerDatabase(logger);
    }

    public async Task Load()
    {
        try
        {
            await Task.WhenAll(Database.Load(), Initialize());
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            OnLoadFailed.TryInvoke(failure);
            return;
        }
        OnLoaded.TryInvoke();
    }

    /// <summary>Holds them for the rest of the run.</summary>
    public void PreloadAssets<T>(IEnumerable<AssetKey> keys) where T : class
    {
        foreach (var key in keys) RequestComponent<T>(_assets[key]);
    }

    protected override void Starting()
    {
        foreach (var list in (IReadOnlyList<ContentAsset>[])[Content.Screens, Content.Popups, Content.PawnSkins, Content.VFX, Content.UIManagerComponents])
            foreach (var asset in list)
                if (!_assets.TryAdd(asset.Key, asset.Asset)) _logger.Error($"Duplicate asset key: {asset.Key.Id}");
        Load().Forget();
    }

    private async Task Initialize()
    {
        await Engine.Content.Initialise();
        _initialized = true;
    }
}
