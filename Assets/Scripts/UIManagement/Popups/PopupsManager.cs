using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tarnwick.Analytics;
using Tarnwick.Analytics.AnalyticsEventContexts;
using Tarnwick.AssetManagement;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups;

/// <summary>
/// Opens and closes the popups of one screen, one after the other. A popup is named by its class, by its id ("Skip") or by
/// its asset key.
/// </summary>
public sealed class PopupsManager(
    ProcessManager processManager, UIPopupFactory popupFactory, IAnalytics analytics, UIScreen screen, AssetManager assetManager)
    : IInitialize, IDisposable
{
    private readonly List<UIPopup> _activePopups = [];
    private readonly PopupSchedule _schedule = new(processManager, screen);
    private List<QueuedPopup> _queuedPopups = [];
    private bool _disposed;

    public event Action<UIPopup>? OnOpen;

    public event Action<UIPopup>? OnClose;

    public IEnumerable<UIPopup> Active => _activePopups;

    /// <summary>True if a popup is open that the player has to deal with. Banners don't count.</summary>
    public bool AnyOpen => _activePopups.Exists(static popup => !popup.Banner);

    /// <summary>True if no popup is open or queued. Banners don't count.</summary>
    public bool Empty => !AnyOpen && _queuedPopups.Count == 0;

    /// <summary>True if an open popup wants the panels in the world hidden.</summary>
    public bool CullWorldUI => _activePopups.Exists(static popup => popup.CullWorldUI);

    public void Initialize()
    {
        if (screen.ScreenOpened && !screen.Toggling) _schedule.Start();
        screen.OnOpenPersistent += OnScreenOpen;
        screen.OnClosePersistent += OnScreenClose;
    }

    public void Dispose()
    {
        _disposed = true;
        _schedule.Stop();
        screen.OnOpenPersistent -= OnScreenOpen;
        screen.OnClosePersistent -= OnScreenClose;
    }

    public void Open<T>(OpenRequest request) where T : UIPopup => Open<T>(ViewKeys.PopupId(typeof(T)), request);

    public void Open<T>(string assetKeyId, OpenRequest request) where T : UIPopup => Open<T>(ViewKeys.GetPopup(assetManager, assetKeyId), request);

    /// <summary>Opens the popup once its template has loaded. Unless the request skips the queue, it also waits until no other popup is open.</summary>
    public void Open<T>(AssetKey assetKey, OpenRequest request) where T : UIPopup =>
        assetManager.RequestComponent<T>(assetManager.Assets[assetKey], template =>
        {
            if (_disposed) return;
            var popup = new QueuedPopup(assetKey, template, request.Parent, request.Tag, !request.Instant, request.Context, request.OnOpen);
            if (request.SkipQueue || !AnyOpen) Open(popup);
            else _queuedPopups.Add(popup);
        });

    /// <summary>Opens the popup after that many seconds of play on this screen.</summary>
    public void Schedule<T>(float delay, OpenRequest request) where T : UIPopup
    {
        if (delay <= 0) Open<T>(request);
        else _schedule.Add(request.Tag, delay, () => Open<T>(request));
    }

    /// <summary>Closes the popup and opens the next queued one at once.</summary>
    public void Close(UIPopup popup, bool animate)
    {
        if (!_activePopups.Remove(popup)) return;
        popup.Close(animate);
        OnClose.TryInvoke(popup);
        OpenNext();
    }

    public void Close(UIPopup[] popups, bool animate)
    {
        foreach (var popup in popups) Close(popup, animate);
    }

    public void Close<T>(bool animate) where T : UIPopup => Close(_activePopups.Where(popup => popup is T).ToArray(), animate);

    public void Close(string? tag, bool animate) => Close(_activePopups.Where(popup => popup.Tag == (tag ?? "")).ToArray(), animate);

    /// <summary>Closes all open popups. The queue is kept, so its first popup opens next.</summary>
    public void CloseAll(bool animate) => Close(_activePopups.ToArray(), animate);

    public bool TryClose<T>(bool animate) where T : UIPopup
    {
        if (!TryGetActive<T>(out var popups)) return false;
        Close(popups, animate);
        return true;
    }

    public bool TryClosePopup<T>() where T : UIPopup => TryClose<T>(animate: true);

    public bool TryCloseInstantPopup<T>() where T : UIPopup => TryClose<T>(animate: false);

    public void Dequeue(string tag) => _queuedPopups = _queuedPopups.Where(popup => popup.Tag != tag).ToList();

    public void Unschedule(string tag) => _schedule.Remove(tag);

    public bool TryGetActive<T>(out T[] activePopups) where T : UIPopup => TryGetActive(ViewKeys.PopupId(typeof(T)), out activePopups);

    public bool TryGetActive<T>(string assetKeyId, out T[] activePopups) where T : UIPopup
    {
        activePopups = [];
        return ViewKeys.TryGetPopup(assetManager, assetKeyId, out var key) && TryGetActive(key, out activePopups);
    }

    public bool TryGetActive<T>(AssetKey assetKey, out T[] activePopups) where T : UIPopup
    {
        activePopups = _activePopups.Where(popup => popup.AssetKey == assetKey).OfType<T>().ToArray();
        return activePopups.Length > 0;
    }

    public bool TryGetQueued<T>(out QueuedPopup[] queuedPopups) where T : UIPopup => TryGetQueued(typeof(T), out queuedPopups);

    public bool TryGetQueued(Type type, out QueuedPopup[] queuedPopups) => TryGetQueued(ViewKeys.PopupId(type), out queuedPopups);

    public bool TryGetQueued(string assetKeyId, out QueuedPopup[] queuedPopups)
    {
        queuedPopups = [];
        return ViewKeys.TryGetPopup(assetManager, assetKeyId, out var key) && TryGetQueued(key, out queuedPopups);
    }

    public bool TryGetQueued(AssetKey assetKey, out QueuedPopup[] queuedPopups)
    {
        queuedPopups = _queuedPopups.Where(popup => popup.AssetKey == assetKey).ToArray();
        return queuedPopups.Length > 0;
    }

    private void OnScreenOpen()
    {
        _schedule.Start();
        foreach (var popup in _activePopups.ToArray()) popup.SettlePause();
        OpenNext();
    }

    private void OnScreenClose()
    {
        _schedule.Stop();
        foreach (var popup in _activePopups.ToArray()) popup.SettlePause();
    }

    /// <summary>On a closed screen nobody would see the popup, so it stays in the queue.</summary>
    private void OpenNext()
    {
        if (AnyOpen || _queuedPopups.Count == 0 || !screen.ScreenOpened) return;
        var next = _queuedPopups[0];
        _queuedPopups.RemoveAt(0);
        Open(next);
    }

    private void Open(QueuedPopup queuedPopup)
    {
        var popup = popupFactory.Create(queuedPopup);
        popup.AssetKey = queuedPopup.AssetKey;
        _activePopups.Add(popup);
        analytics.Send(new PopUpOpenAnalyticsEventContext(queuedPopup.Template.Object.Name));
        popup.Open(queuedPopup.Animate);
        queuedPopup.OnOpen.TryInvoke(popup);
        OnOpen.TryInvoke(popup);
    }
}
