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
/// Loads the screens, keeps one of them open, and remembers the way back. A screen is named by its class, by its id
/// ("Shop") or by its asset key.
/// </summary>
public sealed class ScreenManager(ILogger logger, IAnalytics analytics, LoadedUIScreenFactory screenFactory, AssetManager assetManager)
{
    private readonly Dictionary<AssetKey, LoadedUIScreen> _loadedScreens = [];

    // These load again when somebody opens them.
    private readonly HashSet<AssetKey> _failedScreens = [];

    // The screens to return to, oldest first.
    private readonly List<AssetKey> _previousScreenSequence = [];

    public event Action<ActiveScreenChangeArgs>? OnActiveChanged;

    /// <summary>None also while the screen that was opened is still loading.</summary>
    public UIScreen? Active => ActiveAssetKey is null ? null : _loadedScreens.GetValueOrDefault(ActiveAssetKey)?.Screen;

    public AssetKey? ActiveAssetKey { get; private set; }

    /// <summary>One of the two callbacks runs. After a failure the next request loads again.</summary>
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

    /// <summary>The screen must be loaded, or loading. The callback runs when it starts to come.</summary>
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

    /// <summary>Goes one screen back; does nothing where there is none.</summary>
    public void OpenPrevious(bool animate, Action<UIScreen>? onOpen = null)
    {
        if (_previousScreenSequence.Count == 0) return;
        var assetKey = _previousScreenSequence[^1];
        var screen = Find(assetKey);
        var previous = CloseActive(assetKey, animate);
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

    /// <summary>A player who waits for the screen gets the one before it back.</summary>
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
        // Wishes to open a screen that is still loading add up.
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
