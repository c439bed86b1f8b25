/*
 * Shows one message at a time, filled from a request, and fades it in and out while the pivot of
 * its content shifts. Open writes the texts and buttons, sizes the box and starts Move, whose
 * single sequence ends in Opened or Closed. State changes when a move starts, not when it ends, so
 * State and Toggling together tell where the popup stands. The callbacks are read from Context,
 * which keeps its value after closing until the next Open replaces it.
 */
using System;
using System.Numerics;
using Engine;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups;

/// <summary>
/// The one message box of the whole game. It lies over everything, also where there is no screen yet; a new message takes
/// the place of the one that shows.
/// </summary>
public sealed class ConfirmationPopup : CanvasComponent
{
    private const float BASE_HEIGHT = 290;
    private const float BUTTON_CONTENT_HEIGHT = 128;
    private Sequence? _transition;

    [Authored(Required = true)] private DynamicButton cancelButton = null!;
    [Authored(Required = true)] private DynamicButton confirmButton = null!;
    [Authored(Required = true)] private Button closeButton = null!;
    [Authored(Required = true)] private Label cancelButtonLabel = null!;
    [Authored(Required = true)] private Label confirmButtonLabel = null!;
    [Authored(Required = true)] private Label title = null!;
    [Authored(Required = true)] private Label description = null!;
    [Authored(Required = true)] private CanvasGroup canvasGroup = null!;
    [Authored(Required = true)] private RectTransform content = null!;
    [Authored] private float showDuration = 0.2f;
    /// <summary>
    /// The vertical pivot of the hidden box. Open moves it from here to 0.5, and Close moves it
    /// back.
    /// </summary>
    [Authored] private float startingYPivot = 0.6f;
    [Authored] private Ease showEase = Ease.OutBack;
    [Authored] private float hideDuration = 0.15f;
    [Authored] private Ease hideEase = Ease.OutCubic;

    public UIPopupState State { get; private set; } = UIPopupState.Closed;

    public bool Toggling => _transition.Running();

    public ConfirmationPopupOpenRequest Context { get; private set; }

    public void Open(ConfirmationPopupOpenRequest context)
    {
        // The message that gives way gets its OnClosed before Context is overwritten. State is
        // already Closed by then, so a callback that calls Close returns at once.
        if (State is UIPopupState.Opened)
        {
            State = UIPopupState.Closed;
            Context.OnClosed.TryInvoke();
        }
        State = UIPopupState.Opened;
        Context = context;
        title.Text = context.Title;
        description.Text = context.Description;
        cancelButtonLabel.Text = context.CancelButtonLabel;
        confirmButtonLabel.Text = context.ConfirmButtonLabel;
        cancelButton.SetType(context.ConfirmsLoss ? ButtonType.Positive : ButtonType.Destructive);
        confirmButton.SetType(context.ConfirmsLoss ? ButtonType.Destructive : ButtonType.Positive);
        Offer(cancelButton, context.ShowCancelButton);
        Offer(confirmButton, context.ShowConfirmButton);
        Offer(closeButton, context.ShowCloseButton);
        Object.SetActive(true);
        // The height depends on Context and on the description's text, so both must be set before
        // this.
        SetSize();
        Move(0, 1, startingYPivot, 0.5f, showDuration, showEase, Opened);
    }

    [Callable]
    public void OnClickClose()
    {
        if (Context.CloseInstantly) CloseInstant();
        else Close();
    }

    /// <summary>
    /// The action is read from Context before Answer closes the popup, so an OnClosed that opens
    /// another message cannot swap it.
    /// </summary>
    [Callable]
    public void OnClickCancel() => Answer(Context.CancelButtonAction);

    [Callable]
    public void OnClickConfirm() => Answer(Context.ConfirmButtonAction);

    public void Close()
    {
        if (State is UIPopupState.Closed) return;
        State = UIPopupState.Closed;
        canvasGroup.Interactable = false;
        Move(1, 0, 0.5f, startingYPivot, hideDuration, hideEase, Closed);
    }

    public void CloseInstant()
    {
        // A popup that is Closed but still fading goes on from here, so this can also cut short a
        // fade that Close began.
        if (State is UIPopupState.Closed && !Toggling) return;
        State = UIPopupState.Closed;
        canvasGroup.Interactable = false;
        _transition?.Kill();
        Closed();
    }

    protected override void Disabling()
    {
        // A move cut off by disabling would not reach its end, so the end that State announces is
        // applied here by hand.
        if (!Toggling) return;
        _transition!.Kill();
        if (State is UIPopupState.Closed) Closed();
        else Opened();
    }

    private static void Offer(Button button, bool offered)
    {
        if (offered) button.ShowInstant();
        else button.HideInstant();
    }

    /// <summary>The answer may bring the next message, so this one goes first.</summary>
    private void Answer(Action? action)
    {
        OnClickClose();
        action.TryInvoke();
    }

    private void Opened()
    {
        canvasGroup.Alpha = 1;
        canvasGroup.Interactable = true;
        Context.OnOpened.TryInvoke();
    }

    private void Closed()
    {
        canvasGroup.Alpha = 0;
        // The object goes off before OnClosed runs. A callback that opens the next message is
        // therefore not hidden again afterwards.
        Object.SetActive(false);
        Context.OnClosed.TryInvoke();
    }

    private void SetSize()
    {
        // The close button adds no height. A text 100 high gives 390 without answer buttons, and
        // 518 with one or both.
        var buttons = Context.ShowCancelButton || Context.ShowConfirmButton;
        var text = description.GetPreferredSize(description.RectTransform.Size.X).Y;
        content.SetSize(Axis.Vertical, text + BASE_HEIGHT + (buttons ? BUTTON_CONTENT_HEIGHT : 0));
    }

    private void Move(float fromAlpha, float toAlpha, float fromPivot, float toPivot, float seconds, Ease ease, Action ended)
    {
        // Only one sequence may drive the alpha and the pivot. Both then jump to the given start
        // values, wherever the last move had left them.
        _transition?.Kill();
        canvasGroup.Alpha = fromAlpha;
        content.Pivot = new Vector2(0.5f, fromPivot);
        _transition = new Sequence()
            .Join(canvasGroup.FadeTo(toAlpha, seconds))
            .Join(content.PivotTo(new Vector2(0.5f, toPivot), seconds).Ease(ease))
            .Unscaled().For(this).OnComplete(ended);
    }
}
