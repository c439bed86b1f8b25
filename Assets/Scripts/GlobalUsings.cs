// Names that the base library or a package has too: here they always mean the game's.
global using ProcessManager = Tarnwick.Core.ProcessManager;
global using Supervisor = Tarnwick.Core.Supervisor;
global using Timer = Corvane.Tickwell.Timers.Timer;
global using ValueType = Corvane.Traits.Stats.ValueType;
