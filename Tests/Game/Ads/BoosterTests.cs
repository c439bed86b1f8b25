/*
 * Plays through the tool booster: its introduction, the free first boost, later ones for an
 * advert, the purchase, and trouble with the server or a sign-out. BoosterTests runs the game and
 * judges the boost by the player's damage and by what the screen shows, with Relay and Server
 * holding up, refusing or cutting off calls. BoosterStrikeTests looks at the blow that goes with
 * an activation. Restarts stand between many steps, because the boost and the offers have to
 * outlast them.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Corvane.Utility;
using Engine;
using Tarnwick.Core.Login;
using Tarnwick.Core.Timers;
using Tarnwick.Features;
using Tarnwick.Levels;
using Tarnwick.Npcs.Spawner;
using Tarnwick.Players;
using Tarnwick.Shop;
using Tarnwick.Tests.Pawns;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Fly;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Screens.Inventories;
using Tarnwick.Utility.Constants;
using Utility.Exceptions;

namespace Tarnwick.Tests.Ads;

public sealed class BoosterTests : GameTest
{
    private const string Button = "Booster/Button";
    private const string StartTimer = ServerRpcConstants.Timers.START;

    /// <summary>
    /// Enough time for a boost to run out: 183 seconds are 3m:03s, and a fresh countdown shows 2 or
    /// 3 minutes.
    /// </summary>
    private static readonly TimeSpan WholeBoost = TimeSpan.FromSeconds(183);

    private static PlayerBooster Booster => Get<PlayerSpawner>().Player!.Booster;

    /// <summary>
    /// Read anew from the player's pawn at each use, so it also holds after a restart; a boost
    /// makes it three times the normal value.
    /// </summary>
    private static float Damage => PlayerPawn.Entity.Traits.ResourceDamage!.Value;

    [Fact]
    public void TheBoosterIsFreeOnceThenCostsAnAdvertAndCanBeBoughtForGood()
    {
        Play();
        var (normal, offers) = (Damage, new List<string>());
        Assert.Null(Shown(Button));
        Get<LevelManager>().Active!.EnableToolBoosterButton();
        PressText("BOOST NOW");
        RunUntil(() => Damage > normal);
        Assert.Equal((3 * normal, false), (Damage, Adverts.Showing));
        Assert.Single(FindAll<ParticleSystem>("ToolCharged"), effect => effect.Name == "ToolCharged");
        Assert.Matches(@"^[23]m:\d\ds$", Text("Booster/*/Countdown/Text"));

        // A minute away leaves part of the boost of about three minutes, so it must still work
        // after the restart.
        RestartGame(away: TimeSpan.FromSeconds(60));
        Get<ShopManager>().OnOfferTriggered += offer => offers.Add(offer.Id);
        RunUntil(() => Damage > normal, "the boost to come back");
        Seconds(1);
        var before = PlayerPosition;
        HoldKey(Key.W, 0.5f);
        Assert.NotEqual(before, PlayerPosition);
        // While S is held down the end of the boost triggers the offer, but even two seconds later
        // it isn't on the screen.
        Input.Press(Key.S);
        Seconds(0.2f);
        SkipTime(WholeBoost);
        Assert.Equal(normal, Damage);
        Assert.Equal(["offer-booster"], offers);
        Seconds(2);
        Assert.Null(Shown("ShopOffer"));
        Input.Release(Key.S);

        // He hasn't seen the offer yet, so it comes again, but only until he has.
        RestartGame();
        Press("ShopOffer/*/Close");
        RestartGame();
        Seconds(3);
        Assert.Null(Shown("ShopOffer"));

        Press(Button);
        Adverts.Watch();
        RunUntil(() => Damage > normal, "the boost after the advert");

        Get<ShopManager>().Trigger("offer-booster");
        Press("ShopOffer/*/Buy");
        RunUntil(() => Booster.Permanent);
        // A bought boost has no end: the time that would use up a normal one changes nothing, and
        // the button is gone.
        RestartGame(away: WholeBoost);
        Seconds(2);
        Assert.Equal(3 * normal, Damage);
        Assert.Null(Shown(Button));
    }

    [Fact]
    public void AWatchedAdvertIsNeverLostAndASecondPressStartsNothing()
    {
        Play("feature tool-booster");
        // Holding back the server's answer keeps the first press pending while the second one
        // comes. One recorded call shows that the second was ignored.
        using (Relay.Hold(StartTimer))
        {
            Press(Button);
            Seconds(0.5f);
            Click(Middle(Button));
            Seconds(0.5f);
        }
        RunUntil(() => Booster.Active);
        Assert.Single(Relay.Calls(StartTimer));

        // The first boost is over after this absence, so the button now asks for an advert.
        RestartGame(away: WholeBoost);
        Press("ShopOffer/*/Close");
        Assert.NotNull(Shown("Booster/*/Advert"));
        // The advert is watched but the start of the timer is refused. The game must remember the
        // reward and try again by itself.
        using (Relay.Refuse(StartTimer))
        {
            Press(Button);
            Adverts.Watch();
            RunUntil(() => Array.IndexOf(Texts(), "Trying again") >= 0);
        }
        // The start is allowed again here while disposing of a timer is refused, and that must not
        // keep the boost from starting.
        using (Relay.Refuse(ServerRpcConstants.Timers.DISPOSE)) RunUntil(() => Booster.Active, "the repeat without another advert");
        Assert.NotEmpty(TakeErrors());
        SkipTime(WholeBoost);
        Assert.False(Booster.Active);
    }

    /// <summary>The boost takes effect while the sign-out has the level's scene half gone.</summary>
    [Fact]
    public void ASignOutMayFallIntoTheStartOfABoost()
    {
        Play("feature tool-booster");
        Press(Button);
        RunUntil(() => Booster.Active);
        Seconds(0.7f);
        // Nothing is asserted: Wait passes on an exception of the sign-out, and finishing without
        // one is the result.
        Wait(Get<LoginService>().LogOutAsync(default));
    }

    [Fact]
    public void AFreeBoostRestsWhileTheGameIsOffline()
    {
        Play("feature tool-booster");
        var normal = Damage;
        Press(Button);
        RunUntil(() => Damage > normal);
        Wait(Server.Stop());
        // A call that fails while the server is down; after it the boost rests and the damage
        // falls to normal.
        Assert.Throws<RpcException>(() => Wait(Get<TimerService>().RefreshAsync(default)));
        RunUntil(() => Damage == normal, "the boost to rest");
        Assert.NotNull(Shown("Booster/*/Offline"));
        Wait(Server.Start());
        // The boost comes back without another press once the server answers again.
        RunUntil(() => Damage > normal, "the boost to come back");
        Assert.NotNull(Shown("Booster/*/Countdown"));
        TakeErrors();
    }

    [Fact]
    public void DismissingTheIntroductionPointsAtTheButton()
    {
        Play();
        // With the inventory open the introduction has to wait; it appears after the way back to
        // the previous screen.
        OpenScreen<InventoryScreen>();
        Get<LevelManager>().Active!.EnableToolBoosterButton();
        Seconds(1);
        Assert.Empty(FindAll<FreeBoosterPopup>());
        Get<ScreenManager>().OpenPrevious(animate: true);
        var popup = Find<FreeBoosterPopup>();
        Seconds(1);
        // A click on the popup's own words leaves it open, while the one at the left edge of the
        // window dismisses it.
        Click(Middle("FreeBooster/*/Words"));
        Seconds(0.5f);
        Assert.Equal(UIPopupState.Opened, popup.State);
        Click(new Vector2(20, Window.Height / 2));
        Assert.Single(FindAll<UIFlyerParticle>());
        WaitFor("Booster/Burst");
        Seconds(2.1f);
        Assert.Null(Shown("Booster/Burst"));
        // Dismissing unlocks the feature but doesn't use up the free boost.
        Assert.True(Get<FeatureService>().Unlocked("tool-booster") && Booster.FreeAvailable && Shown("Booster/*/Free") is not null);
    }
}

public sealed class BoosterStrikeTests : PawnTest
{
    [Fact]
    public void TheActivationStrikesOnlyThoseWhoStandClose()
    {
        // Without the player's own combat the activation is what can hurt the enemies here.
        Pawn.Combat.Disable("Test");
        var struck = new List<float>();
        // The enemies stand on opposite sides at 1.9 and 2.2, so the reach has to end between the
        // two. Each handler keeps the distance of its own round.
        foreach (var distance in (float[])[1.9f, -2.2f])
        {
            var npc = Enemy("Guard", Vector3.UnitX * distance);
            npc.Pawn.OnDamageReceived += _ => struck.Add(distance);
            ((List<NpcSpawner>)Get<LevelManager>().Active!.Objects.NpcSpawners).AddIfNotContains(npc.Object.GetInParents<NpcSpawner>()!);
        }
        Wait(Player.Booster.ActivateAsync(60, default));
        Seconds(2);
        // A single entry also means that the near enemy is struck just once.
        Assert.Equal([1.9f], struck);
    }
}
