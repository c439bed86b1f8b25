/*
 * Hands the arguments and a table of named benches to Benches.Run, unless the process is the one
 * that StartBench starts for itself.
 */
using Bench;

if (args is [StartBench.Argument, var home, var cache, var startedAt]) return StartBench.Play(home, cache, startedAt);

return Benches.Run(args,
    ("Start", StartBench.Run),
    ("Engine", EngineBench.Run),
    ("Canvas", CanvasBench.Run),
    ("Inventory", InventoryBench.Run),
    ("Shop", ShopBench.Run),
    ("Hud", HudBench.Run),
    ("Map", MapBench.Run),
    ("Runs", RunBench.Run),
    ("Story", StoryBench.Run),
    ("Town", TownBench.Run),
    ("Fight", FightBench.Run),
    ("Cells", CellBench.Run),
    ("Physics", PhysicsBench.Run),
    ("Navigation", NavigationBench.Run),
    ("Audio", AudioBench.Run),
    ("Packages", PackagesBench.Run),
    ("Content", ContentBench.Run),
    ("Render", RenderBench.Run),
    ("Motion", MotionBench.Run),
    ("Server", ServerBench.Run));
