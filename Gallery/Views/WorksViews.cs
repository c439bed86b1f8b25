/*
 * Lists views of the bridge, the tool bench, the workshop with its screens, and building sites.
 * Some need only a setup text and a teleport, while others place a template at the crossroads
 * through Visit. VisitSite adds the unlocking of the construction, and the last entry makes one
 * Site view from each template name.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Tarnwick.Interactions.Constructions;
using Tarnwick.UIManagement.Screens.Workshop;
using Tarnwick.Workshops;

namespace Gallery.Views;

public sealed class WorksViews : ILiveViews
{
    /// <summary>
    /// Ends without a semicolon, because the Workshop view appends its own and one more statement.
    /// </summary>
    private const string Busy = "everything open; workshop 2 experience=40 slots=2; craft rec-steel 15; craft rec-planks 1";

    public IEnumerable<LiveView> Views =>
    [
        new("Bridge", () => Teleport("Bridge/Zone"), "everything open; construction bridge town-bridge built=1; have res-stone 7"),
        new("Bridge.building", BuildBridge),
        new("Bridge.lowered", () => Teleport(new Vector3(0, 0, -47)), "everything open; construction bridge town-bridge built=2"),
        new("ToolBench", () => Teleport("ToolBench/Zone")),
        new("ToolBench.best", () => Teleport("ToolBench/Zone"), "everything open; gear to-tool level=5"),
        new("Workshop", () => Visit("Workshop", new Vector3(0, 0, 2)), $"{Busy}; object town-workshop-zone 1"),
        new("WorkshopScreen.busy", () => OpenScreen<WorkshopScreen>(), Busy),
        new("WorkshopCraftPopup", () => OpenScreen<WorkshopScreen>().OpenRecipe(Get<WorkshopRecipeRepository>().Get("rec-planks")!.Output.Items[0])),
        new("WorkshopUpgradePopup", () => OpenScreen<WorkshopScreen>().OnClickUpgrade(), "everything open; workshop 1 experience=50"),
        new("WorkshopInfoPopup.hint", () => { OpenScreen<WorkshopScreen>().OnClickInfo(); Press("LevelRow[1]/*/Recipe"); }),
        .. ((string[])["Jetty", "Road", "OwlHut", "Potholes", "Tower", "Clock"]).Select(site => new LiveView($"Site.{site}", () => VisitSite(site))),
    ];

    /// <summary>
    /// The player has to be in the bridge's zone before the Drop button can be pressed for it.
    /// </summary>
    private static void BuildBridge()
    {
        Teleport("Bridge/Zone");
        Press("Needs/First/Drop");
    }

    /// <summary>
    /// Unlocks the very copy that Visit placed, not a site found by name. The template must have a
    /// Construction on it, and Jetty is loaded from Templates/Works/Jetty.
    /// </summary>
    private static void VisitSite(string template) => Visit(template, Vector3.Zero).Get<Construction>()!.Unlock();

    /// <summary>Puts something of a later chapter on the crossroads, with the player in front of it.</summary>
    private static SceneObject Visit(string template, Vector3 position)
    {
        // Placed first, so that it already stands there when the player arrives.
        var copy = Place($"Templates/Works/{template}", position);
        Teleport("Places/Crossroads");
        return copy;
    }
}
