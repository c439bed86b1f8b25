using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.Core.Scenes;

/// <summary>
/// Loads and unloads every scene of the game but the first two, so that the end of a session can take them all away.
/// </summary>
public sealed class SceneManager
{
    private readonly Dictionary<AssetReference, ISceneArgs?> _args = [];
    private readonly Dictionary<AssetReference, LoadedScene> _loaded = [];

    // Remembered here, because objects that come into a disabled scene are active themselves.
    private readonly HashSet<AssetReference> _disabled = [];
    private int _sequence;
    private int _clearings;
    private bool _clearing;

    public event Action<AssetReference>? OnLoaded;

    /// <summary>Raised before anything is taken away.</summary>
    public event Action<AssetReference>? OnUnload;

    public event Action<AssetReference>? OnEnabled;
    public event Action<AssetReference>? OnDisabled;

    /// <summary>The scene must not be loaded yet. Its code may read the arguments while it loads.</summary>
    public async Task Load(SceneLoadRequest request, CancellationToken canceller)
    {
        _args[request.AssetReference] = request.Args;
        var clearings = _clearings;
        var scene = await Engine.Scenes.Load(request.AssetReference, canceller);
        if (canceller.IsCancellationRequested || _clearing || _clearings != clearings)
        {
            // It belongs to a session that is over, and nobody else would take it away.
            await Engine.Scenes.Unload(scene);
            throw new OperationCanceledException(canceller);
        }
        _loaded.Add(request.AssetReference, new LoadedScene(++_sequence, scene));
        OnLoaded.TryInvoke(request.AssetReference);
    }

    public async Task Unload(AssetReference assetReference, CancellationToken canceller)
    {
        OnUnload.TryInvoke(assetReference);
        canceller.ThrowIfCancellationRequested();
        await Engine.Scenes.Unload(_loaded[assetReference].SceneInstance);
        _args.Remove(assetReference);
        _loaded.Remove(assetReference);
        _disabled.Remove(assetReference);
    }

    /// <summary>
    /// Newest first. Half a session is worse than none: once begun it goes on to the end, and reports then what failed.
    /// </summary>
    public async Task UnloadAll(CancellationToken canceller)
    {
        canceller.ThrowIfCancellationRequested();
        var failures = new List<Exception>();
        _clearing = true;
        foreach (var (assetReference, _) in _loaded.OrderByDescending(loaded => loaded.Value.Index).ToArray())
        {
            try
            {
                // Its owner may have taken it away meanwhile.
                if (_loaded.ContainsKey(assetReference)) await Unload(assetReference, CancellationToken.None);
            }
            catch (Exception failure)
            {
                failures.Add(failure);
            }
        }
        _clearing = false;
        _clearings++;
        if (failures.Count > 0) throw new AggregateException("Not every scene could be unloaded", failures);
    }

    public Scene Get(AssetReference assetReference) => _loaded[assetReference].SceneInstance;

    public bool TryGet(AssetReference assetReference, [NotNullWhen(true)] out Scene? scene)
    {
        scene = _loaded.GetValueOrDefault(assetReference).SceneInstance;
        return scene is not null;
    }

    public bool TryGetArgs<T>(AssetReference assetReference, [MaybeNullWhen(false)] out T args) where T : ISceneArgs
    {
        if (_args.GetValueOrDefault(assetReference) is T found)
        {
            args = found;
            return true;
        }
        args = default;
        return false;
    }

    public void Enable(AssetReference assetReference)
    {
        Get(assetReference).Enable();
        _disabled.Remove(assetReference);
        OnEnabled.TryInvoke(assetReference);
    }

    public void Disable(AssetReference assetReference)
    {
        Get(assetReference).Disable();
        _disabled.Add(assetReference);
        OnDisabled.TryInvoke(assetReference);
    }

    public bool Enabled(AssetReference assetReference) => _loaded.ContainsKey(assetReference) && !_disabled.Contains(assetReference);

    /// <summary>New objects go there from now on.</summary>
    public void Activate(AssetReference assetReference) => Engine.Scenes.Active = Get(assetReference);
}
