using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using Tarnwick.Analytics;
using Tarnwick.Analytics.AnalyticsEventContexts;
using Tarnwick.AssetManagement;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Core;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement;

/// <summary>
/// Loads the screens, keeps one of them open, and remembers the previous ones. A screen is named by its class, its id ("Shop") or its
/// asset key.
/// </summary>
public sealed class ScreenManager(ILogger logger, IAnalytics analytics, LoadedUIScreenFactory screenFactory, AssetManager assetManager)
{
    private readonly Dictionary<AssetKey, LoadedUIScreen> _loadedScreens = [];

    // Screens that failed to load. Opening one of them loads it again.
    private readonly HashSet<AssetKey> _failedScreens = [];

    // The screens to return to, oldest first.
    private readonly List<AssetKey> _previousScreenSequence = [];

    public event Action<ActiveScreenChangeArgs>? OnActiveChanged;

    /// <summary>Somebody wants to go back, and there is no screen to go back to.</summary>
    public event Action? OnNoPrevious;

    /// <summary>The open screen. Null if there is none, or while it is still loading.</summary>
    public UIScreen? Active => ActiveAssetKey is null ? null : _loadedScreens.GetValueOrDefault(ActiveAssetKey)?.Screen;

    public AssetKey? ActiveAssetKey { get; private set; }

    /// <summary>Loads a screen and calls exactly one of the callbacks. After a failure, the next request tries again.</summary>
    public void Load<T>(Action<T>? onLoaded = null, Action<Exception>? onFailed = null) where T : UIScreen =>
        Load(ViewKeys.ScreenId<T>(), onLoaded, onFailed);

    public void Load<T>(string assetKeyId, Action<T>? onLoaded = null, Action<Exception>? onFailed = null) where T : UIScreen =>
        Load(ViewKeys.GetScreen(assetManager, assetKeyId), onLoaded, onFailed);

    public void Load<T>(AssetKey assetKey, Action<T>? onLoaded = null, Action<Exception>? onFailed = null) where T : UIScreen
    {
        var screen = _loadedScreens.GetValueOrDefault(assetKey) ?? Add(assetKey);
        screen.Load(onLoaded is null ? null : loaded => onLoaded((T)loaded), onFailed);
    }

    public void Unload<T>() where T : UIScreen => Unload(ViewKeys.ScreenId<T>());

    public void Unload(string assetKeyId) => Unload(ViewKeys.GetScreen(assetManager, assetKeyId));

    public void Unload(AssetKey assetKey)
    {
        Close(assetKey, animate: false);
        RemoveFromSequence(assetKey);
        if (_loadedScreens.Remove(assetKey, out var screen)) screen.Unload();
    }

    /// <summary>Opens a screen that is loaded or loading. The callback runs when the screen has filled itself.</summary>
    public void Open<T>(bool animate, Action<T>? onOpen = null) where T : UIScreen => Open(ViewKeys.ScreenId<T>(), animate, onOpen);

    public void Open<T>(string assetKeyId, bool animate, Action<T>? onOpen = null) where T : UIScreen =>
        Open(ViewKeys.GetScreen(assetManager, assetKeyId), animate, onOpen);

    public void Open<T>(AssetKey assetKey, bool animate, Action<T>? onOpen = null) where T : UIScreen
    {
        var screen = Find(assetKey);
        var previousKey = ActiveAssetKey;
        var previous = CloseActive(assetKey, animate);
        if (previousKey is null) _previousScreenSequence.Clear();
        else if (!_previousScreenSequence.Contains(previousKey)) _previousScreenSequence.Add(previousKey);
        _previousScreenSequence.Remove(assetKey);
        Activate(assetKey, screen, previous, animate, onOpen is null ? null : opened => onOpen((T)opened));
    }

