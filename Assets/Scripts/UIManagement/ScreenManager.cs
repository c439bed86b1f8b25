using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Core;
using Tarnwick.LoadingScreens;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement;

/// <summary>
/// Loads the screens, keeps one of them open, and remembers the way back. A screen is named by its class, by its id
/// ("Shop") or by its asset key.
/// </summary>
public sealed class ScreenManager(
    ILogger logger, LoadedUIScreenFactory screenFactory, AssetManager assetManager, LoadingScreen loadingScreen) : IInitialize, IDisposable
{
    private readonly Dictionary<AssetKey, LoadedUIScreen> _loadedScreens = [];

    // The screens to return to, oldest first.
    private readonly List<AssetKey> _previousScreenSequence = [];

    public event Action<ActiveScreenChangeArgs>? OnActiveChanged;

    /// <summary>None also while the screen that was opened is still loading.</summary>
    public UIScreen? Active => ActiveAssetKey is null ? null : _loadedScreens.GetValueOrDefault(ActiveAssetKey)?.Screen;

    public AssetKey? ActiveAssetKey { get; private set; }

    public void Initialize()
    {
        loadingScreen.OnShown += CloseAll;
        loadingScreen.OnHide += OpenHub;
    }

    public void Dispose()
    {
        loadingScreen.OnShown -= CloseAll;
        loadingScreen.OnHide -= OpenHub;
    }

    public void Load<T>(Action<T>? onLoaded = null) where T : UIScreen => Load(ViewKeys.ScreenId<T>(), onLoaded);

    public void Load<T>(string assetKeyId, Action<T>? onLoaded = null) where T : UIScreen =>
        Load(ViewKeys.GetScreen(assetManager, assetKeyId), onLoaded);

    public void Load<T>(AssetKey assetKey, Action<T>? onLoaded = null) where T : UIScreen
    {
        if (!_loadedScreens.TryGetValue(assetKey, out var screen)) _loadedScreens.Add(assetKey, screen = screenFactory.Create(assetKey));
        screen.Load(onLoaded is null ? null : loaded => onLoaded((T)loaded));
    }

    public void Unload<T>() where T : UIScreen => Unload(ViewKeys.ScreenId<T>());

    public void Unload(string assetKeyId) => Unload(ViewKeys.GetScreen(assetManager, assetKeyId));

    public void Unload(AssetKey assetKey)
    {
        if (_loadedScreens.Remove(assetKey, out var screen)) screen.Unload();
    }

    /// <summary>The screen must be loaded, or loading. The callback runs when it starts to come.</summary>
    public void Open<T>(bool animate, Action<T>? onOpen = null) where T : UIScreen => Open(ViewKeys.ScreenId<T>(), animate, onOpen);

    public void Open<T>(string assetKeyId, bool animate, Action<T>? onOpen = null) where T : UIScreen =>
        Open(ViewKeys.GetScreen(assetManager, assetKeyId), animate, onOpen);

    public void Open<T>(AssetKey assetKey, bool animate, Action<T>? onOpen = null) where T : UIScreen
    {
        var screen = Find(assetKey);
        var previousKey = ActiveAssetKey;
        var previous = CloseActive(assetKey, screen, animate);
        if (previous is null || previousKey is null) _previousScreenSequence.Clear();
        else if (!_previousScreenSequence.Contains(previousKey)) _previousScreenSequence.Add(previousKey);
        _previousScreenSequence.Remove(assetKey);
        Activate(assetKey, screen, previous, animate, onOpen is null ? null : opened => onOpen((T)opened));
    }

    /// <summary>Goes one screen back; does nothing where there is none.</summary>
    public void OpenPrevious(bool animate, Action<UIScreen>? onOpen = null)
    {
        if (_previousScreenSequence.Count == 0) return;
        var assetKey = _previousScreenSequence[^1];
        var screen = Find(assetKey);
        var previous = CloseActive(assetKey, screen, animate);
        _previousScreenSequence.Remove(assetKey);
        Activate(assetKey, screen, previous, animate, onOpen);
    }

    public void Close<T>(bool animate, Action? onClosed = null) where T : UIScreen => Close(ViewKeys.ScreenId<T>(), animate, onClosed);

    public void Close(string assetKeyId, bool animate, Action? onClosed = null) =>
        Close(ViewKeys.GetScreen(assetManager, assetKeyId), animate, onClosed);

    public void Close(AssetKey assetKey, bool animate, Action? onClosed = null)
    {
        if (!_loadedScreens.TryGetValue(assetKey, out var screen)) return;
        var closed = Active;
        var wasActive = ActiveAssetKey == assetKey;
        if (wasActive) ActiveAssetKey = null;
        screen.Close(animate, onClosed);
        if (wasActive) OnActiveChanged.TryInvoke(new ActiveScreenChangeArgs(null, closed));
    }

    public void CloseAll()
    {
        _previousScreenSequence.Clear();
        if (ActiveAssetKey is { } active) Close(active, animate: false);
    }

    public bool TryGet<T>([NotNullWhen(true)] out T? screen) where T : UIScreen => TryGet(ViewKeys.ScreenId<T>(), out screen);

    public bool TryGet<T>(string assetKeyId, [NotNullWhen(true)] out T? screen) where T : UIScreen
    {
        screen = null;
        return ViewKeys.TryGetScreen(assetManager, assetKeyId, out var key) && TryGet(key, out screen);
    }

    public bool TryGet<T>(AssetKey assetKey, [NotNullWhen(true)] out T? screen) where T : UIScreen
    {
        screen = _loadedScreens.GetValueOrDefault(assetKey)?.Screen as T;
        return screen is not null;
    }

    public void RemoveFromSequence(AssetKey? assetKey)
    {
        if (assetKey is not null) _previousScreenSequence.Remove(assetKey);
    }

    /// <summary>Over the active screen; without one, over an empty one.</summary>
    public void OpenPopup<T>(OpenRequest request) where T : UIPopup
    {
        if (Active is { } active) active.Popups.Open<T>(request);
        else Open<EmptyScreen>(animate: true, screen => screen.Popups.Open<T>(request));
    }

    private LoadedUIScreen Find(AssetKey assetKey) => _loadedScreens.GetValueOrDefault(assetKey)
        ?? throw new InvalidOperationException($"Screen ({assetKey.Id}) has not been loaded yet");

    private UIScreen? CloseActive(AssetKey next, LoadedUIScreen nextScreen, bool animate)
    {
        var previous = Active;
        if (previous is null) return null;
        if (previous == nextScreen.Screen) logger.Error($"Screen ({next.Id}) is already opened");
        if (ActiveAssetKey is not null) _loadedScreens.GetValueOrDefault(ActiveAssetKey)?.Close(animate, null);
        return previous;
    }

    private void Activate(AssetKey assetKey, LoadedUIScreen screen, UIScreen? previous, bool animate, Action<UIScreen>? onOpen)
    {
        var loaded = screen.Screen is not null;
        ActiveAssetKey = assetKey;
        screen.Open(animate, opened =>
        {
            onOpen.TryInvoke(opened);
            if (!loaded) OnActiveChanged.TryInvoke(new ActiveScreenChangeArgs(opened, previous));
        });
        if (loaded) OnActiveChanged.TryInvoke(new ActiveScreenChangeArgs(screen.Screen, previous));
    }

    private void OpenHub()
    {
        if (!TryGet<GameplayScreen>(out var gameplay) || !gameplay.ScreenOpened) Open<GameplayScreen>(animate: false);
    }
}
