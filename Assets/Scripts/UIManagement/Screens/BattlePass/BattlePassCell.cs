/*
 * Turns one reward of a pass tier into a lock, a checkmark or a glow, and routes a press by that
 * state. Show stores the state and the claim callback, then ends any waiting look. A press reads
 * the stored state, so Show has to run again whenever the pass changes.
 */
using System;
using System.Linq;
using Engine;
using Tarnwick.Server.RewardPass;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;

namespace Tarnwick.UIManagement.Screens.BattlePass;

/// <summary>One reward of a pass. A press claims while it glows, and tells about the item otherwise.</summary>
public sealed class BattlePassCell : CanvasComponent
{
    private const float CLAIMED_OPACITY = 0.6f;
    private const float WaitingOpacity = 0.5f;

    private Action<BattlePassCell>? _onClaim;
    private bool _claimable;
    private float _opacity = 1;

    [Authored(Required = true)] private ItemElement item = null!;
    [Authored(Required = true)] private SceneObject[] glow = [];

    public void Show(RewardPassTier tier, int level, string badgePath, Action<BattlePassCell> onClaim)
    {
        var (claimable, claimed) = (tier.Claimable(level), tier.Rewards[level].State == RewardPassState.Claimed);
        (_onClaim, _claimable, _opacity) = (onClaim, claimable, claimed ? CLAIMED_OPACITY : 1);
        item.ItemContainer = tier.Rewards[level].Reward.Items.FirstOrDefault();
        item.Get<LockModule>().SetActive(!claimable && !claimed);
        item.Get<CheckmarkModule>().SetActive(claimed);
        item.Get<BreadcrumbModule>().Activator.NodeName = badgePath;
        // Show can run many times on the same cell. Removing the handler first keeps it attached
        // once, so one press makes one claim; removing an absent handler does nothing.
        item.Get<ClickModule>().OnClick -= Press;
        item.Get<ClickModule>().OnClick += Press;
        foreach (var effect in glow) effect.SetActive(claimable);
        ShowWaiting(false);
    }

    public void ShowWaiting(bool waiting)
    {
        item.Get<LoadingModule>().SetActive(waiting);
        // Waiting dims to 0.5; ending it returns to what the last Show chose, 0.6 for a claimed
        // reward and 1 otherwise.
        item.Get<OpacityModule>().SetOpacity(waiting ? WaitingOpacity : _opacity);
    }

    /// <summary>Every cell has it, because the arrow keys pass over cells that only explain themselves.</summary>
    private void Press(ItemElement pressed)
    {
        if (_claimable) _onClaim?.Invoke(this);
        else pressed.Get<ClickModule>().ShowDetails();
    }
}
