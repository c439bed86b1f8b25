using Tarnwick.Analytics.AnalyticsEventContexts;

namespace Tarnwick.Analytics;

/// <summary>Hands events to the studio's services, which have their own word for the start of a game.</summary>
public sealed class PlexoraAnalytics : IAnalytics
{
    public void Send(IAnalyticEventContext context)
    {
        if (context is GameStartedAnalyticsEventContext) Plexora.LogGameLoadTime();
        else Plexora.SendEvent(context.EventName, context.Context);
    }
}
