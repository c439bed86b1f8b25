namespace Tarnwick.Analytics;

/// <summary>The one way to report what players do.</summary>
public interface IAnalytics
{
    void Send(IAnalyticEventContext context);
}
