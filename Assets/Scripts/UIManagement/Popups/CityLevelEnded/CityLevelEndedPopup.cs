/*
 * Shows how a run ended and leads the player through claiming its loot. Open draws the outcome,
 * then either keeps the resources at once after a success or shows them dimmed with an offer to
 * buy them back. KeepResources is where both ways meet: it offers the bonus and brings up the
 * claim button. ShowLoot redraws both panels from the current state, so it has to follow each
 * change of _keepsResources or of the bonus. ClaimAsync asks the server to complete the run, sends
 * the loot flying and then calls the context's exit action.
 */
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Engine;
using Tarnwick.AssetManagement;
using Tarnwick.Audio.Definitions;
using Tarnwick.DeficitViewer;
using Tarnwick.Economy;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Features;
using Tarnwick.Power;
using Tarnwick.Server.Worlds;
using Tarnwick.UIManagement.Components.ObjectiveContainers;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;
using Tarnwick.UIManagement.Motions;
using Tarnwick.UIManagement.Popups.CityLevelInventory;
using Tarnwick.Utility.Extensions;
using Tarnwick.Worlds.Locations.Heists;
using Tarnwick.Worlds.Locations.Raids;
using Tarnwick.Worlds.Locations.Riots;
using PanelType = Tarnwick.UIManagement.Popups.CityLevelInventory.CityLevelLootedItemsPanel.PanelType;

namespace Tarnwick.UIManagement.Popups.CityLevelEnded;

/// <summary>The result of a run or a rush. The player claims the loot here; after a failure he can buy its resources back.</summary>
public sealed class CityLevelEndedPopup : UIPopup
{
    private const int MAX_CLAIM_ATTEMPTS = 3;
    private const string RED_COLOR = "#FFB5AB";
    private const string GREEN_COLOR = "#BFE97A";
    private const float LostOpacity = 0.5f;

    private UIFly _uiFly = null!;
    private UIManager _uiManager = null!;
    private Inventory _inventory = null!;
    private AssetManager _assetManager = null!;
    private PowerService _powerService = null!;
    private FeatureService _featureService = null!;
    /// <summary>
    /// Counts presses while the claim button wasn't ready as well as claims that didn't go through.
    /// </summary>
    private int _failedClaims;
    /// <summary>
    /// True from the start after a success, and after a failure once the player has chosen to pay.
    /// It isn't set back, so a failed claim doesn't ask him to choose again.
    /// </summary>
    private bool _keepsResources;

    [Authored(Required = true)] private CityLevelEndedPopupOpenAnimation popupOpenAnimation = null!;
    [Authored(Required = true)] private CityLevelEndedPopupBonus bonus = null!;
    [Authored(Required = true)] private Label levelNameLabel = null!;
    [Authored(Required = true)] private Label outcomeLabel = null!;
    [Authored(Required = true)] private Label outcomeReasonLabel = null!;
    [Authored(Required = true)] private SceneObject objectiveList = null!;
    [Authored(Required = true)] private ObjectiveContainer[] objectives = [];
    [Authored(Required = true)] private Label objectiveRewardLabel = null!;
    [Authored(Required = true)] private Label adviceLabel = null!;
    [Authored(Required = true)] private SceneObject lootArea = null!;
    [Authored(Required = true)] private CityLevelLootedItemsPanel equipmentPanel = null!;
    [Authored(Required = true)] private CityLevelLootedItemsPanel resourcePanel = null!;
    [Authored(Required = true)] private ServerButton claimButton = null!;
    [Authored(Required = true)] private ServerButton unlockButton = null!;
    [Authored(Required = true)] private Label unlockPriceLabel = null!;
    [Authored(Required = true)] private SceneObject backToCityButton = null!;
    [Authored(Required = true)] private ParticleSystem resourcePanelClaimFX = null!;
    [Authored(Required = true)] private ParticleSystem itemBonusFX = null!;

    public CityLevelEndedPopupContext Context { get; private set; }

