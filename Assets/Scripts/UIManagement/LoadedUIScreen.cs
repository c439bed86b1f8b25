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
public sealed class LoadedUIScreen(AssetReference assetReference, SceneManager sceneManager, CancellationToken sessionCanceller, Task sceneFree)
{
    private readonly Queue<Action<UIScreen>> _onLoaded = new();
    private readonly Queue<Action<UIScreen>> _onOpen = new();
    private Action<Exception>? _onFailed;
    private bool _opensOnceLoaded;
    private bool _animatesOnceLoaded;

    /// <summary>The load has failed, and this record is of no more use. Raised before those who wait are told.</summary>
    public event Action? OnFailed;

    /// <summary>None until it is loaded.</summary>
    public UIScreen? Screen { get; private set; }

    public LoadingStateType State { get; private set; }

    /// <summary>The load or unload that it began last.</summary>
    internal Task SceneWork { get; private set; } = sceneFree;

    public void Load(Action<UIScreen>? onLoaded, Action<Exception>? onFailed = null)
    {
        if (State is LoadingStateType.Released) throw Released();
        if (State is LoadingStateType.Completed)
        {
            onLoaded.TryInvoke(Screen!);
            return;
        }
        if (onLoaded is not null) _onLoaded.Enqueue(onLoaded);
        _onFailed += onFailed;
        if (State is not LoadingStateType.Loading) (SceneWork = LoadAsync()).Forget();
    }

    /// <summary>A scene that is still on its way leaves as soon as it arrives.</summary>
    public void Unload()
    {
        var loaded = State is LoadingStateType.Completed;
        State = LoadingStateType.Released;
        if (loaded) (SceneWork = sceneManager.Unload(assetReference, sessionCanceller)).Forget();
    }

    /// <summary>The callback runs when the screen has filled itself, before its open animation.</summary>
    public void Open(bool animate, Action<UIScreen>? onOpen)
    {
        if (onOpen is not null) _onOpen.Enqueue(onOpen);
        if (Screen is null)
        {
            _opensOnceLoaded = true;
            _animatesOnceLoaded |= animate;
            return;
        }
        ForgetOpen();
        Screen.OnOpen += () => RunAll(_onOpen);
        Screen.Open(animate);
    }

    public void Close(bool animate, Action? onClosed)
    {
        _onOpen.Clear();
        ForgetOpen();
        if (Screen is null) return;
        Screen.OnClosed += onClosed;
        Screen.Close(animate);
    }

    private void ForgetOpen() => _opensOnceLoaded = _animatesOnceLoaded = false;

    private async Task LoadAsync()
    {
        State = LoadingStateType.Loading;
        try
        {
            Screen = await LoadScreen();
        }
        catch (Exception failure) when (!sessionCanceller.IsCancellationRequested)
        {
            State = LoadingStateType.Released;
            OnFailed.TryInvoke();
            _onFailed.TryInvoke(failure);
            throw;
        }
        State = LoadingStateType.Completed;
        _onFailed = null;
        RunAll(_onLoaded);
        if (_opensOnceLoaded) Open(_animatesOnceLoaded, null);
    }

    private async Task<UIScreen> LoadScreen()
    {
        // An earlier copy of the scene may still be leaving; how that ends is not this one's affair.
        await Task.WhenAny(SceneWork);
        await sceneManager.Load(new SceneLoadRequest { AssetReference = assetReference }, sessionCanceller);
        var released = State is LoadingStateType.Released;
        if (!released && sceneManager.Get(assetReference).GetComponentFromRoot<UIScreen>() is { } screen) return screen;
        await sceneManager.Unload(assetReference, sessionCanceller);
        throw released ? Released() : new InvalidOperationException($"No UIScreen found in scene with asset GUID ({assetReference})");
    }

    private void RunAll(Queue<Action<UIScreen>> callbacks)
    {
        while (callbacks.TryDequeue(out var callback)) callback.TryInvoke(Screen!);
    }

    private InvalidOperationException Released() =>
        new($"UIScreen with asset GUID ({assetReference}) has been released before it fully loaded");
}
