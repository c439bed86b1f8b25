/*
 * Checks when badges light up for things that wait on the map, in the shops and in the income
 * storage, and what puts them out: looking, dismissing, claiming or the passing of time. Each test
 * sets up a state with Play, acts through services or screens and reads the lit paths with Lit.
 * Restarts in between show that what the player has already seen stays seen, while skipped hours
 * bring new badges.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Corvane.Breadcrumbs;
using Tarnwick.Breadcrumbs;
using Tarnwick.Rewards.Generators;
using Tarnwick.Tests.Worlds;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;
using Tarnwick.UIManagement.Screens.CampaignShop;
using Tarnwick.Worlds.Districts;

namespace Tarnwick.Tests.Breadcrumbs;

/// <summary>Nobody has opened the map, the shop or the store when their badges are read here.</summary>
public sealed class BadgeTests : WorldTest
{
    private const string Drone = "Town/Overview/*/Regular/Text";

    private static DistrictEntity Hill => City.Districts[3];

    /// <summary>
    /// Returns the lit leaf paths that start with the given prefix, in sorted order; an empty
    /// prefix matches every path.
    /// </summary>
    private static IEnumerable<string> Lit(string root) => Get<BreadcrumbSystem>().GetActiveLeafPaths().Where(path => path.StartsWith(root)).Order();

    [Fact]
    public void WhatWaitsOnTheMapCallsThePlayerInTheStreetUntilHeHasLookedAtIt()
    {
        Play("everything open; district city-0-dis-1 city-0-dis-2; heist heist-cellar heist-garden");
        string[] waiting = ["City.Location.Mission-city-0-dis-1", "City.Location.Mission-city-0-dis-2", "RaidPanel.raid-crowbar", "RaidPanel.raid-vault"];
        // Other badges may be lit as well; only these four have to be among them.
        RunUntil(() => Lit("").Intersect(waiting).Count() == waiting.Length);
        Wait(Service.ClaimDistrictAsync("city-0", Hill.Id, default));
        RunUntil(() => Lit("City").Any(path => path.Contains("Nest", StringComparison.OrdinalIgnoreCase)));
        // Rioting is tested first, so that Riots[0] is read only when there is a riot.
        RunUntil(() => Hill.Rioting && Lit("City").Any(path => path.Contains(Hill.Riots[0].Id.Value)));
        var riot = Lit("City").Single(path => path.Contains(Hill.Riots[0].Id.Value));

        Get<BreadcrumbService>().Dismiss(waiting[2]);
        Seconds(2);
        // The text after the dismissal is the yardstick: if the restart forgot the dismissal, the
        // call would return and the text would differ.
        var calls = Text(Drone);
        RestartGame();
        RunUntil(() => Text(Drone) == calls);
        Assert.DoesNotContain(waiting[2], Lit("Raid"));

        SkipTime(TimeSpan.FromHours(25));
        RunUntil(() => !Lit("City").Contains(riot) && Lit("City").Any(path => path.Contains("cellar")));
    }

    [Fact]
    public void TheIncomeAndTheStoreCallAgainWithEachFullStorageAndRefill()
    {
        Play("everything open; district city-0-dis-1");
        Seconds(1.5f);
        Assert.Empty(Lit("CityAfk"));
        // Kept for comparison, since a later refill must light a different path, not this one
        // again.
        var refill = Assert.Single(Lit("CampaignShop"));
        OpenScreen<CampaignShopScreen>();
        Get<ScreenManager>().Open<GameplayScreen>(animate: true);
        Seconds(2);
        Assert.Empty(Lit("CampaignShop"));

        // After 10 hours the income calls but the store does not; 15 more make 25 hours, enough
        // for the refill.
        RestartGame(away: TimeSpan.FromHours(10));
        RunUntil(() => Lit("CityAfk").Any());
        Assert.Empty(Lit("CampaignShop"));
        SkipTime(TimeSpan.FromHours(15));
        RunUntil(() => Lit("CampaignShop").Any());
        Assert.NotEqual(refill, Assert.Single(Lit("CampaignShop")));

        Wait(Get<RewardGeneratorService>().ClaimAsync(Income, default));
        RunUntil(() => !Lit("CityAfk").Any());
    }

    [Fact]
    public void EveryDotOfTheMarketHasACardAndEachDayIsNews()
    {
        Play("feature shop");
        // Days 0 and 1 leave the shop without touching a tab, days 2 and 3 go through the tabs.
        // Day 1 ends with a restart and the others with skipped time, so both ways of reaching the
        // next day are covered.
        for (var day = 0; day < 4; day++)
        {
            OpenScreen<ShopScreen>();
            Assert.Equal(3, Lit("Shop.Daily").Count());
            if (day > 1)
            {
                // The dots stay while their tab is open, so the player can see which cards are
                // new, and go out on leaving it.
                Press("Tabs/Daily");
                Assert.Equal(3, Lit("Shop.Daily").Count());
                Press("Tabs/Offers");
                Assert.Empty(Lit("Shop.Daily"));
            }
            // Whoever leaves has seen everything.
            Press("Shop/*/Back");
            Assert.Empty(Lit("Shop.Daily"));
            if (day == 1) RestartGame(away: TimeSpan.FromDays(1));
            else SkipTime(TimeSpan.FromDays(1));
            RunUntil(() => Lit("Shop.Daily").Any());
        }
    }

    [Fact]
    public void ABadgeWhoseKeyIsTakenIsReported()
    {
        Play();
        Get<BreadcrumbService>().Light("Shop.Daily.Hammer");
        // Both paths end in Hammer, so the second finds its key taken; the error has to name the
        // second path.
        Get<BreadcrumbService>().Light("Inventory.Resources.Hammer");
        Assert.Contains("Inventory.Resources.Hammer", Assert.Single(TakeErrors()).Message);
    }
}
