/*
 * Paints a footer button as locked or open, and answers a press with either a notice or the
 * authored event. OverrideLockedState stores the state and repaints, and OnPressed reads the
 * stored state at each press, so a change needs no new handler.
 */
using Engine;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.InfoPopups;

namespace Tarnwick.UIManagement.Screens;

/// <summary>Leads from the overview to another feature.</summary>
public sealed class FooterButton : CanvasComponent
{
    [Authored(Required = true)] private Image icon = null!;
    [Authored(Required = true)] private Sprite iconSprite = null!;

    /// <summary>Without it, the usual icon is only dimmed.</summary>
    [Authored] private Sprite? lockedSprite;

    [Authored] private bool locked;
    [Authored(Required = true)] private DynamicButton button = null!;
    [Authored] private ButtonType type = ButtonType.Neutral;
    [Authored(Required = true)] private InfoPopup infoPopup = null!;
    [Authored] private string title = "";
    [Authored] private string lockedUntil = "";
    [Authored(Required = true)] private Label titleLabel = null!;
    [Authored] private AuthoredEvent onClick = new();

    public bool Locked => locked;

    public void OverrideLockedState(bool isLocked)
    {
        locked = isLocked;
        icon.Sprite = locked ? lockedSprite ?? iconSprite : iconSprite;
        button.SetType(locked ? ButtonType.Disabled : type);
        FooterLook.Show(titleLabel, title, icon, locked);
    }

    protected override void Starting()
    {
        // An earlier call from outside has left its answer in the same field, so this repaints
        // that state and doesn't reset it.
        OverrideLockedState(locked);
        // Added to a locked button too, since its press must show what unlocks it.
        button.OnClick.Add(OnPressed);
    }

    private void OnPressed()
    {
        if (locked) infoPopup.Show(LockedNotice.Until(lockedUntil));
        else onClick.Invoke();
    }
}
