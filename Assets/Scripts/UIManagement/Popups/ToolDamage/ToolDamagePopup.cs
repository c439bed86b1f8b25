/*
 * Fills two labels from the remote config's tool booster once per opening, and runs the character
 * preview from the start of the open animation to the end of the close animation.
 */
using Engine;
using Tarnwick.UIManagement.Components;

namespace Tarnwick.UIManagement.Popups.ToolDamage;

/// <summary>Tells how long the tool booster lasts and how much harder the tool hits meanwhile.</summary>
public sealed class ToolDamagePopup : UIPopup
{
    private const string TIMER_SPRITE_ASSET = "<sprite=\"Item\" name=Item_31>";

    [Authored(Required = true)] private Label durationLabel = null!;
    [Authored(Required = true)] private Label powerLabel = null!;
    [Authored(Required = true)] private CharacterPreviewPanel characterPreviewPanel = null!;

    protected override void Open()
    {
        base.Open();
        var booster = PlexoraConfig.remoteConfig.toolBooster;
        durationLabel.Text = TIMER_SPRITE_ASSET + TimeParser.ParseTime(booster.duration);
        powerLabel.Text = $"X{booster.damageMultiplier}<br>power";
        // It follows base.Open, which makes the popup's object active, so the panel starts inside
        // an active object.
        characterPreviewPanel.OnOpen();
    }

    protected override void Closed()
    {
        base.Closed();
        characterPreviewPanel.OnClosed();
    }
}
