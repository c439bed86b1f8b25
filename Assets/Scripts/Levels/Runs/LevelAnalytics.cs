namespace Tarnwick.Levels;

// One of these lives with each run that is to be reported. There is nothing to report so far.

public sealed class HeistLevelAnalytics;

public sealed class RaidLevelAnalytics;

public sealed class RiotLevelAnalytics;
