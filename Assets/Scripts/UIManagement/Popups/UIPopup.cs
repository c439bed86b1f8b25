using System;
using Engine;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Audio.Definitions;
using Tarnwick.Core;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups;

/// <summary>
/// A view over a screen, made anew each time it opens and gone once it is closed; only the screen's
/// <see cref="PopupsManager"/> opens and closes it. Derived popups extend the steps and call the base.
/// </summary>
public abstract class UIPopup : CanvasComponent
{
    private readonly string _id = Guid.NewGuid().ToString();
    private ViewAnimation _animation = null!;
    private GameManager _gameManager = null!;

    [Authored] private ClipPlayer? animationHandler;
    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored] private bool pauseGame = true;

    /// <summary>These four are forgotten once they were raised. The first runs before the popup can be seen.</summary>
    public event Action? OnOpen;

    public event Action? OnOpened;
    public event Action? OnClose;
    public event Action? OnClosed;

    public event Action<Sounds.InputFeedback>? AudioResponse;

    /// <summary>Panels in the world hide while the popup is open.</summary>
    [Authored] public bool CullWorldUI { get; set; } = true;

    public UIPopupState State { get; private set; } = UIPopupState.Closed;

    /// <summary>On its way in or out.</summary>
    public bool Toggling => _animation.Toggling;

    public UIScreen Screen { get; private set; } = null!;

    public string Tag { get; private set; } = "";

    public AssetKey AssetKey { get; internal set; } = null!;

    /// <summary>Whoever draws one above gets before this popup.</summary>
    public int SortingOrder => Canvas!.SortingOrder;

    private string PauseRequestKey => $"{Object.Name}_{_id}";

    public void Construct(ProcessManager processManager, GameManager gameManager, UIScreen screen, string tag = "")
    {
        _animation = new ViewAnimation(processManager, animationHandler, "UIPopup/PlayAnimation");
        _gameManager = gameManager;
        Screen = screen;
        Tag = tag;
    }

    /// <summary>Closes itself as its close button does.</summary>
    [Callable]
    public void OnClickClose() => Screen.Popups.Close(this, animate: true);

    /// <summary>Asks for a sound.</summary>
    public void Audio(Sounds.InputFeedback key) => AudioResponse.TryInvoke(key);

    internal void Open(bool animate)
    {
        if (State is UIPopupState.Opened) return;
        State = UIPopupState.Opened;
        if (pauseGame) _gameManager.Pause(PauseRequestKey);
        Open();
        _animation.Play(ViewAnimation.OPEN_ANIMATION_TAG, animate, Opened);
    }

    internal void Close(bool animate)
    {
        if (State is UIPopupState.Closed) return;
        State = UIPopupState.Closed;
        Close();
        _animation.Play(ViewAnimation.CLOSE_ANIMATION_TAG, animate, Closed);
    }

    /// <summary>The popup starts to come.</summary>
    protected virtual void Open()
    {
        Raise(ref OnOpen);
        Object.SetActive(true);
    }

    /// <summary>The popup is all there.</summary>
    protected virtual void Opened()
    {
        canvasGroup.Alpha = 1;
        canvasGroup.Interactable = true;
        Raise(ref OnOpened);
    }

    /// <summary>The popup starts to go; the game runs on from here.</summary>
    protected virtual void Close()
    {
        canvasGroup.Interactable = false;
        if (pauseGame) _gameManager.Resume(PauseRequestKey);
        Raise(ref OnClose);
    }

    /// <summary>The popup is gone, and about to be destroyed.</summary>
    protected virtual void Closed()
    {
        Object.SetActive(false);
        canvasGroup.Alpha = 0;
        Raise(ref OnClosed);
        AudioResponse = null;
    }

    /// <summary>A popup that is switched off halfway ends its way at once.</summary>
    protected override void Disabling()
    {
        if (State is UIPopupState.Opened && _animation.Interrupt(ViewAnimation.OPEN_ANIMATION_TAG)) Opened();
        else if (State is UIPopupState.Closed && _animation.Interrupt(ViewAnimation.CLOSE_ANIMATION_TAG)) Closed();
    }

    private static void Raise(ref Action? once)
    {
        var handlers = once;
        once = null;
        handlers.TryInvoke();
    }
}
