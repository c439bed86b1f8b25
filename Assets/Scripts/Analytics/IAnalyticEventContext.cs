namespace Tarnwick.Analytics;

/// <summary>One event: a small value that knows its name and writes its own details.</summary>
public interface IAnalyticEventContext
{
    string EventName { get; }

    string Context { get; }
}
