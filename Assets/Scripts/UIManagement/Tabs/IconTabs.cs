using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Tabs;

/// <summary>One of the two looks of a tab with an icon.</summary>
[Authored]
public record struct FooterTabSelectionSettings(
    int FontSize, float IconVerticalPosition, float LabelVerticalPosition, Vector2 IconSize, Color LabelColor, Color ShadowColor,
    Color SelectedBackgroundColor);

/// <summary>A tab whose icon grows and rises when it is selected. A padlock replaces the icon while it is locked.</summary>
public abstract class IconTab : AnimatedTab
{
    private static readonly Color Clear = new(0, 0, 0, 0);

    [Authored(Required = true)] private SceneObject lockIcon = null!;
    [Authored(Required = true)] private Image icon = null!;
    [Authored(Required = true)] private Image selectedBg = null!;
    [Authored(Required = true)] private Image shadow = null!;
    [Authored(Required = true)] private Label tabLabel = null!;
    [Authored] private FooterTabSelectionSettings selectedSettings = new(45, 70, 40, new Vector2(220), Color.White, Color.White, Color.White);
    [Authored] private FooterTabSelectionSettings deselectedSettings = new(38, 23, 36, new Vector2(125), Color.White with { A = 0.3f }, Clear, Clear);

    protected override void Pose(float selected)
    {
        var (off, on) = (deselectedSettings, selectedSettings);
        selectedBg.Color = Color.Lerp(off.SelectedBackgroundColor, on.SelectedBackgroundColor, selected);
        shadow.Color = Color.Lerp(off.ShadowColor, on.ShadowColor, selected);
        tabLabel.Color = Color.Lerp(off.LabelColor, on.LabelColor, selected);
        tabLabel.FontSize = float.Lerp(off.FontSize, on.FontSize, selected);
        var (label, picture) = (tabLabel.RectTransform, icon.RectTransform);
        label.AnchoredPosition = label.AnchoredPosition with { Y = float.Lerp(off.LabelVerticalPosition, on.LabelVerticalPosition, selected) };
        picture.AnchoredPosition = picture.AnchoredPosition with { Y = float.Lerp(off.IconVerticalPosition, on.IconVerticalPosition, selected) };
        picture.SizeDelta = Vector2.Lerp(off.IconSize, on.IconSize, selected);
    }

    protected override void ShowLock()
    {
        lockIcon.SetActive(Locked);
        icon.Color = Locked ? Clear : Color.White;
    }
}

/// <summary>A tab in the bar at the bottom of a screen.</summary>
public sealed class FooterTab : IconTab;

/// <summary>A category of the shop. The shop screen shows the page when the tab is selected.</summary>
public sealed class ShopTab : IconTab
{
    [Authored] public string TabName { get; set; } = "Tab";
}
