using System;
using Engine;
using Tarnwick.AssetManagement.Keys;
using Tarnwick.Audio.Definitions;
using Tarnwick.Core;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups;

/// <summary>
/// The base class for views that appear over a screen. A popup is created each time it opens and destroyed when it closes. Only the
/// screen's <see cref="PopupsManager"/> opens and closes it. Overrides of the open and close methods must call the base method.
/// </summary>
public abstract class UIPopup : CanvasComponent
{
    private readonly string _id = Guid.NewGuid().ToString();

    // These two default to the components on the view's own object, which the kit's shells provide.
    [Authored] private ClipPlayer? animationHandler;
    [Authored] private CanvasGroup canvasGroup = null!;

    [Authored] private bool pauseGame = true;

    /// <summary>
    /// So many seconds it takes no press after it has opened. For a popup that comes up by itself and loses something when it goes, because a
    /// press in its first moment was meant for what the player saw before.
    /// </summary>
    [Authored] private float readingTime;

    /// <summary>One-shot events: their handlers are removed after the first raise. OnOpen is raised before the popup is visible.</summary>
    public event Action? OnOpen;

    public event Action? OnOpened;
    public event Action? OnClose;
    public event Action? OnClosed;

    public event Action<Sounds.InputFeedback>? AudioResponse;

    /// <summary>If true, panels in the world are hidden while the popup is open.</summary>
    [Authored] public bool CullWorldUI { get; set; } = true;

    /// <summary>A banner has no buttons and leaves the window free. So it hides nothing, and nobody waits for its end.</summary>
    [Authored] public bool Banner { get; private set; }

    public UIPopupState State { get; private set; } = UIPopupState.Closed;

    /// <summary>True while the open or close animation runs.</summary>
    public bool Toggling => Animation.Toggling;

    public UIScreen Screen { get; private set; } = null!;

    public string Tag { get; private set; } = "";

    public AssetKey AssetKey { get; internal set; } = null!;

    /// <summary>Use a higher sorting order than this to draw in front of the popup.</summary>
    public int SortingOrder => Canvas!.SortingOrder;

    protected ViewAnimation Animation { get; private set; } = null!;

    protected ProcessManager ProcessManager { get; private set; } = null!;

    protected GameManager GameManager { get; private set; } = null!;

    /// <summary>Event handlers that are added through it are removed when the popup starts to close.</summary>
    protected Subscriptions WhileOpen => field ??= new Subscriptions(this);

    /// <summary>Override it to wait only where something can be lost.</summary>
    protected virtual float ReadingTime => readingTime;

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

    /// <summary>Closes the popup, as its close button does.</summary>
    [Callable]
    public virtual void OnClickClose() => Screen.Popups.Close(this, animate: true);

    /// <summary>Requests an interface sound.</summary>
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

    /// <summary>Only a visible popup pauses the game, so it doesn't while its screen is closed.</summary>
    internal void SettlePause()
    {
        if (!pauseGame) return;
        if (State is UIPopupState.Opened && Screen.ScreenOpened) GameManager.Pause(PauseRequestKey);
        else GameManager.Resume(PauseRequestKey);
    }

    /// <summary>Called when the open animation starts. The popup takes no clicks until the animation has finished.</summary>
    protected virtual void Open()
    {
        ActionExt.TryInvokeOnce(ref OnOpen);
        canvasGroup.Interactable = false;
        Object.SetActive(true);
    }

    /// <summary>Called when the open animation has finished.</summary>
    protected virtual void Opened()
    {
        canvasGroup.Alpha = 1;
        if (ReadingTime == 0) canvasGroup.Interactable = true;
        else new Sequence().For(this).Unscaled().Wait(ReadingTime).OnComplete(() => canvasGroup.Interactable = State is UIPopupState.Opened);
        ActionExt.TryInvokeOnce(ref OnOpened);
    }

    /// <summary>Called when the close animation starts. The game resumes here.</summary>
    protected virtual void Close()
    {
        WhileOpen.Clear();
        canvasGroup.Interactable = false;
        SettlePause();
        ActionExt.TryInvokeOnce(ref OnClose);
    }

    /// <summary>Called when the close animation has finished, just before the popup is destroyed.</summary>
    protected virtual void Closed()
    {
        Object.SetActive(false);
        canvasGroup.Alpha = 0;
        ActionExt.TryInvokeOnce(ref OnClosed);
        AudioResponse = null;
    }

    /// <summary>A popup that is disabled during an animation finishes it at once.</summary>
    protected override void Disabling()
    {
        if (State is UIPopupState.Opened && Animation.Interrupt(ViewAnimation.OPEN_ANIMATION_TAG)) Opened();
        else if (State is UIPopupState.Closed && Animation.Interrupt(ViewAnimation.CLOSE_ANIMATION_TAG)) Closed();
    }
}
