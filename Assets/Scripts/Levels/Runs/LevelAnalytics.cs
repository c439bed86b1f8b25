namespace Tarnwick.Levels;

// One of these lives with each run that is to be reported.

// TODO: These three classes don't send any events yet.
public sealed class HeistLevelAnalytics;

public sealed class RaidLevelAnalytics;

public sealed class RiotLevelAnalytics;
