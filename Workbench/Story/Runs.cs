using System.Linq;
using Tarnwick.Economy.Items.Equipment;
using Tarnwick.Features;
using Tarnwick.Levels;
using Tarnwick.Power;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Screens;
using Tarnwick.UIManagement.Screens.Raids;
using Tarnwick.Worlds;
using Tarnwick.Worlds.Districts;
using Tarnwick.Worlds.Locations;
using Tarnwick.Worlds.Locations.Raids;
using static Workbench.Driver;

namespace Workbench;

/// <summary>Drives to a heist or riot by way of the map, or to a raid by way of its list.</summary>
internal sealed class StartRun(RunLocationEntity place) : Errand
{
    private static World Map => Get<WorldManager>().World;

    public override Errand? First =>
        Get<OwnedGear>().Better is { } piece ? new Wear(piece) : TooWeak ? new GainPower() : place.EnoughEnergy ? null : new Rest();

    /// <summary>The popup before a run recommends a power, which the player follows as soon as the owl sells gear.</summary>
    private bool TooWeak =>
        Get<FeatureService>().Unlocked("gacha") && Get<PowerService>().Get(PowerCategory.Equipment) < place.SuggestedCombatPower;

    public override bool Press() => place is RaidLocationEntity
        ? TryPress("Raid/*/Start") || FindAll<RaidPanel>().Exists(panel => panel.Entity == place && TryPress(panel)) || TryPress("OverviewScreen/Raids")
        : TryPress("StartCityLevel/*/Start") || TryPress($"Location_{place.Id.Value}/Panel/Content") || LookAtMap(place.Id.DistrictId);

    public override void Go(Walker walker) => TryPress("Town/Overview");

    /// <summary>Selects a district. Won districts hand over their reward as soon as the map opens.</summary>
    public static bool LookAtMap(string district)
    {
        if (Map.State is WorldState.Closed) return TryPress("OverviewScreen/Map");
        if (Map.State is not WorldState.Opened || Get<ScreenManager>().Active is not OverviewScreen) return false;
        if (Map.SelectionHandler is not { Enabled: true, SelectedDistrict: null }) return false;
        ClickDistrict(FindAll<District>().Single(found => found.Entity.Id == district).Name);
        return true;
    }
}

/// <summary>Wins what is left of a district. The map does the rest.</summary>
internal sealed class ClaimDistrict(DistrictEntity district) : Errand
{
    public override Errand? First => district.SpawnableHeists.FirstOrDefault(heist => !heist.Completed) is { } heist ? new StartRun(heist) : null;

    public override bool Press() => Get<WorldManager>().World.State is WorldState.Closed && TryPress("OverviewScreen/Map");

    public override void Go(Walker walker) => TryPress("Town/Overview");
}

/// <summary>Works on the objectives of a run until the button to finish shows.</summary>
internal sealed class PlayRun(ICityLevelEntity run) : Errand
{
    public override bool Press() =>
        (run.ObjectivesCompleted && TryPress("CityLevelFinish/*/Finish")) || TryPress("CityLevelEnded/*/Claim") || TryPress("CityLevelEnded/*/Back");

    public override void Go(Walker walker) => walker.FollowArrow();
}

/// <summary>Waits, for example until the tank has filled.</summary>
internal sealed class Rest : Errand
{
    public override void Go(Walker walker) { }
}
