using System;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;
using Engine;
using Tarnwick.Core.Scenes;
using Tarnwick.Utility.Enums;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement;

/// <summary>A screen's scene, from the first wish for it to its end, and what was asked of it before it was there.</summary>
public sealed class LoadedUIScreen(AssetReference assetReference, SceneManager sceneManager, CancellationToken sessionCanceller)
{
    private readonly Queue<Action<UIScreen>> _onLoaded = new();
    private readonly Queue<Action<UIScreen>> _onOpen = new();
    private bool _opensOnceLoaded;
    private bool _animatesOnceLoaded;

    /// <summary>None until it is loaded.</summary>
    public UIScreen? Screen { get; private set; }

    public LoadingStateType State { get; private set; }

    public void Load(Action<UIScreen>? onLoaded)
    {
        if (State is LoadingStateType.Released) throw Released();
        if (State is LoadingStateType.Completed)
        {
            onLoaded.TryInvoke(Screen!);
            return;
        }
        if (onLoaded is not null) _onLoaded.Enqueue(onLoaded);
        if (State is not LoadingStateType.Loading) LoadAsync().Forget();
    }

    public void Unload()
    {
        if (State is LoadingStateType.Released) return;
        var loaded = State is LoadingStateType.Completed;
        State = LoadingStateType.Released;
        if (loaded) sceneManager.Unload(assetReference, sessionCanceller).Forget();
    }

    /// <summary>The callback runs when the screen starts to come.</summary>
    public void Open(bool animate, Action<UIScreen>? onOpen)
    {
        if (onOpen is not null) _onOpen.Enqueue(onOpen);
        if (State is LoadingStateType.Loading)
        {
            _opensOnceLoaded = true;
            _animatesOnceLoaded |= animate;
            return;
        }
        ForgetOpen();
        Screen!.OnOpen += () => RunAll(_onOpen);
        Screen.Open(animate);
    }

    public void Close(bool animate, Action? onClosed)
    {
        _onOpen.Clear();
        ForgetOpen();
        if (State is LoadingStateType.Loading) return;
        Screen!.OnClosed += onClosed;
        Screen.Close(animate);
    }

    private void ForgetOpen() => _opensOnceLoaded = _animatesOnceLoaded = false;

    private async Task LoadAsync()
    {
        State = LoadingStateType.Loading;
        await sceneManager.Load(new SceneLoadRequest { AssetReference = assetReference }, sessionCanceller);
        if (State is LoadingStateType.Released)
        {
            await sceneManager.Unload(assetReference, sessionCanceller);
            throw Released();
        }
        Screen = sceneManager.Get(assetReference).GetComponentFromRoot<UIScreen>()
            ?? throw new InvalidOperationException($"No UIScreen found in scene with asset GUID ({assetReference})");
        State = LoadingStateType.Completed;
        RunAll(_onLoaded);
        if (_opensOnceLoaded) Open(_animatesOnceLoaded, null);
    }

    private void RunAll(Queue<Action<UIScreen>> callbacks)
    {
        while (callbacks.TryDequeue(out var callback)) callback.TryInvoke(Screen!);
    }

    private InvalidOperationException Released() =>
        new($"UIScreen with asset GUID ({assetReference}) has been released before it fully loaded");
}
