Bench.PhysicsBench.Run();
return 0;
