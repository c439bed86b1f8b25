namespace Tarnwick.Levels;

// One of these lives with each run that is to be reported. They have no events of their own: ObjectiveAnalytics reports a run's objectives.
public sealed class HeistLevelAnalytics;

public sealed class RaidLevelAnalytics;

public sealed class RiotLevelAnalytics;
