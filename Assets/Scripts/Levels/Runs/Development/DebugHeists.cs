/*
 * Lists the heists of a city for developer tools and opens the start popup of a chosen one in
 * debug mode. Its dependencies are lazy, so each is resolved only when a method first needs it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Core;
using Tarnwick.Objectives;
using Tarnwick.UIManagement;
using Tarnwick.UIManagement.Popups;
using Tarnwick.UIManagement.Popups.StartCityLevel;
using Tarnwick.UIManagement.Popups.StartLocation;
using Tarnwick.UIManagement.Screens.Raids;
using Tarnwick.Worlds;

namespace Tarnwick.Levels;

public sealed class DebugHeists(Lazy<WorldRepository> world, Lazy<ObjectiveService> objectives, Lazy<ScreenManager> screenManager) : IDebugHeists
{
    /// <summary>
    /// The city is looked up at the call, but its districts are walked only as the result is
    /// enumerated. An unknown city gives an empty sequence.
    /// </summary>
    public IEnumerable<DebugHeist> GetHeists(string cityId) =>
        from district in world.Value.TryGet(cityId, out var city) ? city.Districts : []
        from heist in district.Heists
        select new DebugHeist(heist.Id.Value, heist.Title, heist.Order, district.Title, district.Order);

    public void OpenStartPopup(string heistId, Action? onLoad)
    {
        // Only this one city is searched, so the id of a heist elsewhere ends in the exception.
        var districts = world.Value.TryGet(RaidScreenPanelHandler.CITY_ID, out var city) ? city.Districts : [];
        var heist = districts.SelectMany(district => district.Heists).FirstOrDefault(heist => heist.Id.Value == heistId)
            ?? throw new ArgumentException($"There is no heist {heistId}");
        // The results of both lookups are ignored, so the popup opens even if no current objective
        // is found.
        objectives.Value.TryGetCurrent(heist.LevelRecord.Id, ObjectiveCatalogues.HEIST, out var primary);
        objectives.Value.TryGetCurrent(heist.LevelRecord.Id, ObjectiveCatalogues.CHEST, out var secondary);
        var context = new StartCityLevelPopupContext(heist, primary, secondary) { DebugMode = true, OnLoad = onLoad };
        screenManager.Value.OpenPopup<StartCityLevelPopup>(new OpenRequest { Context = context, SkipQueue = true });
    }
}
