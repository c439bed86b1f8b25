using Tarnwick.Analytics.AnalyticsEventContexts;
using Tarnwick.Analytics.AnalyticsEventContexts.Levels;

namespace Tarnwick.Analytics;

/// <summary>Hands events to the studio's services, which have their own events for levels and for the start of the game.</summary>
public sealed class PlexoraAnalytics : IAnalytics
{
    public void Send(IAnalyticEventContext context)
    {
        if (context is LevelStartedAnalyticsEventContext started) Plexora.LevelStart(started.ObjectiveIndex, started.ObjectiveID);
        else if (context is LevelCompletedAnalyticsEventContext completed) Plexora.LevelComplete(completed.ObjectiveIndex, completed.ObjectiveID);
        else if (context is GameStartedAnalyticsEventContext) Plexora.LogGameLoadTime();
        else Plexora.SendEvent(context.EventName, context.Context);
    }
}
