/*
 * Shows the mission, city profit and district progress popups over a half-finished city. The
 * mission and profit popups are opened directly, while the district popup comes from a click on
 * the map and the income details from a button inside the profit popup.
 */
using System.Collections.Generic;
using Tarnwick.UIManagement.Popups.CityProfit;
using Tarnwick.UIManagement.Popups.Missions;
using Tarnwick.Worlds;

namespace Gallery.Views;

public sealed class CityPopupViews : ILiveViews
{
    private const string Busy = "half the city; mission city-0-dis-0 left=100; mission city-0-dis-1 left=40";

    public IEnumerable<LiveView> Views =>
    [
        new("MissionPopup", () => OpenMission("city-0-dis-2"), "half the city; mission city-0-dis-1 left=100"),
        new("MissionPopup.running", () => OpenMission("city-0-dis-1"), Busy),
        new("CityProfitPopup", () => OpenPopup<CityProfitPopup>(), "half the city"),
        new("CityProfitPopup.full", () => OpenPopup<CityProfitPopup>(), "half the city; income 30000"),
        new("CityProfitPopup.info", OpenInfo, "half the city"),
        new("DistrictProgressPopup", OpenBanner, "half the city"),
    ];

    private static void OpenMission(string districtId)
    {
        // The popup wants the district and city objects themselves, so both are looked up by id;
        // districtId has to exist in city-0.
        var world = Get<WorldRepository>();
        world.TryGet("city-0", out var city);
        city!.TryGet(districtId, out var district);
        OpenPopup<MissionPopup>(new MissionPopupContext(district!, city, world.Config.Mission.MaxActive));
    }

    private static void OpenBanner()
    {
        // The map has to be open before a district on it can be clicked.
        OpenMap();
        ClickDistrict("MarketHill");
    }

    private static void OpenInfo()
    {
        OpenPopup<CityProfitPopup>();
        Press("Income/Info");
    }
}
