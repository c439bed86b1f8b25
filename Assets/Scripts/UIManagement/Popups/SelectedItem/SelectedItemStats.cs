/*
 * Fills the banner, the stat rows and the level texts of one piece. Both public methods go through
 * Show, which sets the texts and returns the experience share, and differ only in whether the bar
 * glides or jumps to it.
 */
using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Components.ProgressBar;

namespace Tarnwick.UIManagement.Popups.SelectedItem;

/// <summary>The upper part of an item popup: banner, stats, level and experience.</summary>
public sealed class SelectedItemStats : Component
{
    [Authored(Required = true)] private GearBanner banner = null!;
    [Authored(Required = true)] private GearStatRows stats = null!;
    [Authored(Required = true)] private Label description = null!;
    [Authored(Required = true)] private Label level = null!;
    [Authored(Required = true)] private ProgressBar progressBar = null!;

    /// <summary>The experience bar glides to its new value.</summary>
    public void Build(EquipmentItemEntity item) => progressBar.SetProgress(Show(item));

    public void BuildInstant(EquipmentItemEntity item) => progressBar.SetProgressInstant(Show(item));

    private float Show(EquipmentItemEntity item)
    {
        banner.Build(item);
        stats.ShowGrowth(item);
        description.Text = item.Description;
        level.Text = GearTexts.Level(item.Level, item.MaxLevel);
        // The bar used here must have a title, though its type allows null.
        progressBar.Title!.Text = GearTexts.Experience(item);
        // The cast keeps the fraction: 30 of 120 gives 0.25.
        return (float)item.CurrentExperience / item.RequiredExperience;
    }
}
