/*
 * Lays out and fills a vertical ladder of pass levels inside a scroll view. Show must run first:
 * it stores the pass and the claim callback, spawns the rows that are lacking and sets the scroll
 * position. Refresh then fills the rows and sizes the bar and the overlay from that stored pass,
 * and can be called again without moving the scroll. All vertical measures are multiples of the
 * height of the row template.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Businesses;
using Tarnwick.Server.RewardPass.Entities;

namespace Tarnwick.UIManagement.Screens.BattlePass;

/// <summary>The scrolling ladder of a pass: a row for each level, a bar down to the last one reached, and an overlay over the rest.</summary>
public sealed class BattlePassUIRewardManager : CanvasComponent
{
    /// <summary>
    /// The index of a row is its level, counted from 0. The list grows to the longest pass shown so
    /// far and never shrinks.
    /// </summary>
    private readonly List<BattlePassRow> _rows = [];
    private UIFactory _factory = null!;
    private BusinessRepository _businesses = null!;
    private IRewardPassEntity _pass = null!;
    private Action<BattlePassCell> _onClaim = null!;

    [Authored(Required = true)] private BattlePassRow rowTemplate = null!;
    [Authored(Required = true)] private RectTransform rowParent = null!;
    [Authored(Required = true)] private ScrollView scrollRect = null!;
    [Authored(Required = true)] private RectTransform fill = null!;
    [Authored(Required = true)] private BattlePassLockedOverlay lockedOverlay = null!;

    private float RowHeight => rowTemplate.RectTransform.SizeDelta.Y;

    public void Construct(UIFactory factory, BusinessRepository businesses) => (_factory, _businesses) = (factory, businesses);

    /// <summary>Scrolls to the first level that still has something to claim or to reach.</summary>
    public void Show(IRewardPassEntity pass, Action<BattlePassCell> onClaim)
    {
        (_pass, _onClaim) = (pass, onClaim);
        while (_rows.Count < pass.MaxProgress) _rows.Add(_factory.Spawn(rowTemplate, rowParent));
        // Covers all rows, not just those of this pass, so that rows left from a longer pass are
        // switched off. With 30 rows and a MaxProgress of 20, rows 20 to 29 are hidden.
        foreach (var (level, row) in _rows.Index())
        {
            row.RectTransform.AnchoredPosition = new Vector2(0, -level * RowHeight);
            row.Object.SetActive(level < pass.MaxProgress);
        }
        var content = scrollRect.Content!;
        content.SizeDelta = content.SizeDelta with { Y = pass.MaxProgress * RowHeight };
        // Counts the reached levels before the first one with a claimable tier. With a Progress of
        // 5 and level 2 claimable this gives 2; with nothing claimable it gives 5, the next level
        // to reach.
        var settled = Enumerable.Range(0, pass.Progress).TakeWhile(level => !pass.Tiers.Any(tier => tier.Claimable(level))).Count();
        // Stays at 0 when the content is shorter than the viewport, because Math.Clamp throws if
        // its maximum is below its minimum.
        var lowest = MathF.Max(content.SizeDelta.Y - scrollRect.Viewport!.Size.Y, 0);
        scrollRect.Velocity = Vector2.Zero;
        // One row is taken off so that the level before the target stays in view above it. For
        // settled = 0 the result is negative and is clamped to the top.
        content.AnchoredPosition = new Vector2(0, Math.Clamp((settled - 1) * RowHeight, 0, lowest));
    }

    public void Refresh()
    {
        for (var level = 0; level < _pass.MaxProgress; level++)
        {
            // A level whose list of requirements is empty falls through to the last case of
            // Describe, and shows its number counted from 1 without a caption.
            var (number, caption) = Describe(level);
            _rows[level].Show(_pass, level, number, caption, _onClaim);
        }
        // A completed pass ends the bar in the middle of the last reached row: a Progress of 20
        // with rows of 100 gives 1950, not 2000.
        fill.SizeDelta = fill.SizeDelta with { Y = (_pass.Completed ? _pass.Progress - 0.5f : _pass.Progress) * RowHeight };
        lockedOverlay.Cover(_pass.Progress * RowHeight, (_pass.MaxProgress - _pass.Progress) * RowHeight);
    }

    /// <summary>Tells what the level asks for first.</summary>
    private (int Number, string Caption) Describe(int level) => _pass switch
    {
        RewardPassEntityUser pass when pass.Requirements[level] is [var need, ..] => (need.Power, "Power"),
        RewardPassEntityBusiness pass when pass.Requirements[level] is [var need, ..] => (need.Level, _businesses.Get(need.Id)?.Title ?? ""),
        RewardPassEntityVehicle pass when pass.Requirements[level] is [var need, ..] => need.Shard > 0 ? (need.Shard, "Van stars") : (need.Level, "Van level"),
        RewardPassEntityCampaign pass when pass.Requirements[level] is [var need, ..] =>
            (level + 1, need.DistrictCount == 1 ? "1 district" : $"{need.DistrictCount} districts"),
        _ => (level + 1, ""),
    };
}
