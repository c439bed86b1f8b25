/*
 * Shows the level from its context, and on the continue button runs the context's optional
 * callback before it closes the popup.
 */
using System;
using Engine;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.UnlockedFree;

public sealed record UnlockedFreePopupContext(int UnlockedLevel, Action? ClickContinue) : IPopupContext;

/// <summary>Announces a new level of the campaign store.</summary>
public sealed class UnlockedFreePopup : UIPopup
{
    private UnlockedFreePopupContext _context = null!;

    [Authored(Required = true)] private Label levelLabel = null!;

    public void Construct(UnlockedFreePopupContext context) => _context = context;

    [Callable]
    public void OnClickContinue()
    {
        // A press during an animation is dropped, so a second press while the popup closes can't
        // run the callback again.
        if (Toggling) return;
        _context.ClickContinue.TryInvoke();
        OnClickClose();
    }

    protected override void Open()
    {
        base.Open();
        levelLabel.Text = $"Level {_context.UnlockedLevel} Unlocked!";
    }
}
