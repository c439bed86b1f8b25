using Bench;

return Benches.Run(args,
    ("Engine", EngineBench.Run),
    ("Canvas", CanvasBench.Run),
    ("Physics", PhysicsBench.Run),
    ("Navigation", NavigationBench.Run),
    ("Audio", AudioBench.Run),
    ("Packages", PackagesBench.Run),
    ("Content", ContentBench.Run),
    ("Render", RenderBench.Run),
    ("Motion", MotionBench.Run),
    ("Server", ServerBench.Run));
