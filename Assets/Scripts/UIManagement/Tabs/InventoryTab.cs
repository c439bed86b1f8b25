/*
 * Drives the look of a worded tab along two separate paths: Pose blends size, position and
 * background from one value, and ShowLock rewrites the label's text and colour. Neither touches
 * what the other sets, so a lock change can't disturb a running animation.
 */
using System.Numerics;
using Engine;

namespace Tarnwick.UIManagement.Tabs;

/// <summary>A tab with a word that grows wider when it is selected.</summary>
public sealed class InventoryTab : AnimatedTab
{
    private const string LOCK_ICON = "<size=140%><sprite=\"Icon\" tint name=\"Icon_19\"><size=100%>";

    [Authored] private string tabName = "Tab";
    [Authored(Required = true)] private LayoutElement tabLayoutElement = null!;
    [Authored(Required = true)] private Label tabLabel = null!;
    [Authored(Required = true)] private Image selectedBg = null!;
    [Authored] private Image? shadow;
    [Authored] private float deselectedWidth = 285;
    [Authored] private float selectedWidth = 325;

    protected override void Pose(float selected)
    {
        // At 0.5 the default widths give 305, the font size is 44 and the label sits at height 9.
        tabLayoutElement.PreferredWidth = float.Lerp(deselectedWidth, selectedWidth, selected);
        tabLabel.FontSize = float.Lerp(38, 50, selected);
        tabLabel.RectTransform.AnchoredPosition = new Vector2(0, float.Lerp(4, 14, selected));
        selectedBg.Color = Color.White with { A = selected };
        shadow?.Color = selectedBg.Color;
    }

    protected override void ShowLock()
    {
        // Built from tabName each time, so repeated calls never stack padlocks.
        tabLabel.Text = Locked ? LOCK_ICON + tabName : tabName;
        tabLabel.Color = Color.White with { A = Locked ? 0.3f : 1 };
    }
}
