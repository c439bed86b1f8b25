/*
 * Shows the objective panel for several kinds of goal, each reached by its own saved game.
 */
using System.Collections.Generic;
using System.Linq;
using Tarnwick.Objectives;
using Tarnwick.Objectives.UI;

namespace Gallery.Views;

public sealed class ObjectiveViews : ILiveViews
{
    public IEnumerable<LiveView> Views =>
    [
        new("ObjectivePanel", DropIn, "objective c1-coins progress=1"),
        new("ObjectivePanel.cost", DropIn, "story before c1-bakery; have res-wood 7"),
        new("ObjectivePanel.tool", DropIn, "story before c1-tool; have cur-money 80; have res-scrap 5"),
        new("ObjectivePanel.construction", DropIn, "before the bridge"),
        new("ObjectivePanel.done", () =>
        {
            DropIn();
            // The panel's objective is read only after DropIn, when the panel is available and has
            // one to complete.
            Get<ObjectiveService>().Complete(Get<ObjectivePanelUI>().Objective!, default);
            RunUntil(() => Texts().Contains("done"));
        }, "story before c1-wood"),
    ];

    /// <summary>
    /// Waits for both, as the panel can be available while it is still moving.
    /// </summary>
    private static void DropIn() => RunUntil(() => Get<ObjectivePanelUI>().Available && !Get<ObjectivePanelUIAnimations>().Moving);
}
