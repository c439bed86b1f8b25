using System;
using Tarnwick.Objectives;
using Tarnwick.Worlds.Locations;

namespace Tarnwick.UIManagement.Popups.StartLocation;

/// <param name="Entity">A heist or a riot.</param>
/// <param name="SecondaryObjectiveEntity">The chest, which a riot doesn't have.</param>
/// <param name="DebugMode">The run starts without the server and for free, and its result isn't reported.</param>
/// <param name="OnLoad">Called when the loading screen covers the window.</param>
public readonly record struct StartCityLevelPopupContext(
    ILocationEntity Entity, ObjectiveEntity? PrimaryObjectiveEntity, ObjectiveEntity? SecondaryObjectiveEntity, bool DebugMode = false,
    Action? OnLoad = null, Action? OnClickedClose = null) : IPopupContext;

public enum StartCityLevelRecommendationType
{
    Time = 0,
    Tool = 1,
    CombatPower = 2,
}
