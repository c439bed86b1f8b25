using System;
using Engine;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Components.ProgressBar;
using Tarnwick.UIManagement.Popups.SelectedItem;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Screens.Boost;

/// <summary>Shows the level, experience and stats of the boosted piece, and counts them up or down to each new preview.</summary>
public sealed class BoostScreenLevelProgress : Component
{
    private const int PerLevel = EquipmentItemEntity.EXPERIENCE_PER_LEVEL;

    private EquipmentItemEntity _item = null!;
    private int _levelGain;
    private float _shownExperience;
    private Tween? _counting;

    [Authored(Required = true)] private Label levelLabel = null!;
    [Authored(Required = true)] private Label experienceGainLabel = null!;
    [Authored(Required = true)] private GearStatRows stats = null!;

    /// <summary>Shows the real experience. It is drawn over the secondary bar, which shows the preview.</summary>
    [Authored(Required = true)] private ProgressBar progressBar = null!;

    [Authored(Required = true)] private ProgressBar secondaryProgressBar = null!;
    [Authored] private float fullProgressBarAnimationDuration = 0.5f;

    /// <summary>Over many levels the bars fill faster, but none faster than this.</summary>
    [Authored] private float minTimeToFillProgressBar = 0.25f;

    /// <summary>Shows the piece as it is, at once.</summary>
    public void Build(EquipmentItemEntity item)
    {
        (_item, _shownExperience) = (item, item.Experience);
        ShowLevelProgressPreview(new BoostedItemPreview(item, []));
    }

    /// <summary>Counts on from what is shown now, so quick changes of the selection never make the bar jump.</summary>
    public void ShowLevelProgressPreview(BoostedItemPreview preview)
    {
        _levelGain = preview.Level - _item.Level;
        stats.ShowPreview(_item, preview.Level);
        experienceGainLabel.Text = preview.ExperienceGain > 0 ? $"+{preview.ExperienceGain}".Color(GearTexts.Green) : "";

        _counting?.Kill();
        Show(_shownExperience);
        var bars = MathF.Abs(preview.TotalExperience - _shownExperience) / PerLevel;
        var secondsPerBar = MathF.Max(minTimeToFillProgressBar, fullProgressBarAnimationDuration / MathF.Max(bars, 1));
        if (bars > 0) _counting = Tweens.Run(_shownExperience, preview.TotalExperience, bars * secondsPerBar, Show).Ease(Ease.Linear).Unscaled().For(this);
    }

    protected override void Disabling() => _counting?.Kill();

    private void Show(float experience)
    {
        _shownExperience = experience;
        var (levelsDone, withinLevel) = Math.DivRem((int)experience, PerLevel);
        var level = levelsDone + 1;
        var maxed = level == _item.MaxLevel;

        progressBar.SetProgressInstant(level == _item.Level ? (float)_item.CurrentExperience / _item.RequiredExperience : 0);
        secondaryProgressBar.SetProgressInstant(maxed ? 1 : experience / PerLevel - levelsDone);
        progressBar.Title!.Text =
            (int)experience == _item.Experience ? GearTexts.Experience(_item)
            : maxed ? GearTexts.ExperienceMaxed.Color(GearTexts.Green)
            : $"XP {$"{withinLevel}".Color(GearTexts.Green)}/{_item.RequiredExperience}";

        var levelText = level == _item.Level ? GearTexts.Level(level, _item.MaxLevel) : $"{$"LVL {level}".Color(GearTexts.Green)}<alpha=#AA> /{_item.MaxLevel}";
        levelLabel.Text = _levelGain == 0 ? levelText : levelText + $"<size=60%><voffset=0.15em> +{_levelGain}</voffset>".Color(GearTexts.Green);
    }
}