    /// <summary>Returns to the previous screen. Without one, <see cref="OnNoPrevious"/> is raised.</summary>
    public void OpenPrevious(bool animate, Action<UIScreen>? onOpen = null)
    {
        if (_previousScreenSequence.Count == 0)
        {
            OnNoPrevious.TryInvoke();
            return;
        }
        var assetKey = _previousScreenSequence[^1];
        var screen = Find(assetKey);
        var previous = CloseActive(assetKey, animate);
        _previousScreenSequence.Remove(assetKey);
        Activate(assetKey, screen, previous, animate, onOpen);
    }

    /// <summary>Opens a screen with its animation, and loads it first when that is needed. A screen that is open stays as it is.</summary>
    public void LoadAndOpen(AssetKey assetKey) => Load<UIScreen>(assetKey, _ =>
    {
        if (ActiveAssetKey != assetKey) Open<UIScreen>(assetKey, animate: true);
    });

    public void LoadAndOpen(string assetKeyId) => LoadAndOpen(ViewKeys.GetScreen(assetManager, assetKeyId));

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

    /// <summary>Opens a popup over the active screen, or over an empty screen if none is active.</summary>
    public void OpenPopup<T>(OpenRequest request) where T : UIPopup => OpenPopup<T>(ViewKeys.PopupId(typeof(T)), request);

    public void OpenPopup<T>(string assetKeyId, OpenRequest request) where T : UIPopup =>
        OpenPopup<T>(ViewKeys.GetPopup(assetManager, assetKeyId), request);

    public void OpenPopup<T>(AssetKey assetKey, OpenRequest request) where T : UIPopup
    {
        if (ActiveAssetKey is null) Open<EmptyScreen>(animate: true);
        Load<UIScreen>(ActiveAssetKey!, screen => screen.Popups.Open<T>(assetKey, request));
    }

    private LoadedUIScreen Add(AssetKey assetKey)
    {
        var screen = screenFactory.Create(assetKey);
        screen.OnFailed += () => Forget(assetKey, screen);
        _loadedScreens.Add(assetKey, screen);
        return screen;
    }

    /// <summary>Drops a screen that failed to load. If the player is waiting for it, the previous screen opens again.</summary>
    private void Forget(AssetKey assetKey, LoadedUIScreen failed)
    {
        if (_loadedScreens.GetValueOrDefault(assetKey) != failed) return;
        var awaited = ActiveAssetKey == assetKey;
        Unload(assetKey);
        _failedScreens.Add(assetKey);
        if (awaited) OpenPrevious(animate: true);
    }

    private LoadedUIScreen Find(AssetKey assetKey)
    {
        if (_failedScreens.Remove(assetKey)) Load<UIScreen>(assetKey);
        return _loadedScreens.GetValueOrDefault(assetKey) ?? throw new InvalidOperationException($"Screen ({assetKey.Id}) has not been loaded yet");
    }

    private UIScreen? CloseActive(AssetKey next, bool animate)
    {
        var previous = Active;
        if (previous is not null && ActiveAssetKey == next) logger.Error($"Screen ({next.Id}) is already opened");
        // Several requests to open a screen that is still loading are all kept.
        if (ActiveAssetKey is { } active && (previous is not null || active != next)) _loadedScreens[active].Close(animate, null);
        return previous;
    }

    private void Activate(AssetKey assetKey, LoadedUIScreen screen, UIScreen? previous, bool animate, Action<UIScreen>? onOpen)
    {
        analytics.Send(new ScreenOpenAnalyticsEventContext(screen.Screen?.Object.Name ?? ""));
        var startsToWait = screen.Screen is null && ActiveAssetKey != assetKey;
        ActiveAssetKey = assetKey;
        screen.Open(animate, onOpen);
        if (startsToWait) screen.Open(animate, arrived => OnActiveChanged.TryInvoke(new ActiveScreenChangeArgs(arrived, null)));
        OnActiveChanged.TryInvoke(new ActiveScreenChangeArgs(screen.Screen, previous));
    }
}
