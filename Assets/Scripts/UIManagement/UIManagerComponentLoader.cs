using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement;

/// <summary>Loads each <see cref="UIManagerComponent"/> once and hangs it below itself.</summary>
public sealed class UIManagerComponentLoader : CanvasComponent
{
    private readonly Dictionary<AssetKey, (UIManagerComponent Template, UIManagerComponent Instance)> _loadedComponents = [];

    // Who waits for the components that aren't ready yet.
    private readonly Dictionary<AssetKey, List<Action?>> _waiting = [];
    private AssetManager _assetManager = null!;
    private UIManagerFactory _factory = null!;

    public void Construct(AssetManager assetManager, UIManagerFactory uiManagerFactory)
    {
        _assetManager = assetManager;
        _factory = uiManagerFactory;
    }

    /// <summary>None until it is loaded.</summary>
    public T? GetUIComponent<T>() where T : UIManagerComponent =>
        _loadedComponents.GetValueOrDefault(ViewKeys.GetComponent<T>(_assetManager)).Instance as T;

    /// <summary>The callback runs when the component is ready, at once if it is. A class without a file in UI/Components is an error.</summary>
    public void PreloadComponent<T>(Action? onLoaded = null) where T : UIManagerComponent
    {
        var key = ViewKeys.GetComponent<T>(_assetManager);
        if (_waiting.TryGetValue(key, out var callbacks)) callbacks.Add(onLoaded);
        else if (_loadedComponents.ContainsKey(key)) onLoaded.TryInvoke();
        else
        {
            _waiting.Add(key, [onLoaded]);
            _assetManager.RequestComponent<T>(_assetManager.Assets[key], template => Create(key, template), failure => Fail(key, failure));
        }
    }

    /// <summary>Throws if the component can't be loaded.</summary>
    public async Task<T> LoadAsync<T>(CancellationToken canceller) where T : UIManagerComponent
    {
        PreloadComponent<T>();
        var key = ViewKeys.GetComponent<T>(_assetManager);
        if (_waiting.ContainsKey(key))
            await Tasks.WaitUntil(() => !_waiting.ContainsKey(key), canceller);
        return GetUIComponent<T>() ?? throw new ContentException($"The UI component {typeof(T).Name} could not be loaded");
    }

    protected override void Destroying()
    {
        foreach (var (template, instance) in _loadedComponents.Values) _factory.Return(template, instance);
    }

    private void Create(AssetKey key, UIManagerComponent template)
    {
        if (!this.IsAlive()) return;
        var instance = _factory.CreateComponent(template, Transform);
        _loadedComponents.Add(key, (template, instance));
        instance.OnLoaded += Ready;
        instance.OnPreload();

        void Ready()
        {
            instance.OnLoaded -= Ready;
            if (!_waiting.Remove(key, out var callbacks)) return;
            foreach (var callback in callbacks) callback.TryInvoke();
        }
    }

    /// <summary>The next wish for it tries again.</summary>
    private void Fail(AssetKey key, Exception failure)
    {
        _waiting.Remove(key);
        Log.Exception(failure, Object);
    }
}