    /// <summary>Only what is lost has to be read first.</summary>
    protected override float ReadingTime => Context.Succeeded ? 0 : base.ReadingTime;

    private ItemContainer KeepCost => new(_inventory.Entity.Find(_assetManager.Data.GoldCoin.Id), RunRules.KEEP_RESOURCES_COST);

    public void Construct(
        CityLevelEndedPopupContext context, UIFly uiFly, UIManager uiManager, Inventory inventory, AssetManager assetManager,
        PowerService powerService, FeatureService featureService)
    {
        (Context, _uiFly, _uiManager, _inventory, _assetManager) = (context, uiFly, uiManager, inventory, assetManager);
        (_powerService, _featureService) = (powerService, featureService);
    }

    /// <summary>
    /// Without a level service there is no server to wait for, so the claim starts without asking
    /// the button. Otherwise a press on a button that isn't ready counts as a failure, unless the
    /// button is still waiting for an earlier request.
    /// </summary>
    [Callable]
    public void OnClickClaim()
    {
        if (Context.LevelService is null || claimButton.CheckReady()) ClaimAsync().Forget();
        else if (!claimButton.Waiting) CountFailure();
    }

    /// <summary>The server takes the gold with the claim.</summary>
    [Callable]
    public void OnClickUnlock()
    {
        // This only checks that the gold is there; nothing is deducted here.
        if (!_inventory.Enough(KeepCost))
        {
            unlockButton.Refuse(ResourceDeficitViewer.Refusal(KeepCost));
            return;
        }
        Audio(Sounds.InputFeedback.GrantLoot);
        KeepResources();
        Bounce();
    }

    [Callable]
    public void OnClickBackToCity()
    {
        HideButtons();
        Context.OnClickExit.TryInvoke();
    }

    /// <summary>
    /// The claim button is switched off before KeepResources can switch it on; the other way round,
    /// a success would open without it.
    /// </summary>
    protected override void Open()
    {
        base.Open();
        ShowOutcome();
        ShowObjectives();
        ShowAdvice();
        unlockPriceLabel.Text = $"Keep resources  {_assetManager.Data.GoldCoin.Sprite.Name.ToSpriteTag()}{RunRules.KEEP_RESOURCES_COST}";
        claimButton.Object.SetActive(false);
        if (Context.Succeeded) KeepResources();
        else ShowLoot();
        WhileOpen.Add(() => bonus.OnWon += OnBonusWon, () => bonus.OnWon -= OnBonusWon);
        if (Context.LevelService?.Entity is { } run) WhileOpen.Add(() => run.OnCollectedItem += ShowLoot, () => run.OnCollectedItem -= ShowLoot);
        popupOpenAnimation.Play(Context.Succeeded, Context.PlaySlideDownAnimation);
    }

    private void ShowOutcome()
    {
        // The name carries its own trailing space, so a heist reads "Heist Failed" and a location
        // of another kind just "Failed".
        var kind = Context.LocationId switch { HeistId => "Heist ", RiotId => "Riot ", RaidId => "Raid ", _ => "" };
        levelNameLabel.Text = Context.Title;
        outcomeLabel.Text = kind + (Context.Succeeded ? "Finished" : "Failed");
        outcomeReasonLabel.Object.SetActive(Context.ObjectiveEntities.Count > 0);
        outcomeReasonLabel.Text = Context.Succeeded
            ? "Objective completed".Color(GREEN_COLOR)
            : (Context.Busted ? "You got busted" : "Incomplete objectives").Color(RED_COLOR);
    }

