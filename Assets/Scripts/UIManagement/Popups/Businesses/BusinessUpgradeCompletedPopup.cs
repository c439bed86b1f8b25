/*
 * Lists the business's stats, plays the celebration header and then waits for the header to finish
 * or the screen to close, either of which closes the popup. Both subscriptions go through
 * WhileOpen, paired with their removal.
 */
using Engine;
using Tarnwick.UIManagement.CelebrationHeaders;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Constants;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.Businesses;

/// <summary>Celebrates a business's new level, and closes by itself when the celebration ends.</summary>
public sealed class BusinessUpgradeCompletedPopup : BusinessPopup
{
    [Authored(Required = true)] private CelebrationHeader celebrationHeader = null!;
    [Authored(Required = true)] private RequirementList stats = null!;

    protected override void Open()
    {
        base.Open();
        // A stat of 0 yields null, which leaves its row out, while 2.5 becomes a green "2.5".
        Helper.AddStats(stats, Entity, (_, value) => value == 0 ? null : BusinessPopupHelper.Format(value).Color(ColorConstants.BUTTON_GREEN));
        celebrationHeader.SetObjective(Entity.Sprite).PlayCompletionAnimation();
        celebrationHeader.Title = "Business Upgrade Complete!";
        celebrationHeader.Celebrate();
        WhileOpen.Add(() => celebrationHeader.OnCelebrated += OnClickClose, () => celebrationHeader.OnCelebrated -= OnClickClose);
        WhileOpen.Add(() => Screen.OnClose += OnClickClose, () => Screen.OnClose -= OnClickClose);
    }
}
