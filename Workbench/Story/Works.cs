/*
 * Errands for building sites, tool benches and the workshop, which StoryPlayer unrolls anew before
 * each move. It follows First from errand to errand until one has a running Job or nothing left to
 * fetch; then it waits for the Job, tries Press, and walks with Go if no button could be pressed.
 * RaiseWorkshop leads to Craft for experience, and all of them turn to Supplies for what is short.
 */
using System;
using System.Linq;
using Corvane.Tickwell.Timers;
using Engine;
using Tarnwick.Core;
using Tarnwick.Economy.Items.Core;
using Tarnwick.Economy.Items.Tools;
using Tarnwick.Interactions.Constructions;
using Tarnwick.Interactions.Stations;
using Tarnwick.Workshops;
using static Workbench.Driver;

namespace Workbench;

/// <summary>Brings a building site what it needs.</summary>
internal sealed class Build(Construction site) : Errand
{
    public override Timer? Job => site.Entity.Timer;

    /// <summary>
    /// Filled lines are left out, so goods already dropped aren't gathered again. Job is checked
    /// before this, so the active part is not looked up while a timer is reported.
    /// </summary>
    public override Errand? First =>
        Supplies.For(site.Entity.ActivePart!.RequiredItems.Where(line => !site.Entity.ActivePart.ItemFilled(line.ItemId!.RecordId)));

    public override bool Press() => TryPress($"{site.Name}/*/Drop");

    public override void Go(Walker walker) => walker.ApproachZone(site);
}

/// <summary>Makes the next level of a tool on its bench.</summary>
internal sealed class ImproveTool(ToolItemEntity tool, StationEntity bench) : Errand
{
    private readonly Station? _place = FindAll<Station>().Find(station => station.Entity == bench);

    /// <summary>
    /// A finished bench reports no job, or the player would wait instead of pressing Claim.
    /// </summary>
    public override Timer? Job => bench.Finished ? null : bench.Timer;

    /// <summary>
    /// The tool's current level is the index: at level 2 the input comes from Recipes[2].
    /// </summary>
    public override Errand? First => bench.InProgress ? null : Supplies.For(bench.Recipes[tool.Level].Input);

    public override bool Press() => _place is not null && (TryPress($"{_place.Name}/*/Claim") || TryPress($"{_place.Name}/*/Craft"));

    public override void Go(Walker walker) => walker.ApproachZone(_place ?? throw new DriverException("There is no tool bench in the level."));
}

/// <summary>Makes goods in the workshop. A finished batch is fetched before the next one starts.</summary>
internal sealed class Craft(WorkshopRecipeEntity recipe, int amount) : Errand
{
    private static WorkshopEntity Workshop => Get<WorkshopService>().Get();

    private readonly WorkshopWorkspaceEntity? _batch = Workshop.ActiveWorkspaces.FirstOrDefault();

    /// <summary>
    /// A larger amount is cut to one batch; the shortage is counted again on later moves.
    /// </summary>
    private readonly int _units = Math.Min(amount, Workshop.CraftingLimit);

    private Station? Place => FindAll<Station>().Find(station => station.Entity.Recipes.Any(made => made.Output.Items[0].ItemId == Made.Items[0].ItemId));

    /// <summary>
    /// A batch under way decides the station, even if it makes something other than the wanted
    /// recipe.
    /// </summary>
    private Reward Made => (_batch?.Recipe ?? recipe).Output;

    public override Timer? Job => _batch is { Completed: false, Timer: { } timer } ? timer : null;

    public override Errand? First => _batch is null ? Supplies.For(ItemContainer.Create(recipe.Input, _units)) : null;

    public override bool Press() =>
        SetAmount() || TryPress("WorkshopCraft/*/Craft")
        || (Place is { } station && (TryPress($"{station.Name}/*/Claim") || TryPress($"{station.Name}/*/Craft")));

    public override void Go(Walker walker) => walker.ApproachZone(Place ?? throw new DriverException($"No station in the level makes {recipe.Product.Id}."));

    /// <summary>
    /// Moves the slider one press at a time and returns true, which holds back Craft until the
    /// amount fits. With 5 units wanted and a maximum of 3, it stops at 3.
    /// </summary>
    private bool SetAmount() => FindAll<Slider>("WorkshopCraft") is [var slider]
        && ((slider.Value < Math.Min(_units, slider.Max) && TryPress("WorkshopCraft/*/Plus")) || (slider.Value > _units && TryPress("WorkshopCraft/*/Minus")));
}

/// <summary>Raises the workshop's level. Its experience comes from crafting.</summary>
internal sealed class RaiseWorkshop : Errand
{
    private static WorkshopEntity Workshop => Get<WorkshopService>().Get();

    /// <summary>
    /// Businesses come first, then experience, then the cost. A batch still in the workshop also
    /// leads to Craft, which fetches it.
    /// </summary>
    public override Errand? First =>
        Workshop.CurrentUpgrade.RequiredBusinesses.FirstOrDefault(need => !need.Completed).Business is { } business ? new RaiseBusiness(business)
        : Workshop.ActiveWorkspaces.Any() || !Workshop.UpgradeAvailable ? new Craft(Lesson, LessonUnits)
        : Supplies.For(Workshop.CurrentUpgrade.Cost);

    /// <summary>The recipe that teaches most.</summary>
    private static WorkshopRecipeEntity Lesson => Workshop.AvailableRecipes.MaxBy(recipe => recipe.Experience)!;

    /// <summary>
    /// Rounds up, so 50 missing points at 20 each take 3 units.
    /// </summary>
    private static int LessonUnits => (int)MathF.Ceiling((float)(Workshop.RequiredExperience - Workshop.Experience) / Lesson.Experience);

    public override bool Press() =>
        TryPress("WorkshopUpgrade/*/Upgrade") || TryPress("Workshop/*/Progress/Upgrade") || TryPress("WorkshopCraft/*/Close") || TryPress("Saw/*/Craft");

    public override void Go(Walker walker) => walker.ApproachZone(FindAll<Station>("Workshop")[0]);
}