    /// <summary>The claim also pays the objectives' own rewards, which aren't in the trunk. They are all that a riot pays.</summary>
    private void ShowObjectives()
    {
        // Rewards are summed per item across the objectives: two objectives that pay 50 and 30 of
        // the same item show a single entry of 80.
        string[] rewards =
        [
            .. from line in Context.ObjectiveEntities.SelectMany(objective => objective.Reward.Items)
            group line.Amount by line.Item into amounts
            select $"{amounts.Key?.Sprite.Name.ToSpriteTag()} {amounts.Sum()}",
        ];
        objectiveRewardLabel.Text = "<size=70%>Reward</size><br>" + string.Join(' ', rewards);
        objectiveRewardLabel.Object.SetActive(Context.Succeeded && rewards is not []);
        objectiveList.SetActive(Context.ObjectiveEntities.Count > 0);
        // The slots are a fixed set. With two objectives and three slots, the third is hidden and
        // its entity cleared.
        for (var i = 0; i < objectives.Length; i++)
        {
            objectives[i].Object.SetActive(i < Context.ObjectiveEntities.Count);
            objectives[i].Entity = Context.ObjectiveEntities.ElementAtOrDefault(i);
        }
    }

    /// <summary>
    /// The first matching case wins, so the order is part of the rule. A player who wasn't busted
    /// gets no advice. One who was too late with the job undone and has 80 of 100 suggested power
    /// reads about his power; with 120 he is told to do the job first.
    /// </summary>
    private void ShowAdvice()
    {
        var power = _powerService.Get(PowerCategory.Equipment);
        adviceLabel.Text = Context switch
        {
            { Busted: false } => "",
            { TooLate: true, ObjectivesCompleted: true } => "Too slow! When the job is done, press Finish before the time is up.",
            _ when power < Context.SuggestedCombatPower => $"You have {power} of {Context.SuggestedCombatPower} combat power. "
                + (_featureService.Unlocked(FeatureConstants.GACHA) ? "Get better gear from the owl, or boost yours." : "Wear your best gear, or boost it."),
            { TooLate: true } => "Too slow! Do the job first, then look for more.",
            _ => "",
        };
        adviceLabel.Object.SetActive(adviceLabel.Text.Length > 0);
    }

    /// <summary>
    /// The flag and the bonus must be settled before ShowLoot reads them. The bonus is offered only
    /// if the context allows it and something other than equipment was collected, because it raises
    /// resources alone. For an owner of the offer it is active right away, and the panel shows the
    /// raised amounts at once.
    /// </summary>
    private void KeepResources()
    {
        _keepsResources = true;
        if (Context.BonusAvailable && Context.CollectedItems.Any(line => line.Item is not EquipmentItemEntity)) bonus.Offer(Context.LocationId);
        // The ways to the bonus take the place of the advice.
        if (bonus.Offered) adviceLabel.Object.SetActive(false);
        backToCityButton.SetActive(false);
        claimButton.Object.SetActive(true);
        ShowLoot();
    }

    private void ShowLoot()
    {
        // The reply to the last hit may have arrived after the run's end.
        var loot = Context.LevelService?.Entity.CollectedItems ?? Context.CollectedItems;
        // Equipment depends on success and not on _keepsResources: buying the resources back
        // leaves the equipment dimmed as lost.
        equipmentPanel.Show(loot, Context.Succeeded ? null : Dim);
        equipmentPanel.SetType(Context.Succeeded && equipmentPanel.Items is not [] ? PanelType.Completed : PanelType.Empty);

        // An active bonus shows each amount as RunRules.WithBonus returns it. The loot itself
        // stays unchanged, so repeated redraws don't add the bonus twice.
        if (bonus.Activated) resourcePanel.Show(loot.Select(line => new ItemContainer(line.Item, RunRules.WithBonus(line.Amount))), Highlight);
        else resourcePanel.Show(loot, _keepsResources ? null : Dim);
        var any = resourcePanel.Items is not [];
        // Checked from top to bottom: an empty or unkept panel stays plain whatever the bonus
        // says, and an active bonus comes before one that can still be won.
        resourcePanel.SetType(!any || !_keepsResources ? PanelType.Empty
            : bonus.Activated ? PanelType.BonusActivated
            : bonus.Offered ? PanelType.UnlockBonus
            : PanelType.Completed);
        unlockButton.Object.SetActive(any && !_keepsResources);

        // The area disappears only after a failure that left both panels empty.
        lootArea.SetActive(Context.Succeeded || any || equipmentPanel.Items is not []);

        static void Dim(ItemElement cell) => cell.Get<OpacityModule>().SetOpacity(LostOpacity);
    }

