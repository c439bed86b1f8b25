using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.CameraService;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement;

/// <summary>
/// The base class for full-window views. Each screen has its own scene, is created once, and is opened and closed by the
/// <see cref="ScreenManager"/>. Overrides of the open and close methods must call the base method.
/// </summary>
public abstract class UIScreen : CanvasComponent
{
    private readonly string _id = Guid.NewGuid().ToString();
    private CameraManager _cameraManager = null!;
    private bool _enableCameraOnClose;

    // These two default to the components on the view's own object, which the kit's shells provide.
    [Authored] private ClipPlayer? animationHandler;
    [Authored] private CanvasGroup canvasGroup = null!;

    [Authored] private bool pauseGame = true;

    /// <summary>Set this on screens that hide the whole city, so that the world isn't drawn behind them.</summary>
    [Authored] private bool disableCamera;

    /// <summary>
    /// One-shot events: their handlers are removed after the first raise. OnOpen comes when the screen has filled itself and chosen its
    /// first tab, just before its open animation. So its handlers may go on from there, for example to another tab.
    /// </summary>
    public event Action? OnOpen;

    public event Action? OnOpened;
    public event Action? OnClose;
    public event Action? OnClosed;

    /// <summary>Persistent events: their handlers stay subscribed.</summary>
    public event Action? OnOpenPersistent;

    public event Action? OnClosePersistent;
    public event Action? OnClosedPersistent;

    public event Action<Sounds.InputFeedback>? AudioResponse;

    /// <summary>If true, the resource counters show this screen's resources instead of money and gold.</summary>
    [Authored] public bool OverrideResourcePanel { get; private set; }

    [Authored] public IReadOnlyList<ItemRecord> OverrideResourcePanelResources { get; private set; } = [];

    public UIScreenState State { get; private set; } = UIScreenState.Closed;

    public bool ScreenOpened => State is UIScreenState.Opened;

    /// <summary>True while the open or close animation runs.</summary>
    public bool Toggling => Animation.Toggling;

    public PopupsManager Popups { get; private set; } = null!;

    /// <summary>The size of one window pixel in this screen's canvas units.</summary>
    public Vector2 ScreenToDisplayRatio => RectTransform.Size / Window.Size;

    /// <summary>For screens that cover the panel: an objective that is done there celebrates when the player is back in the city.</summary>
    public virtual bool HideObjectivePanel => false;

    /// <summary>True while something runs that the player would lose by leaving. The counters then lead nowhere.</summary>
    public virtual bool Busy => false;

    protected ScreenManager ScreenManager { get; private set; } = null!;

    protected GameManager GameManager { get; private set; } = null!;

    protected UIManager UIManager { get; private set; } = null!;

    protected ViewAnimation Animation { get; private set; } = null!;

    /// <summary>Event handlers that are added through it are removed when the screen starts to close.</summary>
    protected Subscriptions WhileOpen => field ??= new Subscriptions(this);

    private string PauseRequestKey => $"{Object.Name}_{_id}";

    public void Construct(
        ProcessManager processManager, GameManager gameManager, UIManager uiManager, ScreenManager screenManager, PopupsManager popupsManager,
        CameraManager cameraManager)
    {
        canvasGroup ??= Object.Get<CanvasGroup>() ?? throw new ContentException($"{Object.Name} needs a CanvasGroup");
        Animation = new ViewAnimation(processManager, animationHandler ?? Object.Get<ClipPlayer>(), "UIScreen/Animation");
        GameManager = gameManager;
        UIManager = uiManager;
        _cameraManager = cameraManager;
        ScreenManager = screenManager;
        Popups = popupsManager;
    }

    public void Open(bool animate)
    {
        if (State is UIScreenState.Opened) return;
        State = UIScreenState.Opened;
        Open();
        ActionExt.TryInvokeOnce(ref OnOpen);
        // A handler may have gone on to another screen.
        if (State is UIScreenState.Opened) Animation.Play(ViewAnimation.OPEN_ANIMATION_TAG, animate, Opened);
    }

    public void Close(bool animate)
    {
        if (State is UIScreenState.Closed) return;
        State = UIScreenState.Closed;
        Close();
        Animation.Play(ViewAnimation.CLOSE_ANIMATION_TAG, animate, Closed);
    }

    /// <summary>Puts the screen's own counters back, whatever another view has shown meanwhile.</summary>
    public virtual void ShowCounters()
    {
        if (OverrideResourcePanel) UIManager.UIResourcePanel.ShowOnly(OverrideResourcePanelResources);
        else UIManager.UIResourcePanel.ShowOnlyDefaultResources();
    }

    /// <summary>Requests an interface sound.</summary>
    public void Audio(Sounds.InputFeedback key) => AudioResponse.TryInvoke(key);

    /// <summary>Called once behind the loading screen for a preloaded screen, which can build here what would slow its first opening.</summary>
    internal virtual void WarmUp() { }

    protected virtual void SetCameraState(bool enable)
    {
        if (enable) _cameraManager.Enable();
        else _cameraManager.Disable();
    }

    /// <summary>Called before the open animation. The screen fills itself here.</summary>
    protected virtual void Open()
    {
        Object.SetActive(true);
        if (pauseGame) GameManager.Pause(PauseRequestKey);
        ShowCounters();
        OnOpenPersistent.TryInvoke();
    }

    /// <summary>Called when the open animation has finished.</summary>
    protected virtual void Opened()
    {
        _enableCameraOnClose = disableCamera;
        SetCameraState(!disableCamera);
        canvasGroup.Alpha = 1;
        canvasGroup.Interactable = true;
        ActionExt.TryInvokeOnce(ref OnOpened);
    }

    /// <summary>Called when the close animation starts.</summary>
    protected virtual void Close()
    {
        WhileOpen.Clear();
        canvasGroup.Interactable = false;
        if (_enableCameraOnClose) _cameraManager.Enable();
        OnClosePersistent.TryInvoke();
        ActionExt.TryInvokeOnce(ref OnClose);
    }

    /// <summary>Called when the close animation has finished.</summary>
    protected virtual void Closed()
    {
        if (pauseGame) GameManager.Resume(PauseRequestKey);
        Object.SetActive(false);
        canvasGroup.Alpha = 0;
        OnClosedPersistent.TryInvoke();
        ActionExt.TryInvokeOnce(ref OnClosed);
    }

    /// <summary>A screen that was opened before its first frame stays open.</summary>
    protected override void Starting()
    {
        if (State is UIScreenState.Opened) return;
        canvasGroup.Interactable = false;
        canvasGroup.Alpha = 0;
        Object.SetActive(false);
    }

    /// <summary>A screen that is disabled during an animation finishes it at once.</summary>
    protected override void Disabling()
    {
        if (State is UIScreenState.Opened && Animation.Interrupt(ViewAnimation.OPEN_ANIMATION_TAG)) Opened();
        else if (State is UIScreenState.Closed && Animation.Interrupt(ViewAnimation.CLOSE_ANIMATION_TAG)) Closed();
    }
}
