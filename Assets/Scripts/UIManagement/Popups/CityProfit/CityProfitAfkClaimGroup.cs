/*
 * Offers the profit gathered up to the satellite's current time. The reward is worked out anew at
 * each read, so the amount grows with each Rebuild of the base class, and a click checks it again
 * before it claims.
 */
using System;
using Corvane.Tickwell;
using Corvane.Utility;
using Engine;
using Tarnwick.Core;
using Tarnwick.UIManagement.Buttons;

namespace Tarnwick.UIManagement.Popups.CityProfit;

/// <summary>The profit that has gathered since the last claim.</summary>
public sealed class CityProfitAfkClaimGroup : CityProfitClaimGroup
{
    private ISatellite _satellite = null!;

    [Authored(Required = true)] private SceneObject maxLabel = null!;

    protected override Reward Reward => Group.GetReward(_satellite.Time);

    /// <summary>
    /// An empty reward or a first item with an amount of 0 can't be claimed. Items after the first
    /// aren't looked at.
    /// </summary>
    private bool Claimable => Reward.Items is [{ Amount: > 0 }, ..];

    public void Construct(ISatellite satellite) => _satellite = satellite;

    [Callable]
    public void OnClickClaimAFK()
    {
        if (Claimable) Claim(Service.ClaimAsync);
        else ClaimButton.Refuse(PleaseWait);
    }

    protected override void Rebuild()
    {
        base.Rebuild();
        var remaining = Supervisor.GetRemainingDuration(Group.Timer);
        // No time left on the group's timer means that the storage has stopped filling.
        var full = remaining == TimeSpan.Zero;
        TimeLabel.Text = full ? "storage full" : $"full in {remaining.ToTimer(offset: 0)}";
        Button.SetType(Claimable ? ButtonType.Positive : ButtonType.Disabled);
        maxLabel.SetActive(full);
    }
}
