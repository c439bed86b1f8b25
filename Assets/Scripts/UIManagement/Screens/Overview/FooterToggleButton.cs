/*
 * Draws one button from two separate flags, Toggled and Locked, and repaints it whenever either is
 * set. Toggled picks one of the two authored settings, and Locked picks the icon and background
 * within it. A press changes neither flag: it shows the locked notice or raises OnClick, and the
 * owner sets Toggled, as OverviewScreen does from the player's place.
 */
using Engine;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.InfoPopups;

namespace Tarnwick.UIManagement.Screens;

/// <summary>
/// The look of one face. If neither icon is set, the button gets no sprite.
/// </summary>
[Authored]
public sealed class FooterToggleButtonSettings
{
    public string Title { get; set; } = "";
    public Sprite? Icon { get; set; }

    /// <summary>Without it, the usual icon is only dimmed.</summary>
    public Sprite? LockedIcon { get; set; }

    public ButtonType Background { get; set; }
    public ButtonKey Key { get; set; }
    public ButtonType LockedBackground { get; set; } = ButtonType.Disabled;
}

/// <summary>The footer's button with two faces, which changes between the drone's view and the map.</summary>
public sealed class FooterToggleButton : CanvasComponent
{
    [Authored(Required = true)] private Image icon = null!;
    [Authored(Required = true)] private DynamicButton button = null!;
    [Authored(Required = true)] private InfoPopup infoPopup = null!;
    [Authored(Required = true)] private Label titleLabel = null!;
    /// <summary>It counts what waits on the map, so it hides while the button leads back to town.</summary>
    [Authored(Required = true)] private SceneObject badge = null!;
    [Authored] private string lockedUntil = "";
    [Authored] private FooterToggleButtonSettings toggleOnSettings = new();
    [Authored] private FooterToggleButtonSettings toggleOffSettings = new();

    [Authored] public AuthoredEvent OnClick { get; private set; } = new();

    public bool Toggled
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    public bool Locked
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>
    /// Only adds the handler. The look comes from Refresh, which runs when Toggled or Locked is
    /// set.
    /// </summary>
    protected override void Starting() => button.OnClick.Add(OnPressed);

    private void OnPressed()
    {
        if (Locked) infoPopup.Show(LockedNotice.Until(lockedUntil));
        else OnClick.Invoke();
    }

    private void Refresh()
    {
        // With Toggled false, Locked true and no LockedIcon, this takes the off settings with
        // their usual icon and LockedBackground, and FooterLook then dims the icon and the title.
        var look = Toggled ? toggleOnSettings : toggleOffSettings;
        icon.Sprite = Locked ? look.LockedIcon ?? look.Icon : look.Icon;
        badge.SetActive(!Toggled);
        button.Key = look.Key;
        button.SetType(Locked ? look.LockedBackground : look.Background);
        FooterLook.Show(titleLabel, look.Title, icon, Locked);
    }
}
