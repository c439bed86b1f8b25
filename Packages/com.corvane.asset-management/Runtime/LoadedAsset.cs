/*
 * Shares one asset among many requesters by counting references, and answers each request through
 * its callbacks. The first request starts the load; requests made before it ends wait in a queue,
 * and later ones are answered inside the call. A failed load or the release of the last reference
 * leads to Released, which is final, so the owner must drop the object then and make a new one for
 * further requests.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace Corvane.AssetManagement;

/// <summary>One asset with all who use it.</summary>
public sealed class LoadedAsset
{
    private readonly AssetReference _reference;
    private readonly Action _onLoadFailed;
    private readonly Queue<Action> _waiting = new();
    private ContentHandle<EngineObject>? _load;

    internal LoadedAsset(AssetReference reference, Action onLoadFailed)
    {
        _reference = reference;
        _onLoadFailed = onLoadFailed;
    }

    public enum StateType
    {
        None = 0,
        Loading = 1,
        Loaded = 2,

        /// <summary>It isn't used any more and takes no further requests.</summary>
        Released = 3,
    }

    /// <summary>Requests that were not released yet.</summary>
    public int Instances { get; private set; }

    public StateType State { get; private set; }

    public EngineObject? Asset { get; private set; }

    /// <summary>The component that was asked for last on a template.</summary>
    public Component? Component { get; private set; }

    public override string ToString() => _reference.ToString();

    internal void Request<TAsset>(Action<TAsset>? onLoaded, Action<Exception>? onFailed) where TAsset : EngineObject =>
        Request("asset", onFailed, () =>
        {
            if (Asset is not TAsset asset) return false;
            onLoaded?.Invoke(asset);
            return true;
        }, typeof(TAsset));

    internal void RequestComponent<TComponent>(Action<TComponent>? onLoaded, Action<Exception>? onFailed) where TComponent : class =>
        Request("component", onFailed, () =>
        {
            // An asset that isn't a scene object and one without the component both end here, and
            // the caller gets a "parse" failure.
            if ((Asset as SceneObject)?.Get<TComponent>() is not { } component) return false;
            Component = component as Component;
            onLoaded?.Invoke(component);
            return true;
        }, typeof(TComponent));

    /// <summary>Returns true if no references are left.</summary>
    internal bool Release(int instances)
    {
        // With 3 references, Release(2) leaves 1 and returns false; a further Release(1), or any
        // larger number, ends the asset and drops waiting requests without calling them.
        Instances -= instances;
        if (Instances >= 1) return false;
        State = StateType.Released;
        _waiting.Clear();
        if (_load is not null) Content.Release(_load);
        return true;
    }

    internal void ReleaseAll() => Release(Instances);

    private void Request(string what, Action<Exception>? onFailed, Func<bool> tryDeliver, Type type)
    {
        if (State == StateType.Released)
            throw new InvalidOperationException($"Failed to request a released asset: {this}, type: {type.FullName}");
        Instances++;
        if (State == StateType.Loaded) Answer();
        else _waiting.Enqueue(Answer);
        // Comes after the request is queued, so that even a load that completes at once finds it.
        if (State == StateType.None) Load();

        void Answer()
        {
            if (Asset is null) Fail("load");
            else if (!tryDeliver()) Fail(what == "asset" ? "load" : "parse");
        }

        void Fail(string how)
        {
            var failure = new ContentException($"Failed to {how} {what}: {this}, type: {type.FullName}");
            if (onFailed is not null) onFailed(failure);
            else Log.Exception(failure);
        }
    }

    private void Load()
    {
        State = StateType.Loading;
        _load = Content.Load<EngineObject>(_reference);
        _load.Completed += load =>
        {
            // The last reference can go while the load still runs; its result is then ignored.
            if (State == StateType.Released) return;
            Asset = load.Result;
            State = load.Succeeded ? StateType.Loaded : StateType.Released;
            // The callers may ask again at once, and then get a new load.
            if (!load.Succeeded) _onLoadFailed();
            // The state is already set, so after a successful load a callback that requests again
            // is answered at once. One that releases the last reference empties the queue, which
            // ends the loop. An exception is logged here so that the remaining callers still get
            // their answer.
            while (_waiting.TryDequeue(out var answer))
            {
                try
                {
                    answer();
                }
                catch (Exception failure)
                {
                    Log.Exception(failure, this);
                }
            }
        };
    }
}
