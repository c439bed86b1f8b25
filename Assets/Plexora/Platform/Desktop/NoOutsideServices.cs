/*
 * Fills three service interfaces with one class that holds no state, so PlexoraPlatform can create
 * a separate instance for each role. Reports end in empty methods, and questions get an empty or
 * null answer.
 */
using System.Collections.Generic;
using System.Threading.Tasks;

namespace PlexoraSpace;

/// <summary>A desktop has no app analytics, crash reporter or attribution. This stand-in drops the reports and knows no answers.</summary>
internal sealed class NoOutsideServices : IAppAnalytics, ICrashReporter, IAttributionService
{
    public string PushToken => "";

    public void SetUpPushNotifications() { }

    public void ReportLevelEnd(long level) { }

    public void ReportAdRevenue(AdInfo ad) { }

    public void LogEvent(string name, IReadOnlyDictionary<string, object> parameters) { }

    public void SetCustomKey(string key, string value = "") { }

    public void AddGlobalParameter(string name, string value) { }

    public void Start(string appToken, string externalDeviceId) { }

    /// <summary>
    /// The task is already complete, so an awaiting caller goes on without a wait and must handle
    /// null.
    /// </summary>
    public Task<string?> GetDeviceId() => Task.FromResult<string?>(null);

    public Task<AttributionData?> GetAttribution() => Task.FromResult<AttributionData?>(null);

    public void TrackEvent(string token, string parameter, string value) { }

    public void TrackAdRevenue(AdInfo ad, int? impressions) { }
}
