using System;
using Engine;
using Tarnwick.Server.RewardPass.Entities;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.Unlock;

/// <param name="OnBought">Makes the purchase. The popup spends nothing itself.</param>
public sealed record UnlockPopupContext(IRewardPassEntity? RewardPassEntity, Action OnBought) : IPopupContext;

/// <summary>Offers to unlock a reward pass for gold, and opens a padlock when the player agrees.</summary>
public sealed class UnlockPopup : UIPopup
{
    private UnlockPopupContext _context = null!;

    [Authored(Required = true)] private Animator lockAnimator = null!;
    [Authored(Required = true)] private Label buyButtonLabel = null!;
    [Authored] private SceneObject[] buttons = [];
    [Authored] private int price = 500;
    [Authored] private float unlockDuration = 1;

    public void Construct(UnlockPopupContext context) => _context = context;

    [Callable]
    public void OnClickBuy()
    {
        foreach (var button in buttons) button.SetActive(false);
        lockAnimator.SetTrigger("Open");
        Tweens.Later(unlockDuration, Finish).Unscaled().For(this);
    }

    protected override void Open()
    {
        base.Open();
        buyButtonLabel.Text = $"{"Item_15".ToSpriteTag()} {price}";
    }

    private void Finish()
    {
        _context.OnBought.TryInvoke();
        OnClickClose();
    }
}
