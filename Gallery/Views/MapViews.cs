/*
 * Shows the city map at different stages of play, alone, with a district selected or with a
 * marker's card pressed.
 */
using System.Collections.Generic;

namespace Gallery.Views;

public sealed class MapViews : ILiveViews
{
    private const string Busy = "half the city; mission city-0-dis-0 left=0; mission city-0-dis-1 left=95; riot city-0-dis-3 left=5000";

    public IEnumerable<LiveView> Views =>
    [
        new("Map", OpenMap, "half the city"),
        new("Map.start", OpenMap),
        new("Map.busy", OpenMap, Busy),
        new("Map.heists", () => Select("Docks")),
        new("Map.riot", () => Select("MarketHill"), Busy),
        new("Map.mission", () => Select("BankRow"), Busy),
        new("Map.card", () => Select("Docks", "Location_heist-depot")),
        new("Map.missioncard", () => Select("BankRow", "Location_Mission"), Busy),
        new("Map.claim", OpenMap, "everything open; heist heist-depot heist-sidings"),
    ];

    private static void Select(string district, string? marker = null)
    {
        OpenMap();
        ClickDistrict(district);
        // Without a marker the district stays selected and nothing more is pressed.
        // Location_Mission, for one, leads to the path Location_Mission/Panel/Content.
        if (marker is not null) Press($"{marker}/Panel/Content");
    }
}
