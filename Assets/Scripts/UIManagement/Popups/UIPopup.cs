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

    // These two default to the components on the view's own object, which the kit's shells provide.
    [Authored] private ClipPlayer? animationHandler;
    [Authored] private CanvasGroup canvasGroup = null!;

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
    public bool Toggling => Animation.Toggling;

    public UIScreen Screen { get; private set; } = null!;

    public string Tag { get; private set; } = "";

    public AssetKey AssetKey { get; internal set; } = null!;

    /// <summary>Whoever draws one above gets before this popup.</summary>
    public int SortingOrder => Canvas!.SortingOrder;

    protected ViewAnimation Animation { get; private set; } = null!;

    protected ProcessManager ProcessManager { get; private set; } = null!;

    protected GameManager GameManager { get; private set; } = null!;

    private string PauseRequestKey => $"{Object.Name}_{_id}";

    public void Construct(ProcessManager processManager, GameManager gameManager, UIScreen screen, string tag = "")
    {
        canvasGroup ??= Object.Get<CanvasGroup>() ?? throw new ContentException($"{Object.Name} needs a CanvasGroup");
        Animation = new ViewAnimation(processManager, animationHandler ?? Object.Get<ClipPlayer>(), "UIPopup/PlayAnimation");
        ProcessManager = processManager;
        GameManager = gameManager;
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
        SettlePause();
        Open();
        Animation.Play(ViewAnimation.OPEN_ANIMATION_TAG, animate, Opened);
    }

    internal void Close(bool animate)
    {
        if (State is UIPopupState.Closed) return;
        State = UIPopupState.Closed;
        Close();
        Animation.Play(ViewAnimation.CLOSE_ANIMATION_TAG, animate, Closed);
    }

    /// <summary>The game stands still only for a popup that can be seen, so not while its screen is closed.</summary>
    internal void SettlePause()
    {
        if (!pauseGame) return;
        if (State is UIPopupState.Opened && Screen.ScreenOpened) GameManager.Pause(PauseRequestKey);
        else GameManager.Resume(PauseRequestKey);
    }

    /// <summary>The popup starts to come.</summary>
    protected virtual void Open()
    {
        ActionExt.TryInvokeOnce(ref OnOpen);
        Object.SetActive(true);
    }

    /// <summary>The popup is all there.</summary>
    protected virtual void Opened()
    {
        canvasGroup.Alpha = 1;
        canvasGroup.Interactable = true;
        ActionExt.TryInvokeOnce(ref OnOpened);
    }

    /// <summary>The popup starts to go; the game runs on from here.</summary>
    protected virtual void Close()
    {
        canvasGroup.Interactable = false;
        SettlePause();
        ActionExt.TryInvokeOnce(ref OnClose);
    }

    /// <summary>The popup is gone, and about to be destroyed.</summary>
    protected virtual void Closed()
    {
        Object.SetActive(false);
        canvasGroup.Alpha = 0;
        ActionExt.TryInvokeOnce(ref OnClosed);
        AudioResponse = null;
    }

    /// <summary>A popup that is switched off halfway ends its way at once.</summary>
    protected override void Disabling()
    {
        if (State is UIPopupState.Opened && Animation.Interrupt(ViewAnimation.OPEN_ANIMATION_TAG)) Opened();
        else if (State is UIPopupState.Closed && Animation.Interrupt(ViewAnimation.CLOSE_ANIMATION_TAG)) Closed();
    }
}
