/*
 * Shows the first active interval reward as a calendar and repaints it when that reward changes.
 * Open writes what is fixed for a day, its number and item, and subscribes Refresh, which sets the
 * slots' states, the arrow, the buttons and the timer. A claim runs through the server button and
 * ends in Celebrate, which only plays the effects; the slots change in Refresh. The id of a day is
 * also its index in the slot array, so ids must start at zero and stay within it.
 */
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Audio.Definitions;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Server.IntervalReward;
using Tarnwick.Server.IntervalReward.Payloads;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Components;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.InfoPopups;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.DailyLogin;

/// <summary>The login calendar: a slot for each day, and one button that claims, counts down or says that all is claimed.</summary>
public sealed class DailyLoginPopup : UIPopup
{
    private IntervalRewardService _service = null!;
    private InfoPopupFactory _infoPopups = null!;
    private UIFly _fly = null!;
    private UIManager _uiManager = null!;
    /// <summary>
    /// Set in Open, and needed by the claim and by Refresh, so neither may run earlier.
    /// </summary>
    private IntervalRewardEntity _reward = null!;

    /// <summary>There must be a slot for each day.</summary>
    [Authored(Required = true)] private DailyRewardSlot[] dailyRewardSlots = [];

    /// <summary>It moves to the last day that can be claimed.</summary>
    [Authored(Required = true)] private RectTransform arrow = null!;

    [Authored(Required = true)] private ParticleSystem claimParticle = null!;
    [Authored(Required = true)] private ServerButton claimButton = null!;
    [Authored(Required = true)] private Button timerButton = null!;
    [Authored(Required = true)] private TimerUI timerUI = null!;
    [Authored(Required = true)] private Button claimedButton = null!;

    public void Construct(IntervalRewardService service, InfoPopupFactory infoPopups, UIFly fly, UIManager uiManager) =>
        (_service, _infoPopups, _fly, _uiManager) = (service, infoPopups, fly, uiManager);

    [Callable]
    public void OnClickClaim()
    {
        // This copy is taken before the request, so Celebrate gets the days that were available at
        // the click, even if the claim changes the list.
        IntervalRewardDay[] days = [.. _reward.AvailableDays];
        claimButton.Run(session => _service.Claim(_reward, session), onDone: () => Celebrate(days));
    }

    [Callable]
    public void OnClickTimer() => _infoPopups.CreateAbove(timerButton.RectTransform, "come back later");

    [Callable]
    public void OnClickClaimed()
    {
        Audio(Sounds.InputFeedback.Hint);
        _infoPopups.CreateAbove(claimedButton.RectTransform, "all rewards claimed");
    }

    protected override void Open()
    {
        base.Open();
        // At least one reward must be active before the popup opens.
        _reward = _service.ActiveRewards[0];
        foreach (var day in _reward.Days)
        {
            var slot = dailyRewardSlots[day.Id];
            // Ids count from zero and the text from one: id 0 fills slot 0 and reads Day 1.
            slot.DayText.Text = $"Day {day.Id + 1}";
            // A day without items hides its element. A day with several shows just the first here,
            // though all of them fly after the claim.
            slot.ItemElement.Object.SetActive(day.Reward.Items.Length > 0);
            slot.ItemElement.ItemContainer = day.Reward.Items.FirstOrDefault();
        }
        // Each subscription is given together with its undo, so the two lambdas must name the same
        // event and handler.
        WhileOpen.Add(() => _reward.OnUpdate += Refresh, () => _reward.OnUpdate -= Refresh);
        // A look into the shop takes the marks off the cells.
        WhileOpen.Add(() => Screen.OnOpenPersistent += Refresh, () => Screen.OnOpenPersistent -= Refresh);
        Refresh();
    }

    private void Refresh()
    {
        foreach (var day in _reward.Days)
        {
            var slot = dailyRewardSlots[day.Id];
            if (day.State == IntervalRewardDayState.Locked) slot.SetLocked();
            else if (day.State == IntervalRewardDayState.Claimed) slot.SetClaimed();
            else if (day.State == IntervalRewardDayState.Available)
            {
                slot.SetActive();
                // The zeros come after the attaching, because position and size are relative to
                // the new parent. If days 2 and 3 are both available, the arrow passes over 2 and
                // stays at 3.
                arrow.AttachTo(slot.Transform);
                (arrow.AnchoredPosition, arrow.SizeDelta) = (Vector2.Zero, Vector2.Zero);
            }
        }
        // Exactly one of the three buttons shows: claim if something is available, otherwise the
        // timer while days are still to be unlocked, otherwise the claimed one.
        var available = _reward.RewardAvailable;
        arrow.Object.SetActive(available);
        claimButton.Object.SetActive(available);
        timerButton.Object.SetActive(!available && !_reward.AllRewardsUnlocked);
        claimedButton.Object.SetActive(!available && _reward.AllRewardsUnlocked);
        timerUI.Timer = _reward.Timer;
    }

    private void Celebrate(IntervalRewardDay[] days)
    {
        Audio(Sounds.InputFeedback.GrantLoot);
        foreach (var day in days)
        {
            var pivot = dailyRewardSlots[day.Id].ItemElement.HintPivot;
            claimParticle.Transform.Position = pivot.Position;
            foreach (var stack in day.Reward.Items) Fly(stack, pivot);
        }
        claimParticle.Play();
    }

    private void Fly(ItemContainer stack, Transform start)
    {
        var settings = new UIFlySettings(autoConfirm: true);
        var bag = _uiManager.InventoryFlyPivot;
        // Equipment needs a request of its own, with sprite, rarity and the bag as its target.
        // Other items go as an item entry without a target given here.
        if (stack.Item is not EquipmentItemEntity gear) _fly.Run(new UIFlyItemDto(stack, start, settings));
        else _fly.Run(new UIFlyRequest(start, bag.Pivot, new UIFlyerEquipmentDto(gear.Sprite, gear.Rarity), 1, settings.LandIn(bag)));
    }
}
