using Bench;

return Benches.Run(args,
    ("Engine", EngineBench.Run),
    ("Content", ContentBench.Run));