    private void Highlight(ItemElement cell)
    {
        cell.Get<AmountModule>().SetColor(GREEN_COLOR);
        cell.Get<LayerModule>().SpawnForegroundObject<ParticleSystem>(new LayerModule.LayerObject(itemBonusFX, null, Vector2.Zero, Vector3.One));
    }

    /// <summary>
    /// The bonus is already marked as active when this event arrives, so the redraw shows the
    /// raised amounts.
    /// </summary>
    private void OnBonusWon()
    {
        Audio(Sounds.InputFeedback.Success);
        ShowLoot();
        Bounce();
    }

    /// <summary>
    /// The panel jumps to 108% and settles back to its normal size, in unscaled time so that a
    /// paused game doesn't hold it up.
    /// </summary>
    private void Bounce()
    {
        if (Context.AnimateResourcePanel) resourcePanel.Transform.ScaleTo(1, 0.35f).From(new Vector3(1.08f)).Ease(Ease.OutBack).Unscaled();
    }

    /// <summary>
    /// The bonus is withdrawn before the request, so that a retry sends the same bonus.Activated as
    /// the first attempt. The redraw then takes the bonus offer off the panel. After the wait the
    /// popup may be gone, and nothing more is touched in that case. A failed claim leaves the claim
    /// button in place for another try.
    /// </summary>
    private async Task ClaimAsync()
    {
        bonus.Withdraw();
        backToCityButton.SetActive(false);
        ShowLoot();
        var claimed = Context.LevelService is not { } service || await claimButton.RunAsync(session => service.CompleteAsync(bonus.Activated, session));
        if (!this.IsAlive()) return;
        if (!claimed)
        {
            CountFailure();
            return;
        }
        HideButtons();
        // The finally block lets the player out even if the flight or the delay throws, as long as
        // the popup still exists.
        try
        {
            FlyLoot();
            // The delay gives the resources time to fly; without any, the exit follows at once.
            if (resourcePanel.Items is not []) await Tasks.Delay(Context.LeaveDelay, Lifetime, scaled: false);
        }
        finally
        {
            if (this.IsAlive()) Context.OnClickExit.TryInvoke();
        }
    }

    /// <summary>The claim stays on offer, but a player whose claims keep failing must be able to leave.</summary>
    private void CountFailure() => backToCityButton.SetActive(++_failedClaims >= MAX_CLAIM_ATTEMPTS);

    private void HideButtons()
    {
        bonus.Withdraw();
        claimButton.Object.SetActive(false);
        unlockButton.Object.SetActive(false);
        backToCityButton.SetActive(false);
    }

    private void FlyLoot()
    {
        if (resourcePanel.Items is []) return;
        Audio(Sounds.InputFeedback.GrantLoot);
        resourcePanelClaimFX.Play();
        // The override is cleared before the pivot is read, so that the loot flies to the
        // inventory's regular place.
        _uiManager.InventoryFlyPivotOverride = null;
        var bag = _uiManager.InventoryFlyPivot;
        // After a failure the equipment is lost and stays where it is; only the bought resources
        // fly.
        foreach (var cell in equipmentPanel.Cells.Where(_ => Context.Succeeded))
        {
            var flyer = new UIFlyerEquipmentDto(cell.ItemEntity!.Sprite, cell.ItemEntity.Rarity);
            _uiFly.Run(new UIFlyRequest(cell.Transform, bag.Pivot, flyer, 1, new UIFlySettings(autoConfirm: true).LandIn(bag)));
        }
        _uiFly.Run([.. resourcePanel.Cells.Select(cell => new UIFlyItemDto(cell.ItemContainer!, cell.HintPivot, new UIFlySettings(autoConfirm: true)))]);
    }
}
