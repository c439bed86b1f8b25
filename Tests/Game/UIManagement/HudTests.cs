/*
 * Plays the game and checks what its main screen shows: feature buttons, the shop button while
 * offline, the resource counters and the gear badge. Most steps change a service and then read the
 * texts on the screen. Relay refuses or holds a server call for as long as its using scope lasts,
 * and RestartGame shows what was really stored. Refused calls leave errors behind, which the tests
 * collect with TakeErrors.
 */
using System.Linq;
using Tarnwick.Breadcrumbs;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Features;
using Tarnwick.Server.Backend.Network;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Buttons;
using Tarnwick.UIManagement.Screens;
using Tarnwick.Utility.Constants;
using Utility.Exceptions;

namespace Tarnwick.Tests.UIManagement;

public sealed class HudTests : GameTest
{
    private const string GearBadge = "Town/Gear/*/Regular/Text";

    private static BreadcrumbService Badges => Get<BreadcrumbService>();

    [Fact]
    public void ButtonsAppearWithTheirFeaturesAndStayAfterARestart()
    {
        Play();
        // Sorted, so that the order of the buttons on the screen doesn't matter.
        Assert.Equal(["GEAR", "LVL 1"], Texts("Town").Order());
        Assert.Null(Shown("cur-money/Plus"));

        // A refused unlock must reach the caller as an exception and leave the button hidden.
        using (Relay.Refuse(ServerRpcConstants.Features.UNLOCK)) Assert.Throws<RpcException>(() => Unlock(FeatureConstants.SHOP));
        Assert.NotEmpty(TakeErrors());
        Assert.Null(Shown("Town/Shop"));

        Unlock(FeatureConstants.SHOP);
        Assert.NotNull(Shown("Town/Shop"));
        Assert.NotNull(Shown("cur-money/Plus"));
        Assert.Null(Shown("Town/Overview"));
        Unlock(FeatureConstants.DRONE);
        RestartGame();
        // The badge counts the daily chest and the three offers of the day.
        Assert.Equal(["4", "DRONE", "GEAR", "LVL 1", "SHOP"], Texts("Town").Order());

        static void Unlock(string feature) => Wait(Get<FeatureService>().UnlockAsync(feature, default));
    }

    [Fact]
    public void TheShopButtonIsGreyAndRefusesWhileTheGameIsOffline()
    {
        Play("feature shop");
        var shop = Find<GameplayScreen>().ShopButton;
        Get<ForceNetworkProbe>().Online = false;
        RunUntil(() => shop.ButtonType == ButtonType.Disabled);
        Press(shop);
        Seconds(0.3f);
        Assert.Contains("Not available", Texts("Town/Shop"));
        Get<ForceNetworkProbe>().Online = true;
        RunUntil(() => shop.ButtonType == ButtonType.Orange);
    }

    [Fact]
    public void TheCountersStayHiddenUntilEveryRequesterHasShownThem()
    {
        Play("have cur-money 9999");
        var panel = Get<UIResourcePanel>();
        // Two requesters hide the panel, so one Show is not enough. The amount changes while the
        // counter is hidden, and 15999 must read 15K, cut off and not rounded up.
        panel.Hide("World");
        panel.Hide("Cutscene");
        panel.Show("World");
        Assert.Null(Shown("cur-money"));
        Get<ItemRepository>().Get<IItemEntity>(new ItemId("cur-money"))!.Count = 15999;
        panel.Show("Cutscene");
        Assert.Equal("15K", Text("cur-money/Amount"));

        panel.ShowOnly(panel.AdditionalCurrencies.Single(record => record.Id == "en-fuel"), panel.DefaultCurrencies[0]);
        Assert.Equal(["en-fuel", "cur-money"], panel.Shown.Select(counter => counter.ResourceId));
        panel.HideFuelPanel();
        Assert.Null(Shown("en-fuel"));
        // Brings back the fuel counter that was showing before HideFuelPanel.
        panel.SetFuelPanelPreviousState();
        Assert.NotNull(Shown("en-fuel"));
    }

    [Fact]
    public void ASeenBadgeStaysOutAfterARestart()
    {
        string[] paths = ["Inventory.Items.Cap", "Inventory.Items.Vest", "Inventory.Resources.Wood"];
        Play();
        LightAll();
        Assert.Equal("3", Text(GearBadge));

        using (Relay.Refuse(ServerRpcConstants.Breadcrumbs.LIST))
        {
            // The badge goes out although the server refuses the list. One second lets the call
            // fail, which must leave a single error.
            Badges.Dismiss(paths[0]);
            Seconds(1);
        }
        Assert.Single(TakeErrors());

        // The failed path leaves with the next change. A path that is cleared and seen again in one frame stays dismissed.
        Badges.Dismiss(paths[1]);
        Badges.PutOut(paths[1]);
        Badges.Dismiss(paths[1]);
        for (var i = 0; i < 250; i++) Badges.Dismiss($"Shop.Offer{i}");
        // Cap and Vest are dismissed, so only Wood is left of the three.
        Assert.Equal("1", Text(GearBadge));
        Seconds(2);

        RestartGame();
        // Lit badges are not kept over a restart, but dismissals are: lighting all three again
        // brings back Wood alone.
        Assert.Null(Text(GearBadge));
        LightAll();
        Assert.Equal("1", Text(GearBadge));
        Assert.True(Get<BreadcrumbRepository>().Contains("Shop.Offer249"));

        // A reply that was already on its way must not dismiss a cleared path again.
        using (Relay.Hold(ServerRpcConstants.Breadcrumbs.LIST))
        {
            // Wood's dismissal is under way when Cap is cleared. Afterwards Wood and Vest are
            // dismissed and Cap may light again, so the 1 at the end is Cap; had the late reply
            // won, no badge would be left.
            Badges.Dismiss(paths[2]);
            Seconds(0.2f);
            Badges.PutOut(paths[0]);
        }
        Seconds(2);
        LightAll();
        Assert.Equal("1", Text(GearBadge));

        void LightAll() => paths.ToList().ForEach(Badges.Light);
    }
}
