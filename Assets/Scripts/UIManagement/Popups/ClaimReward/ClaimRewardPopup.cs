using System;
using System.Linq;
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.UIManagement.Components;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.ClaimReward;

/// <summary>Presents granted rewards. Its button sends them flying and closes the popup.</summary>
public class ClaimRewardPopup : UIPopup
{
    private ClaimRewardPopupContext _context = null!;

    [Authored(Required = true)] private ClaimRewardPopupUIRewardManager rewardManager = null!;
    [Authored(Required = true)] private LoadableImage banner = null!;
    [Authored(Required = true)] private Label subtitle = null!;

    /// <summary>False from the first press on, so that the rewards are claimed once.</summary>
    protected bool ButtonEnabled { get; set; } = true;

    /// <summary>Shows the rewards of a call on whichever screen the player has reached by now. Without rewards nothing opens.</summary>
    public static void Present(ScreenManager screens, ItemContainer[] items, Sprite banner)
    {
        if (items.Length == 0) return;

        // A whole pass has thirty lines. Equal goods share a cell, so that the gear stays in view.
        ItemContainer[] stacks = [.. items.GroupBy(line => line.Item is null or EquipmentItemEntity ? line : (object)line.Item.Id.RecordId)
            .Select(same => new ItemContainer(same.First(), 1) { Amount = same.Sum(line => line.Amount) })];
        screens.OpenPopup<ClaimRewardPopup>(new OpenRequest { Context = new ClaimRewardPopupContext(stacks) { Banner = banner }, SkipQueue = true });
    }

    public void Construct(ClaimRewardPopupContext context) => _context = context;

    public void SetSubtitle(string? text)
    {
        subtitle.Enabled = !string.IsNullOrWhiteSpace(text);
        subtitle.Text = text ?? "";
    }

    public override void OnClickClose()
    {
        if (!ButtonEnabled) return;
        Audio(Sounds.InputFeedback.GrantReward);
        ClaimAndClose(_context.OnClaim);
    }

    protected void ClaimAndClose(Action? onClaim)
    {
        ButtonEnabled = false;
        rewardManager.Claim(() =>
        {
            onClaim.TryInvoke();
            Screen.Popups.Close(this, animate: true);
        });
    }

    protected override void Open()
    {
        base.Open();
        rewardManager.RespawnResources(_context.RewardItems);
        if (_context.BannerReference.IsSet) banner.SetSprite(_context.BannerReference);
        if (_context.Banner is not null) banner.Sprite = _context.Banner;
        SetSubtitle(_context.Subtitle);
    }
}
