using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.CameraService;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.UIManagement.Popups;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement;

/// <summary>
/// A view that covers the window, in a scene of its own. It is made once, and then opened and closed by the
/// <see cref="ScreenManager"/>. Derived screens extend the steps and call the base.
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

    /// <summary>For screens that cover the whole city anyway.</summary>
    [Authored] private bool disableCamera;

    /// <summary>These four are forgotten once they were raised.</summary>
    public event Action? OnOpen;

    public event Action? OnOpened;
    public event Action? OnClose;
    public event Action? OnClosed;

    /// <summary>These three stay.</summary>
    public event Action? OnOpenPersistent;

    public event Action? OnClosePersistent;
    public event Action? OnClosedPersistent;

    public event Action<Sounds.InputFeedback>? AudioResponse;

    /// <summary>While it is open the counters show only its own resources.</summary>
    [Authored] public bool OverrideResourcePanel { get; private set; }

    [Authored] public IReadOnlyList<ItemRecord> OverrideResourcePanelResources { get; private set; } = [];

    public UIScreenState State { get; private set; } = UIScreenState.Closed;

    public bool ScreenOpened => State is UIScreenState.Opened;

    /// <summary>On its way in or out.</summary>
    public bool Toggling => Animation.Toggling;

    public PopupsManager Popups { get; private set; } = null!;

    /// <summary>What a pixel of the window measures on this screen.</summary>
    public Vector2 ScreenToDisplayRatio => RectTransform.Size / Window.Size;

    public virtual bool HideObjectivePanel => false;

    protected ScreenManager ScreenManager { get; private set; } = null!;

    protected GameManager GameManager { get; private set; } = null!;

    protected UIManager UIManager { get; private set; } = null!;

    protected ViewAnimation Animation { get; private set; } = null!;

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
        Animation.Play(ViewAnimation.OPEN_ANIMATION_TAG, animate, Opened);
    }

    public void Close(bool animate)
    {
        if (State is UIScreenState.Closed) return;
        State = UIScreenState.Closed;
        Close();
        Animation.Play(ViewAnimation.CLOSE_ANIMATION_TAG, animate, Closed);
    }

    /// <summary>Asks for a sound.</summary>
    public void Audio(Sounds.InputFeedback key) => AudioResponse.TryInvoke(key);

    protected void SetCameraState(bool enable)
    {
        if (enable) _cameraManager.Enable();
        else _cameraManager.Disable();
    }

    /// <summary>The screen starts to come.</summary>
    protected virtual void Open()
    {
        Object.SetActive(true);
        if (pauseGame) GameManager.Pause(PauseRequestKey);
        if (OverrideResourcePanel) UIManager.UIResourcePanel.ShowOnly(OverrideResourcePanelResources);
        OnOpenPersistent.TryInvoke();
        ActionExt.TryInvokeOnce(ref OnOpen);
    }

    /// <summary>The screen is all there.</summary>
    protected virtual void Opened()
    {
        _enableCameraOnClose = disableCamera;
        SetCameraState(!disableCamera);
        canvasGroup.Alpha = 1;
        canvasGroup.Interactable = true;
        ActionExt.TryInvokeOnce(ref OnOpened);
    }

    /// <summary>The screen starts to go.</summary>
    protected virtual void Close()
    {
        canvasGroup.Interactable = false;
        if (_enableCameraOnClose) _cameraManager.Enable();
        OnClosePersistent.TryInvoke();
        ActionExt.TryInvokeOnce(ref OnClose);
    }

    /// <summary>The screen is gone.</summary>
    protected virtual void Closed()
    {
        if (pauseGame) GameManager.Resume(PauseRequestKey);
        Object.SetActive(false);
        canvasGroup.Alpha = 0;
        OnClosedPersistent.TryInvoke();
        ActionExt.TryInvokeOnce(ref OnClosed);
    }

    /// <summary>One that was opened before its first frame stays open.</summary>
    protected override void Starting()
    {
        if (State is UIScreenState.Opened) return;
        canvasGroup.Interactable = false;
        canvasGroup.Alpha = 0;
        Object.SetActive(false);
    }

    /// <summary>A screen that is switched off halfway ends its way at once.</summary>
    protected override void Disabling()
    {
        if (State is UIScreenState.Opened && Animation.Interrupt(ViewAnimation.OPEN_ANIMATION_TAG)) Opened();
        else if (State is UIScreenState.Closed && Animation.Interrupt(ViewAnimation.CLOSE_ANIMATION_TAG)) Closed();
    }
}
