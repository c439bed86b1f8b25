using System.Collections.Generic;
using System.Threading.Tasks;

namespace PlexoraSpace;

/// <summary>The native part of the services, which delivers events and shows the platform's dialogs. All calls come on the game thread.</summary>
public interface IPlexoraLibrary
{
    string InstallStore { get; }

    /// <summary>The Unix time at which the process started.</summary>
    int ApplicationStartTimestamp { get; }

    int EventSequence { get; }

    /// <summary>Returns the id of the new session.</summary>
    string StartSession(string appToken, string gameId);

    /// <param name="fps">The frame rate samples of a ping; empty for other events.</param>
    void SendEvent(string eventName, string recordJson, string fps);

    /// <summary>Ends when the player has answered, or at once where no consent is needed.</summary>
    Task ShowConsentDialog();

    Task<string> DetermineAdvertisingId();

    void ShowRatePopup();

    void InitializeSocial();
}

/// <summary>The platform's own analytics and push messages.</summary>
public interface IAppAnalytics
{
    string PushToken { get; }

    void SetUpPushNotifications();

    void ReportLevelEnd(long level);

    void ReportAdRevenue(AdInfo ad);

    void LogEvent(string name, IReadOnlyDictionary<string, object> parameters);
}

public interface ICrashReporter
{
    /// <summary>The keys travel with a crash report and tell how far the run had come.</summary>
    void SetCustomKey(string key, string value = "");
}
