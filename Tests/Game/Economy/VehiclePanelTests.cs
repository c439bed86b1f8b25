/*
 * Checks which buttons the panel at the van shows, by sending the player to named places and
 * reading the visible parts. In town it offers the upgrade, with an arrow while the next level can
 * be paid, and in a run it offers the way out until the run is completed. Load swaps the levels in
 * between.
 */
using System;
using Tarnwick.Economy.Items.Vehicles;
using Tarnwick.Levels;
using Tarnwick.Objectives;
using Tarnwick.UIManagement.Screens.CarUpgrade;

namespace Tarnwick.Tests.Economy;

public sealed class VehiclePanelTests : ItemTest
{
    private const string Panel = "Ventura/Panel/Canvas/";

    [Fact]
    public void TheVanOffersItsUpgradeInTownAndTheWayOutInARun()
    {
        Play("objective c3-wheels; have cur-money 200; gear veh-ventura level=2");
        var van = Owned<VehicleItemEntity>("veh-ventura");
        Assert.Equal("", ShownAt("Places/Start"));
        Assert.Equal("Indicator", ShownAt("Places/ScrapYard"));
        // The money of 200 covers the 150 for level 3, so the arrow shows.
        Assert.Equal("Upgrade Upgrade/UpgradeArrow", ShownAt("Places/Vehicle"));
        Press(Panel + "Upgrade");
        var screen = Find<CarUpgradeScreen>();
        RunUntil(() => screen.ScreenOpened, "the upgrade screen");
        Assert.Same(van, screen.VehicleEntity);
        Wait(Upgrades.UpgradeAsync(van, default));
        screen.OnClickBackButton();
        // 50 are left and the next level costs 225, so the arrow goes while the button stays.
        Assert.Equal("Upgrade", ShownAt("Places/Vehicle"));

        var levels = Get<LevelManager>();
        // Taken while the town is still the active level, as it is needed for the way back.
        var town = levels.Active!.Entity.ToLoadRequest(() => { });
        Load(new LoadHeistLevelRequest { Id = "Heist", SceneAssetReference = "Scenes/Levels/ChapterOne", Duration = 120, AlarmDuration = 30 });
        var run = (CityLevelEntity)levels.Active!.Entity;
        Assert.Equal("", ShownAt("Places/ScrapYard"));
        Assert.Equal("Leave", ShownAt("Places/Vehicle"));
        Press(Panel + "Leave");
        Assert.True(run.LeaveRequested);
        run.CompleteObjective(null!);
        Assert.Equal("", ShownAt("Places/Vehicle"));

        Load(town);
        Assert.Equal("Indicator", ShownAt("Places/ScrapYard"));

        void Load(ILoadLevelRequest request)
        {
            levels.Load(request, LevelLoadingSettings.UnloadCached);
            // Loaded may still be true for the level before, so the id is compared as well.
            RunUntil(() => levels.Loaded && levels.Active!.Entity.Id == request.Id, "the level");
        }
    }

    [Fact]
    public void AVanOnBricksCannotBeUpgradedUntilItsWheelsAreFound()
    {
        Play("chapter 3");
        Assert.DoesNotContain("Upgrade", ShownAt("Places/Vehicle"));
        Wait(Get<ObjectiveService>().Complete(Get<ObjectiveService>().Get("c3-wheels")!, default));
        Assert.Contains("Upgrade", ShownAt("Places/Vehicle"));
    }

    /// <summary>
    /// Gives the visible parts in the fixed order of the array, or an empty text if there are none.
    /// The wait lets the panel react to the player's new place.
    /// </summary>
    private static string ShownAt(string place)
    {
        Teleport(place);
        Seconds(0.6f);
        return string.Join(' ', Array.FindAll(["Indicator", "Upgrade", "Upgrade/UpgradeArrow", "Leave"], part => Shown(Panel + part) is not null));
    }
}
