using System;
using System.Collections.Generic;
using Engine;

namespace Corvane.AssetManagement;

/// <summary>
/// Loads each asset once and shares it. Every request counts as one reference, also one that fails or has no callback;
/// the asset is let go when as many have been released.
/// The game uses <c>Tarnwick.AssetManagement.AssetManager</c>, which derives from this class.
/// </summary>
[YieldsShortName]
public class AssetManager : Component
{
    private const string InvalidReference = "please provide a valid asset reference";
    private const string InvalidAddress = "please provide a valid asset address";

    protected readonly Dictionary<string, LoadedAsset> loadedAssets = new(StringComparer.Ordinal);

    /// <summary>By asset id.</summary>
    public IReadOnlyDictionary<string, LoadedAsset> LoadedAssets => loadedAssets;

    /// <param name="reference">The asset.</param>
    /// <param name="onLoaded">Called inside the call when the asset is there already.</param>
    /// <param name="onFailed">Called in its place; without it a failure is logged.</param>
    public void Request<TAsset>(AssetReference reference, Action<TAsset>? onLoaded = null, Action<Exception>? onFailed = null)
        where TAsset : EngineObject
    {
        if (Check(reference.Id, "request", InvalidReference)) Open(reference).Request(onLoaded, onFailed);
    }

    /// <inheritdoc cref="Request{TAsset}(AssetReference, Action{TAsset}?, Action{Exception}?)"/>
    public void Request<TAsset>(string? address, Action<TAsset>? onLoaded = null, Action<Exception>? onFailed = null)
        where TAsset : EngineObject
    {
        if (Check(address, "request", InvalidAddress)) Open(address).Request(onLoaded, onFailed);
    }

    /// <summary>Loads a template and passes on the component on its root.</summary>
    public void RequestComponent<TComponent>(
        AssetReference reference, Action<TComponent>? onLoaded = null, Action<Exception>? onFailed = null)
        where TComponent : class
    {
        if (Check(reference.Id, "request", InvalidReference)) Open(reference).RequestComponent(onLoaded, onFailed);
    }

    /// <inheritdoc cref="RequestComponent{TComponent}(AssetReference, Action{TComponent}?, Action{Exception}?)"/>
    public void RequestComponent<TComponent>(
        string? address, Action<TComponent>? onLoaded = null, Action<Exception>? onFailed = null)
        where TComponent : class
    {
        if (Check(address, "request", InvalidAddress)) Open(address).RequestComponent(onLoaded, onFailed);
    }

    public void Release(AssetReference reference, int instances = 1)
    {
        // Views release what they show when they close, and many never showed anything.
        if (reference.IsSet) Close(reference.Id!, instances);
        else Log.Information($"Failed to release asset, {InvalidReference}", this);
    }

    public void Release(string? address, int instances = 1)
    {
        if (Check(address, "release", InvalidAddress)) Close(address!, instances);
    }

    public void ReleaseAll()
    {
        foreach (var asset in loadedAssets.Values) asset.ReleaseAll();
        loadedAssets.Clear();
    }

    protected override void Waking() => Content.Initialise();

    protected override void Destroying() => ReleaseAll();

    private bool Check(string? id, string what, string problem)
    {
        if (!string.IsNullOrEmpty(id)) return true;
        Log.Error($"Failed to {what} asset, {problem}", this);
        return false;
    }

    private LoadedAsset Open(AssetReference reference)
    {
        if (!loadedAssets.TryGetValue(reference.Id!, out var asset))
            loadedAssets[reference.Id!] = asset = new LoadedAsset(reference, () => loadedAssets.Remove(reference.Id!));
        return asset;
    }

    private void Close(string id, int instances)
    {
        if (loadedAssets.TryGetValue(id, out var asset) && asset.Release(instances)) loadedAssets.Remove(id);
    }
}
