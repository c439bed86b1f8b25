using Bench;

return Benches.Run(args,
    ("Engine", EngineBench.Run),
    ("Physics", PhysicsBench.Run),
    ("Audio", AudioBench.Run),
    ("Content", ContentBench.Run),
    ("Render", RenderBench.Run),
    ("Server", ServerBench.Run));
