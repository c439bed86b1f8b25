/*
 * Keeps the requirement strip in step with the objectives of the main catalogue. Initialize
 * subscribes to the tracker manager, and Dispose must take the same handlers off again. When a
 * main objective with a tracker starts, its tracker's events lead to Write, which matches the
 * tracker's type and state to a timer, a cost, a title or an empty strip.
 */
using System;
using System.Numerics;
using Engine;
using Tarnwick.Economy.Items.Recipes;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Interactions.Stations;
using Tarnwick.Objectives.Trackers;

namespace Tarnwick.Objectives.UI;

/// <summary>Writes what the target of the story's current objective needs into the requirement strip.</summary>
public sealed class ObjectiveRequirementDriver(ObjectiveTrackerManager trackerManager, ObjectiveRequirementPanelUI strip) : IInitialize, IDisposable
{
    private const string CRAFTING_COMPLETED_TITLE = "claim";
    private const string ITEM_SHOWCASE_TITLE = "level ";

    public void Initialize()
    {
        trackerManager.OnStarted += OnStarted;
        trackerManager.OnStopped += OnStopped;
    }

    public void Dispose()
    {
        trackerManager.OnStarted -= OnStarted;
        trackerManager.OnStopped -= OnStopped;
    }

    private void OnStarted(TrackedObjective tracked)
    {
        if (tracked is not { Entity.Catalogue: ObjectiveCatalogues.MAIN, Tracker: { } tracker }) return;
        // The tracker ends with its objective, so these handlers need no removal.
        tracker.OnStarted += () => Write(tracker);
        tracker.OnTargetChanged += () => Write(tracker);
    }

    /// <summary>
    /// Objectives of other catalogues stop without touching the strip. Clear also drops the
    /// showcase and the strip's inventory subscriptions.
    /// </summary>
    private void OnStopped(TrackedObjective tracked)
    {
        if (tracked.Entity.Catalogue == ObjectiveCatalogues.MAIN) strip.Clear();
    }

    private void Write(IObjectiveTracker tracker)
    {
        // The strip stays as it is for the moment until the server has confirmed the completion.
        if (tracker.Completed) return;
        // The first matching case wins, so a running timer hides the cost of the next upgrade and
        // the state of a construction site. A tracker whose target is null or fits no pattern ends
        // in the default, which empties the strip.
        switch (tracker)
        {
            case BusinessComponentObjectiveTracker { ActiveComponent: { MaxLevelReached: false } component }:
                strip.SetItems(component.UpgradeCost);
                break;
            case BusinessObjectiveTracker { Business.UpgradeTimer: { } timer }:
                strip.SetTimer(timer);
                break;
            case BusinessObjectiveTracker { Business.NextUpgrade: { } upgrade }:
                strip.SetItems(upgrade.Cost);
                break;
            case ConstructionObjectiveTracker { Construction.Entity.Timer: { } timer }:
                strip.SetTimer(timer);
                break;
            case ConstructionObjectiveTracker { Construction: { Entity.Unlocked: true } site }:
                strip.SetConstruction(site);
                break;
            case ToolUpgradeStationObjectiveTracker { ToolEntity: { } tool, Station: { } bench, Recipe: { } recipe }:
                WriteCrafting(tool, bench, recipe);
                break;
            // The title names the district that has to come first. When that is the target itself,
            // the guard fails and the strip is cleared.
            case IDistrictTracker { District: { } district } when district.FirstOpen != district:
                strip.SetTitle($"{district.FirstOpen.Title} first");
                break;
            default:
                strip.Clear();
                break;
        }
    }

    private void WriteCrafting(ToolItemEntity tool, StationEntity bench, IRecipe recipe)
    {
        // The level doubles as the index of the next skin, capped at the last one: with three
        // skins, level 1 shows Skins[1] and "level 2", while level 3 still shows Skins[2]. The
        // tool needs at least one skin.
        var nextSkin = tool.Skins[Math.Min(tool.Level, tool.Skins.Length - 1)];
        strip.SetShowcase(new ObjectiveItemShowcaseBuilderUI(
            nextSkin.Sprite, $"{ITEM_SHOWCASE_TITLE}{tool.Level + 1}", new Vector3(0, 0, -30), ToolClaimableIndicator: bench.Finished));
        // A finished bench comes before its timer, and the timer before the recipe's cost. The
        // showcase stays beside each of them, because only Clear resets it.
        if (bench.Finished) strip.SetTitle(CRAFTING_COMPLETED_TITLE);
        else if (bench.Timer is { } timer) strip.SetTimer(timer);
        else strip.SetItems(recipe.Input);
    }
}
