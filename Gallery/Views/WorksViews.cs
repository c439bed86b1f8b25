using System.Collections.Generic;
using System.Numerics;

namespace Gallery.Views;

public sealed class WorksViews : ILiveViews
{
    public IEnumerable<LiveView> Views =>
    [
        new("Bridge", () => Teleport("Bridge/Zone"), "everything open; construction bridge town-bridge built=1; have res-stone 7"),
        new("Bridge.building", BuildBridge),
        new("Bridge.lowered", () => Teleport(new Vector3(0, 0, -47)), "everything open; construction bridge town-bridge built=2"),
        new("ToolBench", () => Teleport("ToolBench/Zone")),
        new("ToolBench.best", () => Teleport("ToolBench/Zone"), "everything open; gear to-tool level=5"),
    ];

    private static void BuildBridge()
    {
        Teleport("Bridge/Zone");
        Press("Needs/First/Drop");
    }
}
