// Names that the base library has too: here they always mean the game's.
global using Timer = Corvane.Tickwell.Timers.Timer;
global using ValueType = Corvane.Traits.Stats.ValueType;
