/*
 * Holds what the profit claims share: the cell, the button and the flight of the coins. A derived
 * class supplies Reward and passes its own server call to Claim. OnPopupOpen must run before
 * anything reads Group, and it keeps Rebuild running every second while the popup is open. Derived
 * classes extend Rebuild to set their own labels and button state.
 */
using System;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Corvane.Tickwell;
using Engine;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Rewards.Generators;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Items;
using Tarnwick.UIManagement.Items.Modules;
using Tarnwick.UIManagement.Motions;
using Tarnwick.Utility.Extensions;

namespace Tarnwick.UIManagement.Popups.CityProfit;

/// <summary>One way to get the city's profit: a cell with the amount, and a button that claims it.</summary>
public abstract class CityProfitClaimGroup : CanvasComponent
{
    protected const string PleaseWait = "please wait!";

    private ITicker _ticker = null!;
    private UIFly _uiFly = null!;
    private UIManager _uiManager = null!;

    [Authored(Required = true)] private ItemElement itemElement = null!;

    [Authored(Required = true)] protected Label TimeLabel { get; private set; } = null!;
    [Authored(Required = true)] protected ServerButton ClaimButton { get; private set; } = null!;

    /// <summary>
    /// The cast requires that the authored ServerButton wraps a DynamicButton. Any other kind
    /// throws here.
    /// </summary>
    protected DynamicButton Button => (DynamicButton)ClaimButton.Button;
    protected RewardGeneratorGroupEntity Group { get; private set; } = null!;
    protected RewardGeneratorService Service { get; private set; } = null!;
    protected Supervisor Supervisor { get; private set; } = null!;

    /// <summary>What the button would give now.</summary>
    protected abstract Reward Reward { get; }

    public void Construct(RewardGeneratorService service, Supervisor supervisor, ITicker ticker, UIFly uiFly, UIManager uiManager) =>
        (Service, Supervisor, _ticker, _uiFly, _uiManager) = (service, supervisor, ticker, uiFly, uiManager);

    public virtual void OnPopupOpen(RewardGeneratorGroupEntity group, Subscriptions whileOpen)
    {
        // Group is set before the first Rebuild, since the derived Reward properties read from it.
        Group = group;
        whileOpen.AddEverySecond(_ticker, Rebuild);
        Rebuild();
        itemElement.Get<BackgroundModule>().EnableCustomRarityBackground("rare");
    }

    /// <summary>
    /// Only the first item of the reward is shown. An empty reward sets the cell to null.
    /// </summary>
    protected virtual void Rebuild() => itemElement.ItemContainer = Reward.Items.FirstOrDefault();

    protected void Claim(Func<RewardGeneratorGroupEntity, CancellationToken, Task<Reward>> claim)
    {
        // The async call stores its result here for onDone to read. It stays null if the call ends
        // without a reward, and then nothing flies.
        Reward? granted = null;
        ClaimButton.Run(async session => granted = await claim(Group, session), onDone: () =>
        {
            if (granted?.Items is [{ Item: { } item, Amount: var amount }, ..]) Fly(item, amount);
            // Rebuilding at once shows the state after the claim without waiting for the next
            // second.
            Rebuild();
        });
    }

    private void Fly(IItemEntity item, int amount)
    {
        var shop = _uiManager.CampaignShopSlideInFlyPivot;
        var settings = new UIFlySettings(autoConfirm: true).LandIn(shop);
        // The number of flying sprites comes from ToParticleAmount, so it needn't equal the amount
        // granted.
        _uiFly.Run(new UIFlyRequest(itemElement.Transform, shop.Pivot, new UIFlyerSpriteDto(item.Sprite), amount.ToParticleAmount(), settings));
    }
}
