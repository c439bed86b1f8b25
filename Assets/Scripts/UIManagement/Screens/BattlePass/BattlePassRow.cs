using System;
using System.Linq;
using Corvane.Utility;
using Engine;
using Tarnwick.Server.RewardPass.Entities;

namespace Tarnwick.UIManagement.Screens.BattlePass;

/// <summary>One level of a pass: what it asks for, and a cell for each tier.</summary>
public sealed class BattlePassRow : CanvasComponent
{
    [Authored(Required = true)] private Label numberLabel = null!;
    [Authored(Required = true)] private Label captionLabel = null!;
    [Authored(Required = true)] private SceneObject reached = null!;
    [Authored(Required = true)] private BattlePassCell[] cells = [];

    /// <summary>The lessons' pointer, which shows only at the first free reward that can be claimed.</summary>
    [Authored(Required = true)] private SceneObject tutorialStepUI = null!;

    public void Show(IRewardPassEntity pass, int level, int number, string caption, Action<BattlePassCell> onClaim)
    {
        (numberLabel.Text, captionLabel.Text) = (number.ToSuffixed(), caption);
        reached.SetActive(level < pass.Progress);
        var free = pass.Tiers[0];
        tutorialStepUI.SetActive(free.Claimable(level) && !Enumerable.Range(0, level).Any(free.Claimable));
        foreach (var (tier, cell) in cells.Index()) cell.Show(pass.Tiers[tier], level, BattlePassBreadcrumbs.Path(pass, tier, level), onClaim);
    }
}
